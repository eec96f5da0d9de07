#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>

namespace zizod {

/// A colour transform for `Filter::colours`, built step by step. The step given last acts on a pixel first. Values out
/// of range count as the limit; 0 and NaN change nothing.
class ColorMatrix {
public:
    /// Five rows of five: red, green, blue, alpha and an offset of 0 to 255. Missing values are the identity's.
    explicit ColorMatrix(std::span<const double> values = {});

    ColorMatrix& adjustColor(double brightness, double contrast, double saturation, double hue);
    ColorMatrix& adjustBrightness(double value); ///< -100 to 100
    ColorMatrix& adjustContrast(double value);   ///< -100 to 100
    ColorMatrix& adjustSaturation(double value); ///< -100 to 100
    ColorMatrix& adjustHue(double degrees);      ///< -180 to 180
    ColorMatrix& tint(uint32_t color, double percent);
    ColorMatrix& concat(std::span<const double> values);
    void reset() { *this = ColorMatrix(); }

    ColorMatrix clone() const { return *this; }
    /// "ColorMatrix [ ", the 25 values with " , " between them, and " ]".
    std::string toString() const;
    std::array<double, 20> to20Array() const;

private:
    ColorMatrix& scaleAndShift(double factor, double red, double green, double blue);

    std::array<double, 25> result_{};
};

} // namespace zizod
