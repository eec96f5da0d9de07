#include "display/gpu/texture_pages.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace zizod {
namespace {

// Each picture has a border of one pixel, which may lie outside the page: there the card repeats the edge by itself.
constexpr int ROOM = TexturePages::SIDE + 2;
// So that unpacking needs little room.
constexpr int ROWS_AT_ONCE = 128;
constexpr int FIRST_LAYERS = 2, USUAL_LAYERS = 3, MOST_LAYERS = 8, FRAMES_OF_A_SCREEN = 3;
// By then the city is shown.
constexpr int FIRST_GENERATIONS = 2;

/// A run of pixels along one axis: where it is read, how long it is, and how far beside that it is written.
struct Run {
    int start, length, shift;
};

std::vector<Run> runsOf(int start, int length, int size, int place, int sheetSize) {
    std::vector<Run> runs = {{start, length, 0}};
    if (start == 0 && place > 0) runs.push_back({0, 1, -1});
    if (start + length == size && place + size < sheetSize) runs.push_back({size - 1, 1, 1});
    return runs;
}

} // namespace

bool TexturePages::place(Surface& surface) {
    Shelf* shelf = shelfFor(surface.width + 2, surface.height + 2);
    if (!shelf) return false;
    surface.generation = generation_;
    surface.x = std::exchange(shelf->usedWidth, shelf->usedWidth + surface.width + 2);
    surface.y = shelf->y;
    surface.layer = shelf->layer;
    surface.unsent = surface.area();
    return true;
}

TexturePages::Shelf* TexturePages::shelfFor(int width, int height) {
    Shelf* lowest = nullptr;
    std::vector<int> usedHeight(sheet_->layers);
    for (Shelf& shelf : shelves_) {
        usedHeight[shelf.layer] = shelf.y + shelf.height;
        const bool fits = shelf.height >= height && shelf.usedWidth + width <= ROOM;
        if (fits && (!lowest || shelf.height < lowest->height)) lowest = &shelf;
    }
    if (lowest && lowest->height <= 2 * height) return lowest;
    for (int layer = 0; layer < sheet_->layers; ++layer)
        if (usedHeight[layer] + height <= ROOM)
            return &shelves_.emplace_back(Shelf{layer, usedHeight[layer], height, 0});
    return lowest;
}

void TexturePages::empty() {
    // A software driver clears each new sheet, which would keep the player waiting at the start.
    const int usual = generation_ <= FIRST_GENERATIONS ? FIRST_LAYERS : USUAL_LAYERS;
    const bool crowded = std::exchange(framesSinceEmptied_, 0) < FRAMES_OF_A_SCREEN;
    const int layers = crowded ? std::clamp(sheet_->layers + 1, usual, MOST_LAYERS) : usual;
    if (layers != sheet_->layers) sheet_ = std::make_unique<Sheet>(SIDE, SIDE, layers);
    shelves_.clear();
    ++generation_;
}

void sendPixels(Surface& surface, const Sheet& sheet) {
    const Rect area = *std::exchange(surface.unsent, std::nullopt);
    glBindTexture(GL_TEXTURE_2D_ARRAY, sheet.name);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, surface.width);
    std::vector<uint32_t> unpacked;
    const auto send = [&](const Run& down) {
        const uint32_t* rows =
            surface.pixels.read(size_t(down.start) * surface.width, size_t(down.length) * surface.width, unpacked);
        for (const Run& across : runsOf(int(area.x), int(area.width), surface.width, surface.x, sheet.width))
            glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, surface.x + across.start + across.shift,
                            surface.y + down.start + down.shift, surface.layer, across.length, down.length, 1, GL_RGBA,
                            GL_UNSIGNED_BYTE, rows + across.start);
    };
    for (const Run& down : runsOf(int(area.y), int(area.height), surface.height, surface.y, sheet.height))
        for (int row = 0; row < down.length; row += ROWS_AT_ONCE)
            send({down.start + row, std::min(ROWS_AT_ONCE, down.length - row), down.shift});
}

} // namespace zizod
