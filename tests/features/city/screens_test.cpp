/*
 * Lists the city's windows and the scene itself for the random player, together with the way to
 * open them. Where a window needs data or a certain tab first, an entry carries its own opening
 * steps, and names tell apart entries that share a class.
 */
#include "features/random_player.h"

#include "features/activities/data/experience_data.h"
#include "features/city/ad_win.h"
#include "features/city/gm_panel.h"
#include "features/city/hero_info_panel_win.h"
#include "features/city/ios_grade_win.h"
#include "features/city/login_reward_win.h"
#include "features/city/main_city_scene.h"
#include "features/city/open_city.h"
#include "features/city/zelt_privilege_win.h"

namespace zizod {
namespace {

void showMembership(PlayerFixture& game, const char* tab) {
    game.console("set is_zelt_vip true");
    game.open<ZeltPrivilegeWin>();
    game.comeToRest();
    game.tapOn(tab);
}

// The page opens from the callback, once the experience has been asked for.
void showOwnInfo() { ExperienceData::requestExperience(Callback<>(Session::scope(), openOwnInfo)); }

const ScreenTable screens = {
    WINDOW(AdWin),
    WINDOW(ChangeNamePanel),
    WINDOW(GMPanel),
    SCREEN(HeroInfoPanelWin, showOwnInfo()),
    SCREEN(HeroInfoPanelWin, showOwnInfo()).playedBy("novice").named("ofANewPlayer"),
    WINDOW(IosGradeWin, "恭喜您获得A级英雄女武神，爱过，就赏个好评吧。"),
    WINDOW(LoginRewardWin, 12),
    WINDOW(SystemPanel),
    WINDOW(ZeltPrivilegeWin),
    SCREEN(ZeltPrivilegeWin, showMembership(game, "t1Btn")).named("Newcomer"),
    SCREEN(ZeltPrivilegeWin, showMembership(game, "t2Btn")).named("Daily"),
    SCREEN(ZeltPrivilegeWin, showMembership(game, "t3Btn")).named("Growth"),
    SCREEN(MainCityScene, game.showCity()).withoutWayOut(),
    SCREEN(MainCityScene, game.showCity()).playedBy("novice").named("ofANewPlayer").withoutWayOut(),
};
// Must stay below the table: objects of one source file are built in the order they are written,
// and this one takes the table in its constructor.
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
