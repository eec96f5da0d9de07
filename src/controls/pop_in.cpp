/*
 * Tweens a share from 0 to 1 and draws a popup's children scaled and faded by it, without touching
 * the popup's own geometry.
 */
#include "controls/pop_in.h"

#include "controls/parts.h"
#include "display/painter.h"
#include "display/tween.h"

#include <cmath>

namespace zizod {

namespace {

constexpr double seconds = 0.18, firstScale = 0.85, firstAlpha = 0.3;

}

void PopIn::start(Scope& owner, std::function<void()> redraw) {
    share_ = 0;
    tween(owner, nullptr, seconds, Ease::easeOutBack)
        .number(0, 1, [this](double share) { share_ = share; })
        .onStep(std::move(redraw));
}

void PopIn::render(Container& popup, Rect frame, Painter& painter) const {
    const double size = std::lerp(firstScale, 1.0, share_);
    const Point middle = middleOf(frame);
    // The shift keeps the middle still: at size 0.85 a middle of 100 gives 85 + 15. The easing
    // overshoots 1, hence the cap on alpha.
    painter.push({size, 0, 0, size, middle.x * (1 - size), middle.y * (1 - size)}, std::min(firstAlpha + share_, 1.0));
    popup.Container::render(painter);
    painter.pop();
}

} // namespace zizod
