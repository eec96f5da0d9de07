#pragma once

#include "display/display_object.h"
#include "features/common/door.h"
#include "features/heroes/data/formation_request.h"
#include "messages/battle.h"
#include "rules/gate_level.h"
#include "shell/records/petbook_vo.h"

namespace zizod {

inline constexpr Gate heroesGate{GateLevel::heroes};
inline constexpr Gate enchantingGate{GateLevel::enchanting};

void openHeroes();
void openHero(const PetDto& hero);
/// The hero scene on this hero, with the experience potions out.
void openHeroPotions(Ref<PetDto> hero);
void openEnchanting();
/// A rune's details, with the button that puts it into this slot of the hero.
void openRuneDetail(Ref<PackRuneDto> rune, Ref<PetDto> hero, int slot);

void openFormation(FormationRequest request);
void closeFormation(FormationType type);
/// Recommended line-ups.
void openRecommendations();
/// The same for the heroes that the contest lends.
void openContestRecommendations();
/// The player's heroes, to choose one.
void openHeroPicker(Callback<Ref<PetDto>> picked);

/// A hero's card. That of a book entry offers to call the hero up.
Ref<DisplayObject> openHeroCard(Ref<PetDto> hero);
Ref<DisplayObject> openHeroCard(Ref<BattleMemberUnitDto> hero);
Ref<DisplayObject> openHeroCard(Ref<PetbookVO> entry);
/// The card of the hero that a fragment calls up. For any other item nothing opens.
Ref<DisplayObject> openHeroCardOfFragment(Ref<ZizodPackItemDto> item);

} // namespace zizod
