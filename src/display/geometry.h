#pragma once

namespace zizod {

/// A place, or a distance along both axes. The y axis points down.
struct Point {
    double x = 0, y = 0;

    bool operator==(const Point&) const = default;
};

/// An upright rectangle.
struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    bool empty() const { return !(width > 0 && height > 0); }
    /// The left and top edges belong to it, the right and bottom ones don't.
    bool contains(Point point) const { return point.x >= x && point.y >= y && point.x < right() && point.y < bottom(); }
    bool holds(const Rect& other) const {
        return other.x >= x && other.y >= y && other.right() <= right() && other.bottom() <= bottom();
    }
    bool meets(const Rect& other) const {
        return other.x < right() && other.y < bottom() && other.right() > x && other.bottom() > y;
    }
    /// The smallest rectangle round both.
    Rect united(const Rect& other) const;
    /// What both cover; without a size when they don't meet.
    Rect intersected(const Rect& other) const;
    Rect grown(double byX, double byY) const { return {x - byX, y - byY, width + 2 * byX, height + 2 * byY}; }

    bool operator==(const Rect&) const = default;
};

/// Takes the point (u, v) to (a u + c v + x, b u + d v + y).
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    static Matrix moving(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static Matrix scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
    /// Scales, then turns by `rotation` radians, then moves to `place`.
    static Matrix placing(Point place, double rotation, double scaleX = 1, double scaleY = 1);

    Point apply(Point point) const { return {a * point.x + c * point.y + x, b * point.x + d * point.y + y}; }
    /// The upright rectangle round the moved corners.
    Rect apply(const Rect& rect) const;
    /// This matrix first, `outer` after it.
    Matrix then(const Matrix& outer) const {
        return {outer.a * a + outer.c * b, outer.b * a + outer.d * b,           outer.a * c + outer.c * d,
                outer.b * c + outer.d * d, outer.a * x + outer.c * y + outer.x, outer.b * x + outer.d * y + outer.y};
    }
    /// False when it flattens the plane, as a scale of 0 does.
    bool invertible() const { return a * d != b * c; }
    /// The way back. That of a matrix that can't be inverted takes everything to the origin.
    Matrix inverted() const;

    bool operator==(const Matrix&) const = default;
};

double radians(double degrees);

} // namespace zizod
