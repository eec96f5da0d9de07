/*
 * Packs glyph bitmaps in rows into square textures and remembers under each key which part holds
 * the glyph. `add` first has `makeRoom` settle page, row and column, then copies the pixels there.
 */
#include "display/text/glyph_pages.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr int SIDE = 1024;
constexpr int MOST_PAGES = 4;

} // namespace

GlyphPages& GlyphPages::get() {
    static GlyphPages pages;
    return pages;
}

const GlyphPicture* GlyphPages::find(const Key& key) const {
    const auto found = pictures_.find(key);
    return found != pictures_.end() ? &found->second : nullptr;
}

const GlyphPicture& GlyphPages::add(const Key& key, const Bitmap& pixels, Point corner) {
    // A blank is stored too, without a texture, so that `find` knows it next time.
    if (pixels.pixels.empty()) return pictures_[key];

    // The quad takes in a clear pixel all round, so that scaled glyphs fade out at their edges.
    const int width = pixels.width + 2, height = pixels.height + 2;
    makeRoom(width, height);
    page_->update(pixels, x_ + 1, y_ + 1);
    const Rect cut{double(x_), double(y_), double(width), double(height)};
    x_ += width;
    rowHeight_ = std::max(rowHeight_, height);
    return pictures_[key] = {page_->part(cut), {corner.x - 1, corner.y - 1, cut.width, cut.height}};
}

void GlyphPages::makeRoom(int width, int height) {
    // A glyph 30 wide at x = 1000 would end at 1030, so it opens a new row below the tallest glyph
    // of this one.
    if (x_ + width > SIDE) {
        x_ = 0;
        y_ += std::exchange(rowHeight_, 0);
    }
    if (page_ && y_ + height <= SIDE) return;
    // The map is emptied at the pages numbered 0, 4, 8 and so on. `add` must therefore store its
    // glyph after this call.
    if (pages_++ % MOST_PAGES == 0) pictures_.clear();
    page_ = Texture::from({SIDE, SIDE, std::vector<uint32_t>(SIDE * SIDE)});
    x_ = y_ = rowHeight_ = 0;
}

} // namespace zizod
