/*
 * Gives other code one function for each hero window, so that callers needn't know the window
 * classes. Those for the hero scene and for enchanting first ask their level gate and open nothing
 * when it refuses; the others ask no gate here. The card functions also return what they opened.
 */
#include "features/heroes/open_heroes.h"

#include "base/text.h"
#include "features/heroes/book/hero_callup_win.h"
#include "features/heroes/book/hero_referrer.h"
#include "features/heroes/enchant/upgrade_rune_scene.h"
#include "features/heroes/formation/formation_win.h"
#include "features/heroes/my_hero_list_selector.h"
#include "features/heroes/scene/hero_info_scene.h"
#include "features/heroes/scene/rune_confirm_win.h"
#include "game/data/pet_team_data.h"
#include "rules/items.h"

namespace zizod {

void openHeroes() {
    if (heroesGate.admits()) openWindow<HeroInfoScene>();
}

void openHero(const PetDto& hero) {
    if (heroesGate.admits()) openWindow<HeroInfoScene>(hero.packId);
}

void openHeroPotions(Ref<PetDto> hero) {
    // Without a hero the scene gets an empty packId, but still opens on the potions tab.
    if (heroesGate.admits()) openWindow<HeroInfoScene>(hero ? hero->packId : "", HeroInfoScene::Tab::potions);
}

void openEnchanting() {
    if (enchantingGate.admits()) openWindow<UpgradeRuneScene>();
}

void openRuneDetail(Ref<PackRuneDto> rune, Ref<PetDto> hero, int slot) {
    if (rune && rune->rune) openWindow<RuneConfirmWin>(rune, hero, slot);
}

void openFormation(FormationRequest request) { openWindow<FormationWin>(std::move(request)); }

void closeFormation(FormationType type) {
    // A formation window of another type stays open, so a caller can close only the type it names.
    if (const auto window = openedWindow<FormationWin>(); window && window->type() == type) window->close();
}

void openRecommendations() { openWindow<HeroReferrer>(HeroPool::book); }

void openContestRecommendations() { openWindow<HeroReferrer>(HeroPool::contest); }

void openHeroPicker(Callback<Ref<PetDto>> picked) { openWindow<MyHeroListSelector>(std::move(picked)); }

Ref<DisplayObject> openHeroCard(Ref<PetDto> hero) { return HeroCallupWin::openSelf(hero); }

Ref<DisplayObject> openHeroCard(Ref<BattleMemberUnitDto> hero) { return HeroCallupWin::openSelf(hero); }

Ref<DisplayObject> openHeroCard(Ref<PetbookVO> entry) { return HeroCallupWin::openSelf(entry); }

Ref<DisplayObject> openHeroCardOfFragment(Ref<ZizodPackItemDto> stack) {
    if (!stack || !stack->item || !isHeros(*stack->item)) return {};
    // The hero's id is the second of exactly two fields: "1:11026" gives 11026, while "11026" or
    // "1:11026:3" opens nothing.
    const auto fields = split(stack->item->sundry, ':');
    return fields.size() == 2 ? openHeroCard(PetTeamData::getHeroFromBook(toWhole(fields[1]))) : nullptr;
}

} // namespace zizod
