#include "controls/progress_bar.h"

#include "controls/clip_image.h"

namespace zizod {

void ProgressBar::backgroundSkin(Ref<DisplayObject> skin) {
    if (skin != background) skinSize = extentOf(skin);
    replacePart(background, skin);
}

void ProgressBar::fillSkin(Ref<DisplayObject> skin) {
    if (!background && skinSize == Point{}) skinSize = extentOf(skin);
    remove(std::exchange(fill, skin));
    addAt(skin, background ? 1 : 0);
    invalidate();
}

void ProgressBar::insets(double left, double top, double right, double bottom) {
    before = {left, top};
    after = {right, bottom};
    invalidate();
}

void ProgressBar::layout() {
    stretchSkin(background, ownBounds());
    if (!fill) return;
    fill->visible(ratio() > 0);
    placeFill({before.x, before.y, width() - before.x - after.x, height() - before.y - after.y});
}

void ProgressBar::placeFill(Rect room) {
    const double width = vertical() ? room.width : room.width * ratio();
    const double height = vertical() ? room.height * ratio() : room.height;
    fill->width(width);
    fill->height(height);
    fill->place(room.x, room.bottom() - height);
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
    skin->width(container ? room.width : part.width);
    skin->height(container ? room.height : part.height);
    if (container) container->clipRect(share(container->ownBounds()));
}

}
