/*
 * Shows a ratio as a fill inside the insets. `layout` stretches the background, hides the fill at
 * zero and passes the remaining room to `placeFill`, where the plain bar resizes the fill and the
 * clipping one cuts it.
 */
#include "controls/progress_bar.h"

#include "controls/clip_image.h"

namespace zizod {

void ProgressBar::backgroundSkin(Ref<DisplayObject> skin) {
    // Setting the same skin again must not measure it, as `layout` has stretched it since.
    if (skin != background_) skinSize_ = extentOf(skin);
    replacePart(background_, skin);
}

void ProgressBar::fillSkin(Ref<DisplayObject> skin) {
    if (!background_ && skinSize_ == Point{}) skinSize_ = extentOf(skin);
    remove(std::exchange(fill_, skin));
    addAt(skin, background_ ? 1 : 0);
    invalidate();
}

void ProgressBar::insets(double left, double top, double right, double bottom) {
    before_ = {left, top};
    after_ = {right, bottom};
    invalidate();
}

void ProgressBar::layout() {
    stretchSkin(background_, ownBounds());
    if (!fill_) return;
    fill_->visible(ratio() > 0);
    placeFill({before_.x, before_.y, width() - before_.x - after_.x, height() - before_.y - after_.y});
}

void ProgressBar::placeFill(Rect room) {
    const double width = vertical() ? room.width : room.width * ratio();
    const double height = vertical() ? room.height * ratio() : room.height;
    fill_->width(width);
    fill_->height(height);
    // An upright fill grows from the bottom: in a room from 4 to 104, a ratio of 0.25 makes it 25
    // high at 79. Lying, it has the room's height and so starts at its top.
    fill_->place(room.x, room.bottom() - height);
}

void ClipProgressBar::placeFill(Rect room) {
    const auto skin = fillSkin();
    const auto share = [this](Rect whole) {
        (vertical() ? whole.height : whole.width) *= ratio();
        return whole;
    };
    const Rect part = share({0, 0, room.width, room.height});
    skin->place(room.x, room.y);
    if (const auto image = as<Image>(skin)) {
        image->scale(1);
        return image->corners(cutCorners(part, {room.width, room.height}));
    }
    const auto container = as<Container>(skin);
    // A container keeps its full size and is clipped in its own units, which scaling may make
    // different from the room's. Other objects are shrunk to the share.
    skin->width(container ? room.width : part.width);
    skin->height(container ? room.height : part.height);
    if (container) container->clipRect(share(container->ownBounds()));
}

} // namespace zizod
