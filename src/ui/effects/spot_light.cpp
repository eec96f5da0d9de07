/*
 * Builds a shaded frame from four quads whose corners differ in alpha. With a target of 200 by 100
 * and an offset of 20, the right strip starts at x = 180 and the lower one at y = 80.
 */
#include "ui/effects/spot_light.h"

#include "display/quad.h"

namespace zizod {

SpotLight::SpotLight(const Ref<DisplayObject>& target, double offset, uint32_t maskColor, double startAlpha,
                     double endAlpha) {
    // Corners are given as upper left, upper right, lower left, lower right.
    const auto strip = [&](Rect area, std::array<double, 4> corners) {
        const auto quad = make<Quad>(area.width, area.height, maskColor);
        quad->place(area.x, area.y);
        quad->cornerAlpha(corners);
        add(quad);
    };
    const Rect whole = target->bounds();
    const double outer = startAlpha, inner = endAlpha;
    // The strips run the full length and overlap in the corners, which are therefore denser: two
    // layers of 0.5 give 1 - 0.5 * 0.5 = 0.75 at the outermost point.
    strip({0, 0, offset, whole.height}, {outer, inner, outer, inner});
    strip({whole.width - offset, 0, offset, whole.height}, {inner, outer, inner, outer});
    strip({0, 0, whole.width, offset}, {outer, outer, inner, inner});
    strip({0, whole.height - offset, whole.width, offset}, {inner, inner, outer, outer});
}

} // namespace zizod
