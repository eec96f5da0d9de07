#pragma once

#include "controls/flow.h"
#include "display/geometry.h"

#include <functional>
#include <vector>

namespace zizod {

/// Reckons where the items of a flow stand. Items that haven't been measured count as typical ones, and what a
/// question costs doesn't grow with their number.
class FlowGrid {
public:
    struct Plan {
        Flow flow;
        Point viewport, typical;
        int count = 0;
        bool pages = false;                 ///< No line of tiles lies across the edge of a page.
        std::function<bool(int)> wide = {}; ///< Items that take a line of their own.
    };

    FlowGrid() = default;
    explicit FlowGrid(Plan plan);

    /// Takes an item's real size. Returns by how much its line has grown.
    double measure(int item, Point size);

    Point place(int item, Point size) const;
    /// The first item that reaches beyond `offset`, counted along the flow.
    int firstAfter(double offset) const;
    /// Where an item's line begins, counted along the flow.
    double startOf(int item) const { return lineStart(lineOf(item)); }
    /// All items with the margins round them.
    Point extent() const;

private:
    struct Line {
        int first = 0;
        double length = 0;
        bool measured = false, wide = false;
    };

    /// A size or place, counted along the flow and across it.
    struct Span {
        double along = 0, across = 0;
    };

    Span turned(Point point) const { return sideways_ ? Span{point.x, point.y} : Span{point.y, point.x}; }
    Point straight(Span span) const {
        return sideways_ ? Point{span.along, span.across} : Point{span.across, span.along};
    }
    int lineOf(int item) const;
    double lineStart(int line) const;

    std::vector<Line> lines_;
    mutable std::vector<double> starts_; // Known only as far as somebody has asked.
    bool sideways_ = false, tiled_ = false;
    int total_ = 0, perLine_ = 1, linesPerPage_ = 0;
    Span gap_, lead_, trail_, cell_, room_;
    double page_ = 0, alignment_ = 0, lengths_ = 0, broadest_ = 0;
};

} // namespace zizod
