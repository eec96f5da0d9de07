#pragma once

namespace zizod {

/// The motion of a scroll box along one axis: dragging, gliding, and springing back from beyond its ends.
struct ScrollAxis {
    double position = 0, end = 0, velocity = 0;
    bool on = true, elastic = true;

    bool scrolls() const { return on && end > 0; }
    bool moving() const { return velocity != 0 || beyond() != 0; }
    /// How far the position lies before the start (negative) or past the end.
    double beyond() const;
    double kept(double wanted) const;

    /// A position that the new end leaves behind comes along, and is no further beyond it than it was before.
    void endAt(double next);
    void drag(double distance);
    void glide(double seconds);
};

} // namespace zizod
