#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "display/blend.h"
#include "display/filter.h"
#include "display/geometry.h"

namespace zizod {

class Container;
class FilterCache;
class Painter;

/// Something that has a place in the display tree. All angles are radians.
/// It posts "addedToStage" and "removedFromStage", and hears "touch" and "wheel" (display/touch.h).
class DisplayObject : public EventDispatcher {
public:
    DisplayObject();
    ~DisplayObject() override;

    double x() const { return x_; }
    void x(double value) { move(x_, value); }
    double y() const { return y_; }
    void y(double value) { move(y_, value); }
    void place(double x, double y);

    double pivotX() const { return pivotX_; }
    void pivotX(double value) { move(pivotX_, value); }
    double pivotY() const { return pivotY_; }
    void pivotY(double value) { move(pivotY_, value); }
    /// Puts the pivot at the centre. The picture jumps, unless it is to keep its place.
    void alignPivot(bool keepPlace = false);

    double scaleX() const { return scaleX_; }
    void scaleX(double value) { move(scaleX_, value); }
    double scaleY() const { return scaleY_; }
    void scaleY(double value) { move(scaleY_, value); }
    void scale(double both);

    double skewX() const { return skewX_; }
    void skewX(double value) { move(skewX_, value); }
    double skewY() const { return skewY_; }
    void skewY(double value) { move(skewY_, value); }
    double rotation() const { return rotation_; }
    void rotation(double value) { move(rotation_, value); }

    /// Kept between 0 and 1. It multiplies down the tree; an object of alpha 0 can still be touched.
    double alpha() const { return alpha_; }
    void alpha(double value);
    virtual bool visible() const { return visible_; }
    virtual void visible(bool value);
    /// False lets touches fall through the object and all it holds.
    bool touchable() const { return touchable_; }
    void touchable(bool value);
    const std::string& name() const { return name_; }
    void name(std::string value);
    Blend blendMode() const { return blend_; }
    void blendMode(Blend value);
    Ref<Filter> filter() const { return filter_; }
    void filter(Ref<Filter> value);

    /// The size of the bounds in the parent; writing it sets the scale. Objects with a size of their own override
    /// these.
    virtual double width() const;
    virtual void width(double value);
    virtual double height() const;
    virtual void height(double value);
    /// True where `width` and `height` are a size that the scale doesn't touch.
    virtual bool hasOwnSize() const { return false; }
    /// The size that it was drawn for, where that is known. Glows and badges may stand out of it.
    virtual std::optional<Point> designSize() const { return {}; }

    /// In the parent, or in any other object. Hidden children count, and so does what a clip cuts off.
    Rect bounds(Ref<DisplayObject> space = nullptr) const;
    /// From its own coordinates to the parent's.
    Matrix matrix() const;
    /// From its own coordinates to those of any other object; to those of its root when none is given.
    Matrix matrixTo(const DisplayObject* space) const;
    /// Stage units; window pixels for what stands on the stage's front.
    Point toStage(Point own) const;
    Point fromStage(Point point) const;

    Ref<Container> parent() const;
    bool onStage() const { return onStage_; }
    /// True when it is `ancestor` or stands anywhere below it.
    bool isInside(const DisplayObject& ancestor) const;
    void removeFromParent(bool dispose = false);

    /// What it covers in its own coordinates. This and the next two are for new kinds of object.
    virtual Rect ownBounds() const { return {}; }
    /// What a finger at this point touches. Its parent has already asked whether it is visible and touchable.
    virtual Ref<DisplayObject> hit(Point own);
    /// Draws it in its own coordinates. It may run several times in a frame, or not at all.
    virtual void render(Painter&) {}

protected:
    /// Says that the look has changed. Called inside `render`, it asks for the next frame to be drawn too.
    void changed();
    void detach() override;
    void releaseParts() override;
    EventDispatcher* bubblesTo() const override;

private:
    friend class Container;
    friend class Painter;
    friend class Stage;

    void move(double& field, double value);
    void stretch(double size, double shareOfX, double shareOfY, bool byX);
    void changedInParent();
    virtual void collectTree(std::vector<Ref<DisplayObject>>& objects);

    double x_ = 0, y_ = 0, pivotX_ = 0, pivotY_ = 0, scaleX_ = 1, scaleY_ = 1;
    double skewX_ = 0, skewY_ = 0, rotation_ = 0, alpha_ = 1;
    Container* parent_ = nullptr;
    Ref<Filter> filter_;
    Blend blend_ = Blend::normal;
    bool visible_ = true, touchable_ = true, onStage_ = false;
    bool toldOnStage_ = false; // What its listeners heard last.
    bool stale_ = true;        // Its filter's picture, or for a root the screen, must be drawn anew.
    std::unique_ptr<FilterCache> filterCache_;
    std::string name_;
};

} // namespace zizod
