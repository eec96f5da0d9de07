/*
 * Puts a dialog's content over a dark backdrop and adds both to the launcher's root as one named
 * layer. The layer arranges itself when it is made and again whenever the stage is resized. It is
 * closed by name or by disposing of it, and `closeAtEnd` ties it to another scope.
 */
#include "launcher/windows/modal_win.h"

#include "controls/way_out.h"
#include "display/first_touch.h"
#include "display/stage.h"
#include "launcher/windows/root.h"
#include "shell/layers.h"
#include "ui/ui_sprite.h"

namespace zizod::launcher {

Ref<ModalWin> ModalWin::open(std::string name, Ref<UISprite> content, bool clickModalClose) {
    const auto layer = make<ModalWin>(std::move(content));
    layer->name(std::move(name));
    if (clickModalClose) wayOut(layer->bg, [layer = layer.get()] { layer->dispose(); });
    root().add(layer);
    return layer;
}

void ModalWin::close(const std::string& name) { root().remove(root().find(name), true); }

ModalWin::ModalWin(Ref<UISprite> content) : bg(make<Quad>(0, 0, 0x0A0616)), content_(std::move(content)) {
    bg->alpha(0.72);
    add(bg);
    add(content_);
    Stage::get().addEventListener(scope(), "resize", [this] { layOut(); });
    layOut();
    restAtFirst(*this);
}

void ModalWin::closeAtEnd(Scope& owner) {
    const Task watch = owner.atEnd([this] { dispose(); });
    // If the dialog closes first, the watch ends with it; otherwise `owner` would later call into
    // a layer that is gone.
    scope().atEnd([watch] { watch.finish(); });
}

void ModalWin::layOut() {
    const double width = Layers::SCENE_DESIGN_WIDTH, seen = width / Layers::screenScale();
    // At a screen scale of 0.5 twice the design's width is seen, so the backdrop starts half a
    // design width left of zero.
    bg->x((width - seen) / 2);
    bg->width(seen);
    bg->height(Layers::screenHeight());
    const Point size = content_->designSize().value_or(Point{content_->width(), content_->height()});
    if (std::round(size.y) >= Layers::SCENE_DESIGN_HEIGHT) return; // A whole page follows the stage by itself.
    // Content wider than the design starts at the left edge instead of at a negative x.
    content_->place(std::max(0.0, std::floor((width - size.x) / 2)), std::floor((bg->height() - size.y) / 2));
}

} // namespace zizod::launcher
