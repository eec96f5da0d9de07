/*
 * Fits the stage to the window and holds the four layers on it. `scaleFactor` sets the design's
 * size in stage units, and `initSize` maps the window's pixels to that size, again at each resize
 * once `init` has run. Changing the factor doesn't refit the stage by itself; that takes another
 * `initSize`.
 */
#include "shell/layers.h"

#include "base/text.h"
#include "display/stage.h"
#include "platform/app.h"
#include "platform/window.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace zizod {
namespace {

constexpr double designWidth = 1080, designHeight = 1920;
constexpr double widestRatio = 0.7;
constexpr std::array layerNames = {"sceneLayer", "uiLayer", "topLayer", "tipWinLayer"};

// Gives 1080 * 2 / 3 = 720 by 1920 * 2 / 3 = 1280, so it must agree with the initial values in the
// header.
double factor = 2.0 / 3;

/// The stage holds the layers; a new stage gets new ones at their first use.
Ref<Container> layer(size_t index) {
    static std::array<Weak<Container>, layerNames.size()> layers;
    // All missing layers are made in one go, from the bottom up, because the index is also the
    // place on the stage.
    for (size_t i = 0; i < layers.size(); ++i) {
        if (layers[i].lock()) continue;
        const auto made = make<Container>();
        made->name(layerNames[i]);
        Stage::get().addAt(made, static_cast<int>(i));
        layers[i] = made;
    }
    return layers[index].lock();
}

} // namespace

double Layers::scaleFactor() { return factor; }

void Layers::scaleFactor(double value) {
    factor = value;
    SCENE_DESIGN_WIDTH = toWhole(designWidth * factor);
    SCENE_DESIGN_HEIGHT = toWhole(designHeight * factor);
}

void Layers::init() {
    const auto fit = [] { initSize(NativeWindow::get().width(), NativeWindow::get().height()); };
    // The listener lives as long as the scene layer, so a new stage needs `init` again.
    App::get().setEventListener(sceneLayer()->scope(), "resize", fit);
    fit();
}

void Layers::initSize(int windowWidth, int windowHeight) {
    // A window without an area keeps the last fit; going on would divide by zero.
    if (windowWidth <= 0 || windowHeight <= 0) return;
    const double width = windowWidth, height = windowHeight;
    // A window of 1080 by 2400 has the ratio 0.45 and is filled whole, with a stage of 720 by
    // 1600.
    if (width / height <= widestRatio)
        return Stage::get().fit({0, 0, width, height}, SCENE_DESIGN_WIDTH, height * SCENE_DESIGN_WIDTH / width);
    // A window of 1920 by 1080 shows 720 * 1080 / 1280 = 607.5 pixels of stage, starting at 656.
    const double shown = SCENE_DESIGN_WIDTH * height / SCENE_DESIGN_HEIGHT;
    Stage::get().fit({std::floor((width - shown) / 2), 0, shown, height}, SCENE_DESIGN_WIDTH, SCENE_DESIGN_HEIGHT);
}

double Layers::screenHeight() { return std::max<double>(Stage::get().height(), SCENE_DESIGN_HEIGHT); }

// A window of 750 by 1200 gives a stage 1152 high, and 1152 / 1280 = 0.9.
double Layers::screenScale() { return Stage::get().height() / screenHeight(); }

Ref<Container> Layers::sceneLayer() { return layer(0); }
Ref<Container> Layers::uiLayer() { return layer(1); }
Ref<Container> Layers::topLayer() { return layer(2); }
Ref<Container> Layers::tipWinLayer() { return layer(3); }

} // namespace zizod
