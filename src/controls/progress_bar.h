#pragma once

#include "controls/value_control.h"

namespace zizod {

/// A bar whose fill is stretched between four insets, from the left or from the bottom.
class ProgressBar : public ValueControl {
public:
    Ref<DisplayObject> backgroundSkin() const { return background_; }
    void backgroundSkin(Ref<DisplayObject> skin);
    /// The former fill is only taken off: a caller may keep several and swap them.
    Ref<DisplayObject> fillSkin() const { return fill_; }
    void fillSkin(Ref<DisplayObject> skin);
    void insets(double left, double top, double right, double bottom);

protected:
    void layout() override;
    Point naturalSize() const override { return skinSize_; }
    /// Shows the value; `room` is what the fill takes at the maximum.
    virtual void placeFill(Rect room);

private:
    Ref<DisplayObject> background_, fill_;
    Point skinSize_, before_, after_;
};

/// A bar whose fill is cut instead of stretched, from the left or from the top.
class ClipProgressBar : public ProgressBar {
protected:
    void placeFill(Rect room) override;
};

} // namespace zizod
