#pragma once

#include "display/gpu/surface.h"

namespace zizod {

/// The one sheet whose layers hold all pictures that are being drawn, so that they go out in one call whichever atlas
/// they come from. It is a cache: when it is full it is emptied, and whatever is drawn again is sent again.
class TexturePages {
public:
    /// As long as a picture can be.
    static constexpr int SIDE = Sheet::LARGEST_SIDE;

    bool holds(const Surface& surface) const { return surface.generation == generation_; }
    /// Finds it a place; false when there is no room left.
    bool place(Surface& surface);
    /// Drops all pictures. It grows beyond its usual size only for as long as one screen needs more.
    void empty();
    void countFrame() { ++framesSinceEmptied_; }
    const Sheet& sheet() const { return *sheet_; }

private:
    /// A row of pictures of about the same height.
    struct Shelf {
        int layer, y, height, usedWidth;
    };

    Shelf* shelfFor(int width, int height);

    std::unique_ptr<Sheet> sheet_ = std::make_unique<Sheet>(SIDE, SIDE, 1);
    std::vector<Shelf> shelves_;
    int generation_ = 1, framesSinceEmptied_ = 0;
};

/// Sends the surface's unsent pixels to its place in a sheet. Its edge is repeated round it, so that smoothing never
/// reaches a neighbour.
void sendPixels(Surface& surface, const Sheet& sheet);

} // namespace zizod
