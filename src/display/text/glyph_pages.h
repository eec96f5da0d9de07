#pragma once

#include "display/texture.h"

#include <compare>
#include <map>

namespace zizod {

/// A glyph as it is drawn, in pixels from the pen on the baseline. A blank has no texture.
struct GlyphPicture {
    Ref<Texture> texture;
    Rect place;
};

/// The shared textures in which glyphs lie, so that text batches with pictures. When they are full, all begins anew;
/// text that is on display keeps its pages.
class GlyphPages {
public:
    struct Key {
        const void* typeface;
        uint32_t glyph;
        int size, rimQuarters;
        auto operator<=>(const Key&) const = default;
    };

    static GlyphPages& get();

    /// What these return is good until the next `add`.
    const GlyphPicture* find(const Key& key) const;
    const GlyphPicture& add(const Key& key, const Bitmap& pixels, Point corner);
    /// Since the program's start.
    int pagesBegun() const { return pages_; }

private:
    void makeRoom(int width, int height);

    std::map<Key, GlyphPicture> pictures_;
    Ref<Texture> page_;
    int pages_ = 0, x_ = 0, y_ = 0, rowHeight_ = 0;
};

} // namespace zizod
