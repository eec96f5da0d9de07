#pragma once

#include "messages/pet.h"

namespace zizod {

/// Puts a reply's hero into the roster, whether or not its change of the backpack names him too, and applies that.
void takeHero(const Ref<PetDto>& hero, const Ref<BackpackChangeDto>& change, bool checkHeroTips = true);
/// The same between the two notifications of `WearRuneEvent`.
void takeWorn(const WearRuneDto& reply, Ref<PackRuneDto> rune = {}, int slot = -1);

} // namespace zizod
