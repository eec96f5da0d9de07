#pragma once

#include "display/container.h"

namespace zizod {

/// The map's way on: its right arrow, and what stands in for that when a new area has opened: a flash, and then an
/// arrow that beckons until the last page is reached. It takes no touches; the arrow below it still answers.
class NextAreaSign : public Container {
public:
    explicit NextAreaSign(Ref<DisplayObject> arrow);

    void followArrow();
    /// Whether a page lies further on.
    void leadsOn(bool on);
    /// A new area has opened there.
    void announce();

private:
    Ref<DisplayObject> arrow_;
};

} // namespace zizod
