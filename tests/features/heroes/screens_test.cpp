/*
 * Gives a table of hero screens to a RandomPlayer. An entry builds a window from its arguments or
 * runs steps through the game's own open functions and taps, and it may name another account to
 * play it. The helpers before the table are such steps; they let the game come to rest before they
 * tap, because a control can be found only once its window stands.
 */
#include "features/random_player.h"

#include "features/common/paging_list.h"
#include "features/heroes/book/about_together_win.h"
#include "features/heroes/book/hero_book_win.h"
#include "features/heroes/book/hero_callup_win.h"
#include "features/heroes/book/hero_referrer.h"
#include "features/heroes/enchant/upgrade_rune_scene.h"
#include "features/heroes/formation/formation_win.h"
#include "features/heroes/my_hero_list_selector.h"
#include "features/heroes/open_heroes.h"
#include "features/heroes/scene/exchange_fra_win.h"
#include "features/heroes/scene/hero_info_scene.h"
#include "features/heroes/scene/hero_more_info_win.h"
#include "features/heroes/scene/rune_confirm_win.h"
#include "features/heroes/scene/skill_up_win.h"
#include "game/data/pet_team_data.h"
#include "practice/visit.h"

namespace zizod {
namespace {

// Both this and lastHero() need an account that owns a hero; with a single one they return the
// same.
Ref<PetDto> firstHero() { return PetTeamData::AllPetsList().front(); }
Ref<PetDto> lastHero() { return PetTeamData::AllPetsList().back(); }

/// Taps a control of the window that has just been opened.
void thenTap(PlayerFixture& game, const char* path) {
    game.comeToRest();
    game.tapOn(path);
}

// The 1.2 seconds match the wait that HeroSceneFixture gives the same scene.
void thenLetTheHeroArrive(PlayerFixture& game) {
    game.comeToRest();
    game.pass(1.2);
}

void chooseContestStyle(PlayerFixture& game) {
    openFormation({.type = FormationType::contest});
    thenTap(game, "btn_const");
}

/// After a quality step, which the random player may have taken, the hero wears none.
void chooseARuneToEnchant(PlayerFixture& game) {
    // The index is set in the account before the scene opens, so that a worn rune is behind icon0.
    // The change goes to the account's first pet, which has to be the one firstHero() returns.
    game.prepare([](auto& visit) { visit.account().pets.front()->quality->needRune.front()->rune->index = 1; });
    game.open<UpgradeRuneScene>()->selectHero(firstHero());
    thenTap(game, "icon0");
}

// The macros supply the name game that the steps use. Entries for the same window are told apart
// by named().
const ScreenTable screens = {
    SCREEN(HeroInfoScene, openHeroes(), thenLetTheHeroArrive(game)),
    SCREEN(HeroInfoScene, openHeroPotions(lastHero()), thenLetTheHeroArrive(game)).named("potions"),
    SCREEN(HeroInfoScene, openWindow<HeroInfoScene>(), thenLetTheHeroArrive(game))
        .playedBy("novice")
        .named("ofANewPlayer"),
    WINDOW(UpgradeRuneScene),
    SCREEN(UpgradeRuneScene, chooseARuneToEnchant(game)).named("withARune"),
    WINDOW(SkillUpWin, firstHero()),
    WINDOW(SkillUpWin, firstHero()).playedBy("novice").named("ofANewPlayer"),
    WINDOW(ExchangeFraWin, firstHero()),
    WINDOW(HeroMoreInfoWin, firstHero()),
    SCREEN(RuneConfirmWin, openRuneDetail(lastHero()->quality->needRune[0], lastHero(), 0)),
    SCREEN(HeroCompareAppear, openWindow<HeroCompareAppear>(lastHero(), firstHero(), HeroComparerWin::STAR),
           thenLetTheHeroArrive(game)),
    SCREEN(FormationWin, openFormation({.type = FormationType::ladderDefence})),
    SCREEN(FormationWin, openFormation({.type = FormationType::vanguard})).playedBy("novice").named("ofANewPlayer"),
    SCREEN(MyHeroListSelector, openHeroPicker({})),
    SCREEN(HeroCallupWin, openHeroCard(PetTeamData::getPetbookVo(Veteran::CAN_BE_CALLED))),
    WINDOW(HeroBookWin),
    WINDOW(HeroBookWin).playedBy("novice").named("ofANewPlayer"),
    WINDOW(AboutTogetherWin, firstHero()),
    SCREEN(HeroReferrer, openRecommendations()),
    SCREEN(HeroReferrer, openContestRecommendations()).named("ofTheContest"),
    SCREEN(HeroReferrer, openRecommendations(), thenTap(game, "teamBtn")).named("lineUps"),
    SCREEN(FormationWin, chooseContestStyle(game)).named("styles"),
    WINDOW(TeamDecWin, GameInfo::instance().staticRecommendLineup.at(1)),
    SCREEN(PagingWin, openWindow<HeroBookWin>(), thenTap(game, "hero11021")).named("ofHeroCards"),
};
// Defined after screens, because objects at namespace scope in one file are initialised in order
// and this one takes the table.
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
