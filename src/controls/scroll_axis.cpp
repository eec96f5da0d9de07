/*
 * Moves a position between 0 and `end`. `drag` follows the finger, and `glide` then runs the
 * velocity down or springs the position back, until it rests within the ends.
 */
#include "controls/scroll_axis.h"

#include <algorithm>
#include <cmath>

namespace zizod {

namespace {

constexpr double glideTime = 0.4; // A glide goes as far as its first speed would in so many seconds.
constexpr double stiffness = 18;  // Of the spring beyond the ends, which comes back without swinging.
constexpr double resistance = 0.4, restingSpeed = 25, longestStep = 1.0 / 120;

} // namespace

double ScrollAxis::beyond() const { return position - kept(position); }

double ScrollAxis::kept(double wanted) const { return std::clamp(wanted, 0.0, end); }

void ScrollAxis::endAt(double next) {
    next = std::max(0.0, next);
    // `beyond` still measures from the old end here. With the end going from 500 to 300, a
    // position of 520 becomes 320.
    if (next < end) position = std::min(position, next + std::max(0.0, beyond()));
    end = next;
}

void ScrollAxis::drag(double distance) {
    if (!scrolls()) return;
    // Undoes the resistance to find where the finger is, then applies it anew, so many small drags
    // add up to one long one. At 108 past an end of 100, a drag of 10 gives 100 + 20 + 10 = 130,
    // shown as 112.
    const double free = kept(position) + beyond() / resistance + distance;
    position = kept(free) + (elastic ? (free - kept(free)) * resistance : 0);
}

void ScrollAxis::glide(double seconds) {
    // Long frames are cut into short steps, so that passing an end is noticed soon and the spring
    // takes over.
    for (; seconds > 0 && moving(); seconds -= longestStep) {
        const double time = std::min(seconds, longestStep);
        if (const double over = beyond(); over != 0) {
            // The exact solution of a critically damped spring, so the result does not depend on
            // the step's length.
            const double push = velocity + stiffness * over, decay = std::exp(-stiffness * time);
            position += (over + push * time) * decay - over;
            velocity = (velocity - stiffness * push * time) * decay;
        } else {
            const double decay = std::exp(-time / glideTime);
            position += velocity * glideTime * (1 - decay);
            velocity *= decay;
        }
        const bool resting = std::abs(velocity) < restingSpeed && std::abs(beyond()) < 0.5;
        if (resting || (!elastic && beyond() != 0)) {
            position = kept(position);
            velocity = 0;
        }
    }
}

} // namespace zizod
