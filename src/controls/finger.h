#pragma once

#include "display/touch.h"

#include <optional>

namespace zizod {

/// Follows the one finger that presses a button.
class Finger {
public:
    enum State { up, hover, down };

    /// Takes a touch on `button` into account. True when it completes a tap.
    bool follow(TouchEvent& touch, DisplayObject& button);
    void drop();

    State state() const { return current_; }
    bool pressing() const { return id_.has_value(); }

private:
    std::optional<int> id_;
    State current_ = up;
};

/// Whether a touch still belongs to `object`: it wasn't cancelled, claimed by another, or used to scroll a list.
bool belongsTo(const TouchEvent& touch, DisplayObject& object);

} // namespace zizod
