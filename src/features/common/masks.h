#pragma once

#include "display/container.h"

namespace zizod {

/// Flat rectangles that dim parts of the screen and leave chosen places open. A touch on a covered place has the mask
/// as its target, also at alpha 0; one on an open place reaches what lies below. Places are those of the parent.
class Mask : public Container {
public:
    /// Moves the corners of all that it covers, for a screen whose parts have moved.
    void reshape(const std::function<Point(Point)>& moved);

protected:
    Mask(uint32_t colour, double alpha);

    /// Covers more: a rectangle, but for a hole that is first grown by `padding`.
    void coverAround(Rect area, std::optional<Rect> hole, double padding);

private:
    void cover(Rect area);

    uint32_t colour_;
    double coverAlpha_;
};

/// One rectangle with one hole.
class GridMask : public Mask {
public:
    explicit GridMask(uint32_t colour = 0xFFFFFF, double alpha = 0) : Mask(colour, alpha) {}

    /// Shown again in the same parent, it keeps its depth.
    void show(Ref<Container> parent, Rect area, std::optional<Rect> hole = {}, double padding = 0);
};

/// Several rectangles, each with a hole of its own.
class GridsMask : public Mask {
public:
    explicit GridsMask(uint32_t colour = 0xFFFFFF, double alpha = 0) : Mask(colour, alpha) {}

    /// It comes to the top. Rectangles beyond the last hole are covered whole.
    void show(Ref<Container> parent, const std::vector<Rect>& areas, const std::vector<std::optional<Rect>>& holes = {},
              double padding = 0);
};

/// A mask whose rectangles are strips of equal cells.
class CellMask : public Mask {
public:
    /// `H` sets the cells side by side, `V` stacks them.
    enum Direction { H, V };

protected:
    CellMask(int cells, uint32_t colour, double alpha, Direction direction)
        : Mask(colour, alpha), cells_(cells), direction_(direction) {}

    void coverStrip(Rect strip, const std::vector<int>& open);

private:
    int cells_;
    Direction direction_;
};

/// One strip, of which the listed cells stay open.
class UnitGridMask : public CellMask {
public:
    explicit UnitGridMask(int cells, uint32_t colour = 0xFFFFFF, double alpha = 0, Direction direction = H)
        : CellMask(cells, colour, alpha, direction) {}

    /// Shown again in the same parent, it keeps its depth.
    void show(Ref<Container> parent, Rect strip, const std::vector<int>& open = {});
};

/// Several strips, each with open cells of its own.
class UnitGridsMask : public CellMask {
public:
    UnitGridsMask(int strips, int cells, uint32_t colour = 0xFFFFFF, double alpha = 0, Direction direction = H)
        : CellMask(cells, colour, alpha, direction), strips_(strips) {}

    /// It comes to the top. Strips beyond the last list are covered whole.
    void show(Ref<Container> parent, const std::vector<Rect>& strips, const std::vector<std::vector<int>>& open = {});

private:
    int strips_;
};

} // namespace zizod
