#pragma once

#include "controls/zizod_button.h"

namespace zizod {

/// The look of alerts, callouts and scroll bars; controls ask it when they are made. A maker that is empty or makes
/// nothing gives a plain box, so that the controls work without any layout.
struct Theme {
    using Maker = std::function<Ref<DisplayObject>()>;

    Maker alertBackground, calloutBackground, thumbAcross, thumbDown;
    std::function<Ref<DisplayObject>(int side)> calloutArrow; ///< 0 top, 1 right, 2 bottom, 3 left.
    std::function<Ref<ZizodButton>(bool last)> alertButton;
    TextFormat alertText{.font = "", .size = 22, .colour = 0xFFF4D6, .align = Side::middle};
    TextFormat alertTitle{.font = "", .size = 26, .colour = 0xFFD75A, .bold = true, .align = Side::middle};
    std::function<void(std::string sound)> playSound;

    /// One for the whole run: the look doesn't depend on who is signed in.
    static Theme& get();

    /// What `maker` makes, or else a plain box.
    static Ref<DisplayObject> skin(const Maker& maker);
    Ref<ZizodButton> button(bool last) const;
};

} // namespace zizod
