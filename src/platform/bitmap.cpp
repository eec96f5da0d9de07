/*
 * Cuts and resizes pictures held in memory. Resizing runs one horizontal pass twice: each pass
 * turns the picture, so the second handles the other axis and also turns it upright again.
 */
#include "platform/bitmap.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace zizod {
namespace {

/// Resamples the rows with a tent filter and writes them as columns, so that two passes do both axes.
Bitmap resampledAndTurned(const Bitmap& source, int length) {
    Bitmap turned{source.height, length, std::vector<uint32_t>(size_t(source.height) * length)};
    // Shrinking widens the tent to cover the skipped pixels; enlarging keeps it at 1, which blends
    // neighbours.
    const double step = double(source.width) / length, reach = std::max(step, 1.0);
    for (int to = 0; to < length; ++to) {
        // From 4 pixels to 2, step and reach are 2: target 0 has its centre at 0.5 and takes
        // pixels 0 to 2 with weights 1.5, 1.5 and 0.5.
        const double centre = (to + 0.5) * step - 0.5;
        const int first = std::max(0, int(std::ceil(centre - reach)));
        const int last = std::min(source.width - 1, int(centre + reach));
        for (int row = 0; row < source.height; ++row) {
            std::array<double, 4> sums{};
            double total = 0;
            for (int from = first; from <= last; ++from) {
                const double weight = reach - std::abs(from - centre);
                const uint32_t pixel = source.pixels[size_t(row) * source.width + from];
                for (int channel = 0; channel < 4; ++channel) sums[channel] += weight * (pixel >> 8 * channel & 255);
                total += weight;
            }
            auto& pixel = turned.pixels[size_t(to) * turned.width + row];
            // Dividing by the weights actually used keeps the brightness at the borders, where
            // part of the tent is cut off.
            for (int channel = 0; channel < 4; ++channel) pixel |= uint32_t(sums[channel] / total + 0.5) << 8 * channel;
        }
    }
    return turned;
}

} // namespace

Bitmap Bitmap::cut(int x, int y, int w, int h) const {
    if (w <= 0 || h <= 0) return {};
    Bitmap part{w, h, std::vector<uint32_t>(size_t(w) * h)};
    // Cutting 5 columns from x = -2 copies source columns 0 to 2 into part columns 2 to 4.
    const int left = std::max(x, 0), right = std::min(x + w, width);
    for (int row = std::max(y, 0); left < right && row < std::min(y + h, height); ++row)
        std::copy_n(&pixels[size_t(row) * width + left], right - left, &part.pixels[size_t(row - y) * w + left - x]);
    return part;
}

Bitmap Bitmap::scaled(double factor) const {
    if (pixels.empty()) return {};
    const auto resized = [factor](int length) { return std::max(1, int(std::lround(length * factor))); };
    return resampledAndTurned(resampledAndTurned(*this, resized(width)), resized(height));
}

} // namespace zizod
