#pragma once

#include "display/geometry.h"
#include "display/gpu/pixels.h"
#include "display/gpu/sheet.h"

#include <optional>

namespace zizod {

/// The pixels behind a texture and its parts, and where they lie on the graphics card.
struct Surface {
    int width = 0, height = 0;
    /// Kept, so that the card's copy can be dropped at any time. A render texture has none.
    Pixels pixels;
    /// What has changed since the card got it.
    std::optional<Rect> unsent;

    /// What a render texture is drawn into.
    std::unique_ptr<Sheet> own;
    /// Its place in the shared pages, good for as long as they are of this generation.
    int generation = 0, x = 0, y = 0, layer = 0;

    Rect area() const { return {0, 0, 1.0 * width, 1.0 * height}; }
};

} // namespace zizod
