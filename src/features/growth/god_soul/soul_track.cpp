/*
 * Builds one track from its templates and draws it at a fill from 0 to 1. The constructor measures
 * the uncut light as the glass; show() turns the fill into a height in it and cuts light and sign
 * there.
 */
#include "features/growth/god_soul/soul_track.h"

#include "controls/parts.h"
#include "ui/builder/common_uis.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

constexpr double DIMMED = 0.22, BUBBLES_ABOVE_BOTTOM = 10;

// A missing template, or one of another type, gives an empty image, so callers needn't check for
// null.
Ref<ClipImage> imageOf(const char* name) {
    const auto image = as<ClipImage>(CommonUIs::createUI(name));
    return image ? image : make<ClipImage>();
}

/// What a picture covers in its parent when none of it is cut off.
Rect wholeOf(const ClipImage& image) {
    const auto picture = image.texture();
    if (!picture) return {};
    return {image.x(), image.y(), picture->width() * image.scaleX(), picture->height() * image.scaleY()};
}

/// Leaves what lies below a height of the parent.
void cutAbove(ClipImage& image, double surface) {
    const Rect whole = wholeOf(image);
    // Clamped because the sign may end above or below the surface: it is then wholly cut or wholly
    // kept.
    const double top = std::clamp(surface - whole.y, 0.0, whole.height);
    image.clipRect(Rect{0, top, whole.width, whole.height - top});
}

} // namespace

SoulTrack::SoulTrack(Parts parts)
    : parts_(std::move(parts)), light_(imageOf(parts_.light)), sign_(imageOf(parts_.sign)),
      surface_(imageOf(UI1049::eff_surface)), glass_(wholeOf(*light_)) {
    // A second, faint copy of the sign that is never cut, so its shape shows before the light
    // reaches it.
    const auto shadow = imageOf(parts_.sign);
    shadow->alpha(DIMMED);
    bubbles_->y(glass_.bottom() - BUBBLES_ABOVE_BOTTOM);
    const std::initializer_list<Ref<DisplayObject>> fromBelow = {light_, surface_, shadow, sign_, bubbles_};
    for (const auto& part : fromBelow) parts_.well->add(part);
    parts_.well->touchable(false);
    show(0);
}

void SoulTrack::show(double fill) {
    fill_ = std::clamp(fill, 0.0, 1.0);
    const bool full = fill_ >= 1;
    // Measured up from the bottom: a glass from -50 to 50 with a fill of 0.25 has its surface at
    // 25.
    const double surface = glass_.bottom() - glass_.height * fill_;
    cutAbove(*light_, surface);
    cutAbove(*sign_, surface);
    // Hidden at both ends, where its width would be 0. The scale below is 0.8 at a fill of 0.2 and
    // 1 at one half.
    surface_->visible(fill_ > 0 && !full);
    // As wide as the round glass is there.
    surface_->scaleX(2 * std::sqrt(fill_ * (1 - fill_)));
    surface_->place(-surface_->width() / 2, surface - surface_->height() / 2);

    const Rect line = wholeOf(*parts_.line);
    parts_.line->clipRect(Rect{0, 0, line.width * fill_, line.height});
    parts_.line->visible(fill_ > 0);
    showAll({parts_.mark, parts_.glow, bubbles_}, full);
}

} // namespace zizod
