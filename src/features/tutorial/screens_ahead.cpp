#include "features/tutorial/screens_ahead.h"

#include "ui/scenes.h"

#include <algorithm>

namespace zizod {
namespace {

template<class Shown> Ref<Shown> shownScene() {
    const auto scene = as<Shown>(Scenes::currentScene());
    return scene && scene->shown() && scene->onStage() && scene->visible() ? scene : nullptr;
}

} // namespace

Ref<MainCityScene> cityShown() { return shownScene<MainCityScene>(); }

Ref<MainCityScene> cityShown(const Gate& gate) { return gate.reached() ? cityShown() : nullptr; }

Ref<InstanceScene> mapShown() { return shownScene<InstanceScene>(); }

Ref<InstanceScene> mapFree() {
    // One that takes no touches only tells something in passing.
    const auto inTheWay = [](const auto& window) { return window->touchable(); };
    return std::ranges::none_of(WindowBase::opened(), inTheWay) ? mapShown() : nullptr;
}

bool passed(int stage) {
    const auto known = InstanceData::getInstanceById(stage);
    return known && known->pass;
}

bool ahead(int stage) {
    const auto known = InstanceData::getInstanceById(stage);
    return known && !known->pass && InstanceData::isPreInstancePass(known->preInstanceId);
}

} // namespace zizod
