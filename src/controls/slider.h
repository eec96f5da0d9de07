#pragma once

#include "controls/toggle_group.h"
#include "controls/value_control.h"
#include "display/touch.h"

namespace zizod {

/// A thumb that follows the finger along a track.
class Slider : public ValueControl {
public:
    Slider();
    void parts(Ref<DisplayObject> track, Ref<DisplayObject> thumb);

protected:
    void layout() override;
    Point naturalSize() const override { return trackSize_; }
    virtual void touched(TouchEvent& touch);

private:
    Ref<DisplayObject> track_, thumb_;
    Point trackSize_;
};

/// A slider of two places, off and on, that a tap flips.
class ToggleSwitch : public Slider, public Toggle {
public:
    bool isSelected() const override { return value() == maximum(); }
    void isSelected(bool on) override;

protected:
    void touched(TouchEvent& touch) override;
};

} // namespace zizod
