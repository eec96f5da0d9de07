/*
 * Lets callers open the city's windows without knowing their classes. Most functions just pass the
 * call on; the diamonds fly only if the current scene is the city, and otherwise the amount is
 * ignored.
 */
#include "features/city/open_city.h"

#include "features/city/hero_info_panel_win.h"
#include "features/city/ios_grade_win.h"
#include "features/city/login_reward_win.h"
#include "features/city/main_city_scene.h"
#include "features/city/zelt_privilege_win.h"
#include "ui/scenes.h"

namespace zizod {

void flyDiamondsIntoCity(int amount) {
    if (const auto city = as<MainCityScene>(Scenes::currentScene())) city->strip->flyInDiamonds(amount);
}

void openOwnInfo() { openWindow<HeroInfoPanelWin>(); }

void openSignIn(int markedDay) { openWindow<LoginRewardWin>(markedDay); }

void openMembership() { openWindow<ZeltPrivilegeWin>(); }

void openRatingPrompt(std::string title) { IosGradeWin::open(std::move(title)); }

} // namespace zizod
