/*
 * Lists the screens of growth in the states worth seeing, and hands the list to a random player. A
 * row names the window class and the steps that lead to it; rows of the same class are told apart
 * by an added name, and some are played by a novice in place of the usual player. The helpers
 * above the table bring a screen into a state that takes more than an opening call.
 */
#include "features/random_player.h"

#include "features/growth/affection/before_hand_mess_scene.h"
#include "features/growth/affection/beforehand_explain_win.h"
#include "features/growth/affection/beforehand_info_win.h"
#include "features/growth/affection/beforehand_scene.h"
#include "features/growth/fate/destined_utensil_scene.h"
#include "features/growth/fate/supplement_price.h"
#include "features/growth/god_soul/god_soul_help_win.h"
#include "features/growth/god_soul/shenmo_scene.h"
#include "features/growth/open_growth.h"
#include "features/growth/wardrobe/fashion_info_win.h"
#include "features/growth/wardrobe/put_on_fashion_win.h"
#include "game/data/pet_team_data.h"
#include "practice/visit.h"
#include "shell/records/game_info.h"

namespace zizod {
namespace {

Ref<StaticPlayerRole> fashion(int id) { return GameInfo::instance().getFashionById(id); }

/// Two tracks are full already.
void showNearlyRaised(PlayerFixture& game) {
    game.prepare([](practice::Visit& visit) {
        auto& soul = *visit.account().soul;
        soul.exp1 = soul.exp3 = soul.expLimit;
    });
    openGodSoul();
}

/// Taps a control of the window that has just been opened.
void thenTap(PlayerFixture& game, const char* path) {
    // The waiting comes before the tap, so several calls can follow one another. What the last tap
    // brings is not waited for here.
    game.comeToRest();
    game.pass(0.5);
    game.tapOn(path);
}

/// The result of a former visit still waits.
void fosterAWeapon(PlayerFixture& game) {
    openFateWeapon();
    thenTap(game, "upBtn");
    // While a result waits to be saved or cleared there is no up1Btn, and a tap on it would find
    // nothing. Either way the screen ends up with a result.
    if (search::first("up1Btn")) thenTap(game, "up1Btn");
    game.comeToRest();
    // Lets the outcome of the tap appear, which thenTap itself doesn't wait for.
    game.pass(2);
}

const ScreenTable screens = {
    SCREEN(ShenmoScene, openGodSoul()),
    SCREEN(ShenmoScene, showNearlyRaised(game)).named("full"),
    SCREEN(ShenmoScene, openGodSoul(), thenTap(game, "allCultivateBtn")).named("batches"),
    SCREEN(ShenmoScene, openGodSoul(), thenTap(game, "tenacityBtn")).named("tip"),
    WINDOW(GodSoulHelpWin),
    SCREEN(PutOnFashionWin, openWardrobe()),
    SCREEN(PutOnFashionWin, openWardrobe(), thenTap(game, "fashion11005")).named("king"),
    SCREEN(PutOnFashionWin, openWardrobe(), thenTap(game, "fashion11005")).playedBy("novice").named("toBuy"),
    SCREEN(FashionInfoWin, openFashionInfo(fashion(11005))),
    SCREEN(DestinedUtensilScene, openFateWeapon()),
    SCREEN(DestinedUtensilScene, fosterAWeapon(game)).named("withAResult"),
    SCREEN(DestinedUtensilScene, openFateWeapon(), thenTap(game, "nexBtn"), thenTap(game, "nexBtn"),
           thenTap(game, "upBtn"))
        .named("atItsCaps"),
    SCREEN(DestinedUtensilScene, openWindow<DestinedUtensilScene>()).playedBy("novice").named("ofANewPlayer"),
    WINDOW(SupplementPrice, 3, 7, Callback<>()),
    SCREEN(BeforehandScene, openPantheon()),
    SCREEN(BeforehandScene, openWindow<BeforehandScene>()).playedBy("novice").named("ofANewPlayer"),
    WINDOW(BeforeHandMessScene, Veteran::LEADER),
    WINDOW(BeforeHandMessScene, Veteran::CAN_BE_CALLED).named("toBeCalled"),
    WINDOW(BeforehandInfoWin, PetTeamData::getPetByStaticId(Veteran::LEADER)),
    WINDOW(BeforehandExplainWin),
};
// Must stay below the table: objects of one source file are initialised in the order of their
// definition, and this one is built from screens.
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
