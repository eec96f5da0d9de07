#include "features/random_player.h"

#include "features/city/ad_win.h"
#include "features/city/gm_panel.h"
#include "features/city/ios_grade_win.h"
#include "features/city/main_city_scene.h"

namespace zizod {
namespace {

const ScreenTable screens = {
    WINDOW(AdWin),
    WINDOW(GMPanel),
    WINDOW(IosGradeWin, "恭喜您获得A级英雄女武神，爱过，就赏个好评吧。"),
    SCREEN(MainCityScene, game.showCity()),
    SCREEN(MainCityScene, game.showCity()).playedBy("novice").named("ofANewPlayer"),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
