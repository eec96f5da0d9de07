/*
 * Draws display objects into still pictures, and prepares text fields for growing. Both picture
 * functions end in the one for rectangles; the other only works out a rectangle that brings the
 * object's bounds to the origin.
 */
#include "ui/effects/display_object_utils.h"

#include "controls/zizod_button.h"
#include "display/render_texture.h"
#include "display/ui_text_field.h"

#include <cmath>

namespace zizod::DisplayObjectUtils {

Ref<Image> drawDisplayImageByRectangle(Ref<DisplayObject> object, Rect area, double scaleX, double scaleY, double angle,
                                       double alpha) {
    if (!object) return {};
    const auto picture = RenderTexture::create(area.width, area.height);
    picture->draw([&](Painter& painter) {
        const double cos = std::cos(angle), sin = std::sin(angle);
        painter.push({cos, sin, -sin, cos, 0, 0});
        // The shift is scaled too, because it applies after the scaling: with area.x = -10 and
        // scaleX = 2, a point at 10 lands on 2 * 10 - 20 = 0. The picture itself stays as large as
        // the unscaled area.
        painter.push({scaleX, 0, 0, scaleY, area.x * scaleX, area.y * scaleY}, alpha);
        painter.draw(object);
        painter.pop();
        painter.pop();
    });
    return make<Image>(picture);
}

Ref<Image> drawDisplayImage(Ref<DisplayObject> object, double scaleX, double scaleY, double angle, double alpha) {
    if (!object) return {};
    const Rect covered = object->bounds();
    // Bounds that start at (30, 40) give a shift of (-30, -40).
    return drawDisplayImageByRectangle(object, {-covered.x, -covered.y, covered.width, covered.height}, scaleX, scaleY,
                                       angle, alpha);
}

void recursionCheckTextField(Ref<DisplayObject> object) {
    if (const auto field = as<UITextField>(object)) {
        field->autoSize(UITextField::down);
        field->autoScale(false);
    } else if (const auto button = as<ZizodButton>(object)) {
        // A button's parts are reached through its looks, here those of the up phase, selected and
        // not.
        for (const bool selected : {false, true}) {
            const auto look = button->look(ZizodButton::up, selected);
            for (const auto& part : {look.skin, look.icon, Ref<DisplayObject>(look.label)})
                recursionCheckTextField(part);
        }
    } else if (const auto holder = as<Container>(object)) {
        for (const auto& child : holder->children()) recursionCheckTextField(child);
    }
}

} // namespace zizod::DisplayObjectUtils
