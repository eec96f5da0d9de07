/*
 * Makes front layers that cover the launcher's part of the window, and finds or creates the
 * launcher's own root among them. A layer is fitted when it is made and again at each resize of
 * the stage.
 */
#include "launcher/windows/root.h"

#include "display/stage.h"
#include "shell/layers.h"

namespace zizod::launcher {
namespace {

void fit(Container& root) {
    const Rect viewport = Stage::get().viewport();
    const double scale = Stage::get().contentScale() * Layers::screenScale(), width = Layers::SCENE_DESIGN_WIDTH;
    root.scale(scale);
    // With a viewport 1000 wide, a scale of 1 and a design width of 800, this is 100, and the clip
    // runs from -100 to 900.
    const double beside = (viewport.width / scale - width) / 2;
    root.place(viewport.x + std::floor(beside * scale), viewport.y);
    root.clipRect(Rect{-beside, 0, width + 2 * beside, Layers::screenHeight()});
}

} // namespace

Ref<Container> makeFrontLayer(std::string name) {
    const auto made = make<Container>();
    made->name(std::move(name));
    Stage::get().addEventListener(made->scope(), "resize", [made = made.get()] { fit(*made); });
    fit(*made);
    return made;
}

Container& root() {
    Container& front = Stage::get().front();
    if (const auto held = as<Container>(front.find("launcher"))) return *held;
    const auto made = makeFrontLayer("launcher");
    // Goes in at the bottom, so that other front layers stay above the launcher.
    front.addAt(made, 0);
    return *made;
}

} // namespace zizod::launcher
