#pragma once

#include "controls/list.h"
#include "display/touch.h"

namespace zizod {

/// A sideways swipe over an object, once for each press, by a finger that nothing else has claimed, such as a list that
/// it drags. With a list, the swipe first moves the selection to the neighbour that the finger pulls in; at the list's
/// ends nothing happens. While the list still glides, no swipe counts.
class TouchSlide : public EventDispatcher {
public:
    static constexpr auto SLIDE_RIGHT = "SLIDE_RIGHT", SLIDE_LEFT = "SLIDE_LEFT";

    explicit TouchSlide(Ref<DisplayObject> target, Ref<List> list = {});
    /// Runs the step after each swipe: with 1 for the next neighbour, which comes from the right, or with -1.
    void onSlide(Scope& owner, std::function<void(int by)> step);

    bool isEnabled() const { return enabled_; }
    void isEnabled(bool on) { enabled_ = on; }

private:
    void touched(TouchEvent& touch, DisplayObject& target);
    bool moveSelection(int by);

    struct Press {
        int finger;
        double x;
    };

    Ref<List> list_;
    std::optional<Press> press_;
    bool enabled_ = true;
};

} // namespace zizod
