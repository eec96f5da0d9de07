#pragma once

#include "display/text/glyph_pages.h"

#include <memory>
#include <string>
#include <vector>

namespace zizod {

/// One installed font. When it is missing or broken, that is reported once and it has no glyphs.
class Typeface {
public:
    enum class Kind { regular, bold, emoji };

    /// Measures are shares of the font's size.
    struct Shaped {
        uint32_t glyph;
        size_t character; ///< The first one that it stands for.
        double advance;
        Point offset;
    };

    static Typeface& get(Kind kind);
    Typeface(const char* family, bool bold);
    ~Typeface();

    bool has(char32_t character) const;
    /// Its glyphs bring their own colours.
    bool isColoured() const;
    std::vector<Shaped> shape(std::u32string_view run) const;
    /// The glyph at a size in pixels; with `rim`, grown by that many pixels all round.
    const GlyphPicture& picture(uint32_t glyph, int size, double rim = 0);

private:
    struct Handles;
    std::unique_ptr<Handles> handles_;
};

} // namespace zizod
