#pragma once

#include "controls/finger.h"
#include "controls/toggle_group.h"
#include "display/container.h"

namespace zizod {

/// A plain container that behaves as a button. A tap flips its selection, which its child "selectObject" shows, and
/// posts "triggered" and then "change".
class ButtonSprite : public Container, public Toggle {
public:
    static constexpr auto LONG_PRESS = "longPress";
    static constexpr auto DEFAULT_SELECT_OBJECT_NAME = "selectObject";
    enum State { STATE_UP = 1, STATE_DOWN, STATE_HOVER, STATE_DISABLED };

    ButtonSprite();

    /// Takes all colour out.
    static Ref<Filter> createDisableFilter();
    /// Dims, and takes some of the colour out.
    static Ref<Filter> createDisableFilter2();
    /// As the first, for what changes while it is grey. Here every filter follows such changes.
    static Ref<Filter> createDisableFilter3() { return createDisableFilter(); }

    State state() const;

    /// Looks disabled but still answers.
    bool gray() const { return grey_; }
    void gray(bool on);
    bool isEnabled() const { return enabled_; }
    void isEnabled(bool on);

    bool isSelected() const override { return selected_; }
    void isSelected(bool on) override;
    Ref<DisplayObject> selectObject() const { return mark_; }
    void selectObject(Ref<DisplayObject> object);

    /// A finger held for so many seconds posts `LONG_PRESS` instead of a tap; 0 or less for never.
    double longPressDuration() const { return holdSeconds_; }
    void longPressDuration(double seconds);

    void render(Painter& painter) override;

private:
    void touched(TouchEvent& touch);
    void watchForLongPress();
    void letGo();

    Finger finger_;
    Ref<DisplayObject> mark_;
    Task longPress_;
    double holdSeconds_ = -1;
    bool grey_ = false, enabled_ = true, selected_ = true, longPressed_ = false;
};

} // namespace zizod
