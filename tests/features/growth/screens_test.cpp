#include "features/random_player.h"

#include "features/growth/god_soul/god_soul_help_win.h"
#include "features/growth/god_soul/shenmo_scene.h"
#include "features/growth/open_growth.h"
#include "features/growth/wardrobe/fashion_info_win.h"
#include "features/growth/wardrobe/put_on_fashion_win.h"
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

const ScreenTable screens = {
    SCREEN(ShenmoScene, openGodSoul()),
    SCREEN(ShenmoScene, showNearlyRaised(game)).named("full"),
    SCREEN(ShenmoScene, openGodSoul(), game.tapAndWait("allCultivateBtn")).named("batches"),
    SCREEN(ShenmoScene, openGodSoul(), game.tapAndWait("tenacityBtn")).named("tip"),
    WINDOW(GodSoulHelpWin),
    SCREEN(PutOnFashionWin, openWardrobe()),
    SCREEN(PutOnFashionWin, openWardrobe(), game.tapAndWait("fashion11005")).named("king"),
    SCREEN(PutOnFashionWin, openWardrobe(), game.tapAndWait("fashion11005")).playedBy("novice").named("toBuy"),
    SCREEN(FashionInfoWin, openFashionInfo(fashion(11005))),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
