/*
 * Draws tiles and an edge piece in the bars at both sides of the launcher or the game. `render`
 * finds out where the content ends, then paints the right bar and, through a negative x scale, the
 * left one. `renderBar` therefore knows only one direction, outwards from x = 0.
 */
#include "launcher/windows/ornament.h"

#include "display/painter.h"
#include "display/stage.h"
#include "launcher/windows/root.h"
#include "platform/window.h"
#include "ui/builder/launcher_layout.h"

namespace zizod::launcher {

void Ornament::show() {
    if (!Stage::get().front().find("Ornament")) Stage::get().front().add(make<Ornament>());
}

Ornament::Ornament() : lace_(launcherArt("laceTile")), edge_(launcherArt("OrnamentSkin2")) {
    name("Ornament");
    touchable(false);
}

void Ornament::render(Painter& painter) {
    // While the launcher's root holds anything, its clip area marks the middle; once it is empty,
    // the stage's viewport does.
    const Rect content = root().count() ? root().matrix().apply(*root().clipRect()) : Stage::get().viewport();
    if (content.x < 1) return;
    const double scale = content.height / edge_->height(), height = edge_->height();
    renderBar(painter, {scale, 0, 0, scale, content.right(), 0},
              (NativeWindow::get().width() - content.right()) / scale, height);
    renderBar(painter, {-scale, 0, 0, scale, content.x, 0}, content.x / scale, height);
}

void Ornament::renderBar(Painter& painter, const Matrix& outwards, double width, double height) {
    // Tiles overlap by a fraction, so that no seam shows between them.
    const double pitch = std::max(16.0, std::floor(lace_->width()));
    painter.push(outwards);
    for (double x = 0; x < width; x += pitch) {
        for (double y = 0; y < height; y += pitch) {
            const Matrix place = Matrix::moving(x, y);
            painter.draw(lace_, &place);
        }
    }
    // Flips the edge within its own place: x = 0 lands on its width, and its width on 0.
    const Matrix mirrored{-1, 0, 0, 1, edge_->width(), 0};
    painter.draw(edge_, &mirrored);
    painter.pop();
}

} // namespace zizod::launcher
