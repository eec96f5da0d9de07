#pragma once

#include "controls/control.h"

namespace zizod {

/// A control for a number between two ends, 0 and 1 at first. Posts "change" whenever the value differs.
class ValueControl : public Control {
public:
    double minimum() const { return least_; }
    void minimum(double end);
    double maximum() const { return most_; }
    void maximum(double end);
    double value() const { return current_; }
    void value(double next);
    bool vertical() const { return upright_; }
    void vertical(bool on);

    /// How far the value is from the minimum, 0 to 1; 0 when the ends are equal.
    double ratio() const;

private:
    double least_ = 0, most_ = 1, current_ = 0;
    bool upright_ = false;
};

} // namespace zizod
