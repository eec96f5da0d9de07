#pragma once

#include "display/container.h"

namespace zizod {

/// What all controls share: a size of their own, which their scale doesn't touch, and a layout that runs once before
/// drawing, however many changes were made. A control posts "resize" when a layout finds its size changed.
class Control : public Container {
public:
    Control();

    /// The size that was set, else that of the skin or content.
    double width() const override;
    double height() const override;
    void width(double width) override;
    void height(double height) override;
    void size(double width, double height);
    bool hasOwnSize() const override { return true; }

    /// A disabled control answers no touch, and lets none through to what lies below.
    virtual bool isEnabled() const { return enabled_; }
    virtual void isEnabled(bool on);

    /// Lays the control out now, if it has changed, instead of before the next drawing.
    void validate();

    Rect ownBounds() const override;
    Ref<DisplayObject> hit(Point own) override;
    void render(Painter& painter) override;

protected:
    void invalidate();
    virtual void layout() {}
    virtual Point naturalSize() const { return {}; }

    /// Puts `next` in the place of a part at that depth, and disposes the former one.
    void replacePart(Ref<DisplayObject>& part, Ref<DisplayObject> next, int depth = 0);

private:
    static void layOutAll();

    std::optional<double> givenWidth_, givenHeight_;
    Point laidOutSize_;
    bool enabled_ = true, invalid_ = false, layingOut_ = false;
};

/// Lays a skin over a box. Images, slices and controls are stretched; a plain container keeps its place and size.
void stretchSkin(const Ref<DisplayObject>& skin, Rect box);

/// Moves an object so that the middle of its bounds lies at a point of its parent.
void centreAt(const Ref<DisplayObject>& object, Point middle);

/// The size that an object takes in its parent; nothing for none.
Point extentOf(const Ref<DisplayObject>& object);

/// The room that an object gets in a flow: the size that it was drawn for, else its extent.
Point roomFor(const Ref<DisplayObject>& object);

} // namespace zizod
