#pragma once

#include "display/bitmap_font.h"
#include "display/text/markup.h"
#include "display/text/typeface.h"

namespace zizod {

/// A text as glyphs with their widths and the places where a line may break. It is shaped once, in shares of the font's
/// size, and can then be broken into lines at any size.
class Paragraph {
public:
    /// From `typeface`, or else a letter of the bitmap font.
    struct Glyph {
        size_t character;
        double advance;
        Point offset = {};
        Typeface* typeface = nullptr;
        uint32_t index = 0;
        const BitmapFont::Letter* letter = nullptr;
    };
    /// The characters from `first` up to `end`. Blanks at its end don't count for its width.
    struct Line {
        size_t first, end;
        double width;
    };

    /// Of a longer text only the beginning is shown: nobody bounds what a server sends.
    static constexpr size_t MOST_CHARACTERS = 20000;

    Paragraph() = default;
    Paragraph(StyledText text, Ref<BitmapFont> bitmapFont, bool bold);

    const StyledText& text() const { return text_; }
    const std::vector<Glyph>& glyphs() const { return glyphs_; }
    /// How far the pen moves over a character.
    double advance(size_t character, double size, double spacing) const;
    /// At least one line. A word that is wider than `room` is broken anywhere.
    std::vector<Line> lines(double room, double size, double spacing) const;

private:
    Typeface* typefaceFor(char32_t character, size_t at, Typeface& usual, Typeface* before) const;
    void addLetters(size_t first, size_t end);

    StyledText text_;
    Ref<BitmapFont> bitmapFont_;
    std::vector<Glyph> glyphs_;
    std::vector<double> advances_;
    std::vector<char> breaks_;
};

} // namespace zizod
