/*
 * Greys out a display object and undoes it again. The object's type decides how: a button by its
 * own grey, a figure by a grey picture laid over it in its parent, a container by a still picture
 * inside it plus a filter, anything else by the filter alone. Holders of such pictures are found
 * again by their shared name, which keeps a second call from laying another and tells clearDisable
 * what to remove.
 */
#include "ui/effects/disable.h"

#include "controls/color_matrix.h"
#include "controls/zizod_button.h"
#include "display/render_texture.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/effects/display_object_utils.h"

namespace zizod {
namespace {

constexpr auto DISABLE_NAME = "disableImg";

Ref<Filter> grey(int brightness, int saturation, int contrast) {
    return Filter::colours(
        ColorMatrix().adjustBrightness(brightness).adjustSaturation(saturation).adjustContrast(contrast).to20Array());
}

Ref<Image> pictureOfChildren(const Container& parent, const Rect& area) {
    const auto picture = RenderTexture::create(area.width, area.height);
    picture->draw([&](Painter& painter) {
        // Brings the area's corner to the picture's origin: with an area at (-10, -20) the
        // children are drawn 10 to the right and 20 down.
        painter.push(Matrix::moving(-area.x, -area.y));
        for (const auto& child : parent.children()) painter.draw(child);
        painter.pop();
    });
    return make<Image>(picture);
}

/// Puts a still picture into `parent`, just above what it shows.
Ref<Container> lay(Container& parent, int index, const Ref<Image>& picture, const Rect& area) {
    const auto holder = make<Container>();
    holder->name(DISABLE_NAME);
    holder->touchable(false);
    holder->place(area.x, area.y);
    holder->add(picture);
    parent.addAt(holder, index);
    return holder;
}

void disableFigure(const Ref<SkeletalLoader>& figure, const Ref<Filter>& look) {
    const auto parent = figure->parent();
    const Rect area = figure->bounds();
    if (!parent || area.empty() || parent->find(DISABLE_NAME)) return;
    // The filter goes on the holder, so the figure beneath keeps its colours.
    lay(*parent, parent->indexOf(figure) + 1, DisplayObjectUtils::drawDisplayImage(figure), area)->filter(look);
}

} // namespace

void disableControl(Ref<DisplayObject> control, int brightness, int saturation, int contrast) {
    if (const auto button = as<ZizodButton>(control)) return button->gray(true);
    const auto look = grey(brightness, saturation, contrast);
    // Tested before Container, so a figure that is also a container gets its picture in the
    // parent.
    if (const auto figure = as<SkeletalLoader>(control)) return disableFigure(figure, look);
    if (const auto effect = as<Container>(control))
        return disableComAnimation(effect, brightness, saturation, contrast);
    if (control) control->filter(look);
}

void disableComAnimation(Ref<Container> effect, int brightness, int saturation, int contrast) {
    const Rect area = effect ? effect->ownBounds() : Rect();
    // Must come before the picture is taken, or a second call would draw the first picture into
    // the new one.
    if (area.empty() || effect->find(DISABLE_NAME)) return;
    // The picture is taken in colour: what it lies in is grey as a whole.
    lay(*effect, effect->count(), pictureOfChildren(*effect, area), area);
    effect->filter(grey(brightness, saturation, contrast));
}

void clearDisable(Ref<DisplayObject> control) {
    if (const auto button = as<ZizodButton>(control)) return button->gray(false);
    if (!control) return;
    const bool isFigure = bool(as<SkeletalLoader>(control));
    // A figure never got a filter here, so one of its own is left alone.
    if (!isFigure) control->filter(nullptr);
    if (const auto holder = isFigure ? control->parent() : as<Container>(control))
        holder->remove(holder->find(DISABLE_NAME), true);
}

} // namespace zizod
