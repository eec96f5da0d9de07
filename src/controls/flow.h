#pragma once

#include "display/text_format.h"

namespace zizod {

/// How the children of a scroll box or the rows of a list follow each other.
struct Flow {
    /// `tiles` are filled row by row and scroll down; `tilesAcross` are filled downwards and scroll sideways.
    enum Kind { free, row, column, tiles, tilesAcross } kind = column;
    int lines = 0;             ///< Tiles side by side; 0 for as many as fit.
    double gapX = 0, gapY = 0; ///< May be negative.
    double left = 0, top = 0, right = 0, bottom = 0;
    Side across{}; ///< Where they stand across the direction of the flow.

    bool sideways() const { return kind == row || kind == tilesAcross; }
    bool tiled() const { return kind == tiles || kind == tilesAcross; }
};

} // namespace zizod
