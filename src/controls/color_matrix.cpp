/*
 * Turns colour adjustments into one matrix of five by five numbers. Each adjustment works out the
 * first three rows of a matrix of its own and hands them to concat, which multiplies them onto
 * result_ from the right. The adjustments return the object itself, so calls chain, and their
 * order matters because matrix products can't be swapped freely.
 */
#include "controls/color_matrix.h"

#include "base/text.h"
#include "display/geometry.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace zizod {

namespace {

constexpr int side = 5;

/// How much steeper each point of contrast above 0 makes the curve.
// clang-format off
constexpr double contrastGain[101] = {
    0,    0.01, 0.02, 0.04, 0.05, 0.06, 0.07, 0.08, 0.1,  0.11, 0.12, 0.14, 0.15, 0.16, 0.17, 0.18, 0.2,
    0.21, 0.22, 0.24, 0.25, 0.27, 0.28, 0.3,  0.32, 0.34, 0.36, 0.38, 0.4,  0.42, 0.44, 0.46, 0.48, 0.5,
    0.53, 0.56, 0.59, 0.62, 0.65, 0.68, 0.71, 0.74, 0.77, 0.8,  0.83, 0.86, 0.89, 0.92, 0.95, 0.98, 1,
    1.06, 1.12, 1.18, 1.24, 1.3,  1.36, 1.42, 1.48, 1.54, 1.6,  1.66, 1.72, 1.78, 1.84, 1.9,  1.96, 2,
    2.12, 2.25, 2.37, 2.5,  2.62, 2.75, 2.87, 3,    3.2,  3.4,  3.6,  3.8,  4,    4.3,  4.7,  4.9,  5,
    5.5,  6,    6.5,  6.8,  7,    7.3,  7.5,  7.8,  8,    8.4,  8.7,  9,    9.4,  9.6,  9.8,  10};
// clang-format on

double within(double value, double limit) { return std::isnan(value) ? 0 : std::clamp(value, -limit, limit); }

} // namespace

ColorMatrix::ColorMatrix(std::span<const double> values) {
    // Every sixth place (0, 6, 12, 18, 24) lies on the diagonal and defaults to 1. Values past the
    // 25th are ignored.
    for (size_t i = 0; i < result_.size(); ++i) result_[i] = i < values.size() ? values[i] : i % (side + 1) == 0;
}

ColorMatrix& ColorMatrix::adjustColor(double brightness, double contrast, double saturation, double hue) {
    // Saturation is multiplied in last and so meets the pixel first, then brightness, contrast and
    // hue.
    return adjustHue(hue).adjustContrast(contrast).adjustBrightness(brightness).adjustSaturation(saturation);
}

ColorMatrix& ColorMatrix::adjustBrightness(double value) {
    value = within(value, 100);
    return scaleAndShift(1, value, value, value);
}

ColorMatrix& ColorMatrix::adjustContrast(double value) {
    value = within(value, 100);
    // The step stops at 99 so that step + 1 stays inside the table; 100 goes all the way from
    // entry 99 to entry 100. For 50.5 the gain lies halfway between 1 and 1.06, at 1.03.
    const int step = std::clamp(static_cast<int>(value), 0, 99);
    const double gain = value < 0 ? value / 100 : std::lerp(contrastGain[step], contrastGain[step + 1], value - step);
    // With this shift a level of 63.5 stays the same at any gain. At -100 the factor is 0 and red,
    // green and blue all become 63.5.
    const double shift = -63.5 * gain;
    return scaleAndShift(1 + gain, shift, shift, shift);
}

ColorMatrix& ColorMatrix::adjustSaturation(double value) {
    value = within(value, 100);
    // s runs from 0 at -100 to 4 at 100. The weights below add up to 1, so each row does too, and
    // greys keep their level.
    const double s = 1 + (value > 0 ? 3 * value : value) / 100;
    const double r = 0.3086 * (1 - s), g = 0.6094 * (1 - s), b = 0.082 * (1 - s);
    return concat({{r + s, g, b, 0, 0, r, g + s, b, 0, 0, r, g, b + s, 0, 0}});
}

ColorMatrix& ColorMatrix::adjustHue(double degrees) {
    const double angle = radians(within(degrees, 180));
    if (angle == 0) return *this;
    const double c = std::cos(angle), n = std::sin(angle), r = 0.213, g = 0.715, b = 0.072;
    // clang-format off
    return concat({{r + c * (1 - r) - n * r, g - c * g - n * g,          b - c * b + n * (1 - b), 0, 0,
                    r - c * r + 0.143 * n,   g + c * (1 - g) + 0.14 * n, b - c * b - 0.283 * n,   0, 0,
                    r - c * r - n * (1 - r), g - c * g + n * g,          b + c * (1 - b) + n * b, 0, 0}});
    // clang-format on
}

ColorMatrix& ColorMatrix::tint(uint32_t color, double percent) {
    const double share = percent / 100;
    return scaleAndShift(1 - share, (color >> 16 & 255) * share, (color >> 8 & 255) * share, (color & 255) * share);
}

ColorMatrix& ColorMatrix::scaleAndShift(double factor, double red, double green, double blue) {
    return concat({{factor, 0, 0, 0, red, 0, factor, 0, 0, green, 0, 0, factor, 0, blue}});
}

ColorMatrix& ColorMatrix::concat(std::span<const double> values) {
    // Emptying result_ gives the sums below their zeros to start from. The constructor fills short
    // input up with the identity.
    const auto left = std::exchange(result_, {}), right = ColorMatrix(values).result_;
    for (int row = 0; row < side; ++row)
        for (int column = 0; column < side; ++column)
            for (int k = 0; k < side; ++k)
                result_[row * side + column] += left[row * side + k] * right[k * side + column];
    return *this;
}

std::string ColorMatrix::toString() const {
    std::vector<std::string> values;
    for (const double value : result_) values.push_back(numberText(value));
    return "ColorMatrix [ " + join(values, " , ") + " ]";
}

std::array<double, 20> ColorMatrix::to20Array() const {
    std::array<double, 20> rows{};
    // The fifth row is left out.
    std::copy_n(result_.begin(), rows.size(), rows.begin());
    return rows;
}

} // namespace zizod
