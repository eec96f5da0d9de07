/*
 * Answers where the player is from live state: the current scene, the opened windows and the
 * campaign's stage records. Nothing is stored here, so a result holds for the moment of the call
 * and may be null.
 */
#include "features/tutorial/screens_ahead.h"

#include "game/data/main_city_data.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

template<class Shown> Ref<Shown> shownScene() {
    const auto scene = as<Shown>(Scenes::currentScene());
    return scene && scene->shown() && scene->onStage() && scene->visible() ? scene : nullptr;
}

} // namespace

Ref<MainCityScene> cityShown() { return shownScene<MainCityScene>(); }

Ref<MainCityScene> cityShown(const Gate& gate) { return gate.reached() ? cityShown() : nullptr; }

bool unlocked(const MainCityScene& city, int function) {
    return !city.locks->isShowLock() && !MainCityData::showEffect(function);
}

Ref<InstanceScene> mapShown() { return shownScene<InstanceScene>(); }

Ref<InstanceScene> mapFree() {
    const auto map = mapShown();
    return map && !map->merchantSpeaks() && !uppermostWindow() ? map : nullptr;
}

Ref<WindowBase> uppermostWindow() {
    // Later entries of the opened list replace earlier ones, so the last touchable window wins;
    // null if there is none.
    Ref<WindowBase> uppermost;
    for (const auto& window : WindowBase::opened())
        if (window->touchable()) uppermost = window;
    return uppermost;
}

bool passed(int stage) {
    const auto known = InstanceData::getInstanceById(stage);
    return known && known->pass;
}

// A stage without a record gives false, the same answer as one already passed.
bool ahead(int stage) {
    const auto known = InstanceData::getInstanceById(stage);
    return known && !known->pass && InstanceData::isPreInstancePass(known->preInstanceId);
}

} // namespace zizod
