/*
 * Keeps a number between two ends and clamps it again whenever an end moves.
 */
#include "controls/value_control.h"

#include <cmath>

namespace zizod {

void ValueControl::minimum(double end) {
    least_ = end;
    value(current_);
}

void ValueControl::maximum(double end) {
    most_ = end;
    value(current_);
}

void ValueControl::value(double next) {
    // NaN becomes the minimum. When the ends cross, the minimum wins: with 5 and 3, a 4 becomes 5.
    next = std::isnan(next) ? least_ : std::max(least_, std::min(next, most_));
    invalidate();
    if (std::exchange(current_, next) != next) dispatchEventWith("change");
}

void ValueControl::vertical(bool on) {
    upright_ = on;
    invalidate();
}

double ValueControl::ratio() const { return most_ > least_ ? (current_ - least_) / (most_ - least_) : 0; }

} // namespace zizod
