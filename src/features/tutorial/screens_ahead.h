#pragma once

#include "features/campaign/data/instance_data.h"
#include "features/campaign/map/instance_scene.h"
#include "features/city/main_city_scene.h"
#include "features/common/door.h"

namespace zizod {

// Where the player is, for the triggers and steps of guides.

/// The main city, when the player sees it.
Ref<MainCityScene> cityShown();
/// The same, for a player whose level reaches the gate.
Ref<MainCityScene> cityShown(const Gate& gate);
/// Whether the padlock on that `OpenFunction` has sprung open, which the city celebrates first.
bool unlocked(const MainCityScene& city, int function);
/// The campaign map, when the player sees it.
Ref<InstanceScene> mapShown();
/// The same while no window stands over it and the merchant is silent.
Ref<InstanceScene> mapFree();
/// One that takes no touches doesn't count, since it only tells something in passing.
Ref<WindowBase> uppermostWindow();

/// A window that is open and built, so that its controls are there.
template<class W> Ref<W> shownWindow() {
    const auto window = openedWindow<W>();
    return window && window->shown() ? window : nullptr;
}

/// Stages that have a guide on the way there and another one in their battle.
inline constexpr int secondStage = 9002, thirdStage = 9003, kingsStage = 11070;

/// Whether that stage of the campaign is passed; false while the campaign isn't loaded.
bool passed(int stage);
/// Whether all stages before it are passed, and it isn't.
bool ahead(int stage);

} // namespace zizod
