#include "ui/effects/disable.h"

#include "controls/color_matrix.h"
#include "controls/zizod_button.h"
#include "display/filter.h"

namespace zizod {

void disableControl(Ref<DisplayObject> control, int brightness, int saturation, int contrast) {
    if (const auto button = as<ZizodButton>(control)) return button->gray(true);
    const auto grey = ColorMatrix().adjustBrightness(brightness).adjustSaturation(saturation).adjustContrast(contrast);
    if (control) control->filter(Filter::colours(grey.to20Array()));
}

void clearDisable(Ref<DisplayObject> control) {
    if (const auto button = as<ZizodButton>(control)) return button->gray(false);
    if (control) control->filter(nullptr);
}

} // namespace zizod
