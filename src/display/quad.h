#pragma once

#include "display/sized_object.h"

namespace zizod {

/// A rectangle of one colour.
class Quad : public SizedObject {
public:
    Quad(double width, double height, uint32_t colour = 0) : SizedObject(width, height), colour_(colour) {}

    uint32_t colour() const { return colour_; }
    void colour(uint32_t value);
    /// Lets it fade between its corners: top left, top right, bottom left, bottom right.
    void cornerAlpha(std::array<double, 4> alphas);

    void render(Painter& painter) override;

private:
    uint32_t colour_;
    std::array<double, 4> cornerAlpha_ = {1, 1, 1, 1};
};

} // namespace zizod
