#pragma once

#include "base/time.h"
#include "controls/control.h"
#include "controls/flow.h"
#include "controls/scroll_axis.h"
#include "display/frame_clock.h"
#include "display/touch.h"

namespace zizod {

enum class Bars { none, always, floating };

/// A window on content that is dragged, glides on, and follows the mouse wheel. Posts "scrollStart", "scroll" with
/// every move and "scrollEnd" at rest, always from its layout and never inside a call.
class ScrollBox : public Control, private Animated {
public:
    ScrollBox();

    /// Holds what scrolls. Adding and removing is noticed; after a child has changed its size, call `relayout`.
    Container& content() { return *sheet_; }
    virtual void relayout();

    /// Free at first. A flow in a new direction makes the box scroll that way alone.
    Flow flow() const { return childFlow_; }
    void flow(Flow next);
    Bars bars() const { return barMode_; }
    void bars(Bars mode);
    /// The upright bar stands on the right unless told otherwise.
    void barOnLeft(bool on) { barOnLeft_ = on; }
    Ref<DisplayObject> backgroundSkin() const { return background_; }
    void backgroundSkin(Ref<DisplayObject> skin) { replacePart(background_, skin); }

    bool scrollsX() const { return axisX_.on; }
    void scrollsX(bool on) { axisX_.on = on; }
    bool scrollsY() const { return axisY_.on; }
    void scrollsY(bool on) { axisY_.on = on; }
    bool draggable() const { return byHand_; }
    void draggable(bool on);
    bool elastic() const { return axisX_.elastic; }
    void elastic(bool on) { axisX_.elastic = axisY_.elastic = on; }
    /// Comes to rest only at whole widths or heights of the box.
    bool pages() const { return paged_; }
    void pages(bool on);

    Point position() const { return {axisX_.position, axisY_.position}; }
    /// The greatest position, as of the last layout.
    Point end() const { return {axisX_.end, axisY_.end}; }
    void scrollToPosition(double x, double y, double seconds = 0);
    /// To the very end, also when content is still being added or measured.
    void scrollToEnd(double seconds = 0);

    int page() const;
    int pageCount() const;
    void scrollToPage(int index, double seconds = 0.5);

    /// True until the frame after the motion has ended, so that handlers of a touch's end can ask.
    bool isScrolling() const { return scrollingNow_; }
    void stopScrolling();
    /// Whether any box round an object is scrolling.
    static bool scrolling(Ref<DisplayObject> inside);

protected:
    /// Places the content for the present position and returns its extent.
    virtual Point arrange();
    void layout() override;
    Point naturalSize() const override { return extent_; }

    /// Goes to a place that is asked for anew at every step, since rows move as they are measured.
    void scrollTo(std::function<Point()> place, double seconds);
    /// Moves the position along with content that has grown before it, so that nothing seems to move.
    void shift(Point by);
    Point viewport() const { return {width(), height()}; }

private:
    class Sheet;
    struct Drag {
        int finger = 0;
        Point last, velocity = {};
        Ms lastMove{};
        Point measuredFrom = {};
        int page = 0;
        bool begun = false;
    };
    struct Journey {
        std::function<Point()> goal;
        Point from;
        double seconds = 0, elapsed = 0;
    };

    void touched(TouchEvent& touch);
    void fingerDown(TouchEvent& touch);
    void fingerMoved(TouchEvent& touch);
    void fingerUp();
    void beginDrag();
    void wheeled(WheelEvent& wheel);
    void advanceTime(double seconds) override;
    void startMotion();
    bool inMotion() const;
    bool pagesSideways() const;
    double pageLength() const;
    void moveTo(Point place);
    void settle();
    void placeBars();
    void fadeBars(double alpha);
    void report();

    Ref<Container> window_, sheet_;
    Ref<DisplayObject> background_, thumbX_, thumbY_;
    Flow childFlow_{.kind = Flow::free};
    Bars barMode_ = Bars::none;
    bool barOnLeft_ = false;
    ScrollAxis axisX_, axisY_;
    std::optional<Drag> drag_;
    std::optional<Journey> journey_;
    std::function<Point()> jump_;
    Scope watching_; // For as long as a finger is down.
    Point extent_, arrangedFor_, reported_;
    bool contentStale_ = true, arranging_ = false;
    bool byHand_ = true, paged_ = false, scrollingNow_ = false, startReported_ = false;
};

} // namespace zizod
