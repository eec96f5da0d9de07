/*
 * Draws the object's own bounds as one untextured quad, pairing stored alphas with corners by
 * index, so both must keep the order that the header names.
 */
#include "display/quad.h"

#include "display/painter.h"

namespace zizod {

void Quad::colour(uint32_t value) {
    if (colour_ == value || disposed()) return;
    colour_ = value;
    changed();
}

void Quad::cornerAlpha(std::array<double, 4> alphas) {
    cornerAlpha_ = alphas;
    changed();
}

void Quad::render(Painter& painter) {
    Corners corners = cornersOf(ownBounds());
    for (size_t i = 0; i < corners.size(); ++i) corners[i].alpha = cornerAlpha_[i];
    painter.quad(nullptr, corners, colour_);
}

} // namespace zizod
