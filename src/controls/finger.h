#pragma once

#include "display/touch.h"

namespace zizod {

/// Follows the one finger that presses a button.
class Finger {
public:
    enum State { up, hover, down };

    /// Takes a touch on `button` into account. True when it completes a tap.
    bool follow(TouchEvent& touch, DisplayObject& button);
    void drop();

    State state() const { return current; }
    bool pressing() const { return id.has_value(); }

private:
    std::optional<int> id;
    State current = up;
};

/// Whether a touch still belongs to `object`: it wasn't cancelled, claimed by another, or used to scroll a list.
bool belongsTo(const TouchEvent& touch, DisplayObject& object);

} // namespace zizod
