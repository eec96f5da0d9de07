/*
 * Supplies the shared look of controls, putting plain parts in place of makers that are empty or
 * return nothing.
 */
#include "controls/theme.h"

#include "display/quad.h"

namespace zizod {

Theme& Theme::get() {
    static Theme theme;
    return theme;
}

Ref<DisplayObject> Theme::skin(const Maker& maker) {
    if (const auto made = maker ? maker() : nullptr) return made;
    return make<Quad>(8, 8, 0x3B2A66);
}

Ref<ZizodButton> Theme::button(bool last) const {
    if (const auto made = alertButton ? alertButton(last) : nullptr) return made;
    const auto plain = make<ZizodButton>();
    const auto label = make<UITextField>(150, 60, "", alertText);
    label->vAlign(Side::middle);
    // Only the plain up look is set; the button borrows it for its other states.
    plain->look(ZizodButton::up, false, {.skin = make<Quad>(150, 60, last ? 0x3F84E6 : 0xF0A52B), .label = label});
    return plain;
}

} // namespace zizod
