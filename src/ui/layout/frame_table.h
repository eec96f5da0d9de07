#pragma once

#include <array>
#include <optional>
#include <vector>

namespace zizod {

class Node;

/// Where a tweened object is on one frame: x, y, scaleX, scaleY, skewX, skewY, alpha.
using FrameRow = std::array<double, 7>;

constexpr FrameRow FRAME_AT_REST{0, 0, 1, 1, 0, 0, 1};

/// A row for each frame; the object is hidden on a frame that has none.
using FrameTable = std::vector<std::optional<FrameRow>>;

/// The clip of each frame as x, y, width, height; a frame that has none isn't clipped.
using RectTable = std::vector<std::optional<std::array<double, 4>>>;

/// The frames of a "frametween" node from its key frames, with positions multiplied by `factor`.
FrameTable frameTableOf(const Node& tween, double factor);

/// The clips of a "rectmasktween" node from its key rectangles, multiplied by `factor`.
RectTable rectTableOf(const Node& tween, double factor);

constexpr int MOST_FRAMES = 60 * 60 * 10;

/// The number of frames of a table, refused when it is so large that only a damaged layout can ask for it.
int checkedFrameCount(int frames);

} // namespace zizod
