/*
 * Works out rectangles and matrices from plain numbers, without any state.
 */
#include "display/geometry.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace zizod {

// A rectangle without a size still counts as a place: an empty one at the origin and one of 5 by 5
// at (10, 10) give 15 by 15 at the origin.
Rect Rect::united(const Rect& other) const {
    const double left = std::min(x, other.x), top = std::min(y, other.y);
    return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
}

Rect Rect::intersected(const Rect& other) const {
    const double left = std::max(x, other.x), top = std::max(y, other.y);
    return {left, top, std::max(0.0, std::min(right(), other.right()) - left),
            std::max(0.0, std::min(bottom(), other.bottom()) - top)};
}

Matrix Matrix::placing(Point place, double rotation, double scaleX, double scaleY) {
    const double cos = std::cos(rotation), sin = std::sin(rotation);
    return {scaleX * cos, scaleX * sin, -scaleY * sin, scaleY * cos, place.x, place.y};
}

// Moves one corner and the two edges that leave it; edges that run left or up shift the result. A
// quarter turn takes 10 by 20 at the origin to 20 by 10 at (-20, 0).
Rect Matrix::apply(const Rect& rect) const {
    const Point corner = apply(Point{rect.x, rect.y});
    const Point across = {a * rect.width, b * rect.width}, down = {c * rect.height, d * rect.height};
    return {corner.x + std::min(across.x, 0.0) + std::min(down.x, 0.0),
            corner.y + std::min(across.y, 0.0) + std::min(down.y, 0.0), std::abs(across.x) + std::abs(down.x),
            std::abs(across.y) + std::abs(down.y)};
}

Matrix Matrix::inverted() const {
    // Keeps the division by `area` below from meeting a zero.
    if (!invertible()) return {0, 0, 0, 0, 0, 0};
    const double area = a * d - b * c;
    return {d / area, -b / area, -c / area, a / area, (c * y - d * x) / area, (b * x - a * y) / area};
}

double radians(double degrees) { return degrees * std::numbers::pi / 180; }

} // namespace zizod
