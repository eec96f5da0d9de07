#include "controls/value_control.h"

#include <cmath>

namespace zizod {

void ValueControl::minimum(double end) {
    least = end;
    value(current);
}

void ValueControl::maximum(double end) {
    most = end;
    value(current);
}

void ValueControl::value(double next) {
    next = std::isnan(next) ? least : std::max(least, std::min(next, most));
    invalidate();
    if (std::exchange(current, next) != next) dispatchEventWith("change");
}

void ValueControl::vertical(bool on) {
    upright = on;
    invalidate();
}

double ValueControl::ratio() const { return most > least ? (current - least) / (most - least) : 0; }

}
