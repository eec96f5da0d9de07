/*
 * Splits a text into runs for one typeface or for the bitmap font, shapes them once, and sums the
 * advances for each character. `lines` then scales these sums and follows the break marks, so
 * another size needs no new shaping. Glyphs, advances, breaks and gaps all refer to the same
 * character indexes, so after the cut no step may insert or remove a character.
 */
#include "display/text/paragraph.h"

#include <hb.h>
#include <linebreak.h>

namespace zizod {
namespace {

// Shaping takes quadratic time for a run of marks.
constexpr size_t MOST_MARKS_IN_A_RUN = 30;
// It lies below the blank, so `typefaceFor` finds no typeface for it. Putting it in place of a
// mark, rather than erasing the mark, keeps the indexes.
constexpr char32_t NOTHING = 0;

bool joinsWhatStandsBefore(char32_t character) { return character == 0x200D || character == 0xFE0F; }

/// An accent, or a character that only tells how its neighbours are set.
bool isMark(char32_t character) {
    switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), character)) {
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT: return true;
    default: return false;
    }
}

/// The characters with nothing in the place of surplus marks.
std::u32string drawnOnesOf(std::u32string characters) {
    size_t marks = 0;
    for (char32_t& character : characters) {
        // Of 40 marks in a row the first 30 stay and the other 10 are replaced. Any other
        // character starts the count again.
        marks = isMark(character) ? marks + 1 : 0;
        if (marks > MOST_MARKS_IN_A_RUN) character = NOTHING;
    }
    return characters;
}

bool isDigit(char32_t character) { return character >= U'0' && character <= U'9'; }

/// A number that ends a phrase belongs to the word before it, as in "清0，".
void keepLastNumbers(const std::u32string& characters, std::vector<char>& breaks) {
    constexpr std::u32string_view ends = U"，。！？；：、)）\n";
    // A mark in `breaks` is about the place after its character. In "清0，" the digit stands before
    // an end, the inner loop steps back to index 0, and `breaks[0]` forbids parting the two.
    for (size_t at = characters.size(); at-- > 1;) {
        const bool last = at + 1 == characters.size() || ends.find(characters[at + 1]) != ends.npos;
        if (!last || !isDigit(characters[at])) continue;
        while (at > 0 && isDigit(characters[at])) --at;
        const bool han = characters[at] >= 0x4E00 && characters[at] <= 0x9FFF;
        if (han) breaks[at] = LINEBREAK_NOBREAK;
    }
}

/// Where a line may end. libunibreak aborts at half a flag and at U+FFFF, so it gets a letter in their place.
std::vector<char> breaksIn(std::u32string characters) {
    for (char32_t& character : characters)
        if ((character >= 0x1F1E6 && character <= 0x1F1FF) || character == 0xFFFF) character = U'A';
    std::vector<char> breaks(characters.size());
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(characters.data()), characters.size(), "zh", breaks.data());
    keepLastNumbers(characters, breaks);
    return breaks;
}

} // namespace

Paragraph::Paragraph(StyledText text, Ref<BitmapFont> bitmapFont, bool bold)
    : text_(std::move(text)), bitmapFont_(std::move(bitmapFont)) {
    text_.cut(MOST_CHARACTERS);
    // `lines` still gives one empty line then, as its loop has nothing to walk over.
    if (text_.characters.empty()) return;
    const std::u32string drawn = drawnOnesOf(text_.characters);

    Typeface& usual = Typeface::get(bold ? Typeface::Kind::bold : Typeface::Kind::regular);
    for (size_t first = 0, end = 0; first < drawn.size(); first = end) {
        Typeface* typeface = typefaceFor(drawn[first], first, usual, &usual);
        // The run grows as long as the next character gets the same typeface. Passing that
        // typeface along lets a joining character stay in the run, so that its sequence is shaped
        // in one piece.
        for (end = first + 1; end < drawn.size() && typefaceFor(drawn[end], end, usual, typeface) == typeface;) ++end;
        if (!typeface) {
            addLetters(first, end);
            continue;
        }
        // `shape` counts characters from the start of the run, hence the added `first`.
        for (const auto& shaped : typeface->shape({&drawn[first], end - first}))
            glyphs_.push_back({first + shaped.character, shaped.advance, shaped.offset, typeface, shaped.glyph});
    }

    advances_.resize(drawn.size());
    // Several glyphs may belong to one character, so their advances add up. A character without a
    // glyph keeps 0.
    for (const Glyph& glyph : glyphs_) advances_[glyph.character] += glyph.advance;
    breaks_ = breaksIn(drawn);
}

/// None for what the bitmap font draws, and for control characters and gaps, which nobody draws.
Typeface* Paragraph::typefaceFor(char32_t character, size_t at, Typeface& usual, Typeface* before) const {
    if (joinsWhatStandsBefore(character)) return before;
    if (character < U' ' || text_.gaps.contains(at) || (bitmapFont_ && bitmapFont_->letter(character))) return nullptr;
    // The usual typeface goes before the emoji one, and is also the last resort when neither has
    // the character.
    if (usual.has(character)) return &usual;
    Typeface& emoji = Typeface::get(Typeface::Kind::emoji);
    return emoji.has(character) ? &emoji : &usual;
}

void Paragraph::addLetters(size_t first, size_t end) {
    if (!bitmapFont_) return;
    const std::u32string& characters = text_.characters;
    for (size_t at = first; at < end; ++at) {
        const BitmapFont::Letter* letter = bitmapFont_->letter(characters[at]);
        if (!letter) continue;
        const double kerning = at + 1 < end ? bitmapFont_->kerning(characters[at], characters[at + 1]) : 0;
        glyphs_.push_back({.character = at, .advance = letter->advance + kerning, .letter = letter});
    }
}

double Paragraph::advance(size_t character, double size, double spacing) const {
    // Gaps have no glyph and so no advance of their own; they must be looked up first.
    if (const auto gap = text_.gaps.find(character); gap != text_.gaps.end()) return gap->second.x + spacing;
    // What has no width gets no letter spacing either, or an accent would push the next letter
    // away. An advance of 0.5 at size 20 with spacing 2 gives 12.
    return advances_[character] > 0 ? advances_[character] * size + spacing : 0;
}

// Fills each line as far as it goes and falls back to the last allowed break. With steps of 10 and
// a room of 45, "ab cd" reaches 50 at "d"; the line ends after the blank with width 20, and "c" is
// measured again on the next line.
std::vector<Paragraph::Line> Paragraph::lines(double room, double size, double spacing) const {
    const std::u32string& characters = text_.characters;
    std::vector<Line> lines;
    Line line{0, 0, 0}, upToLastBreak = line;
    double pen = 0;
    const auto finish = [&](Line done, size_t next) {
        lines.push_back(done);
        line = upToLastBreak = {next, next, 0};
        pen = 0;
    };

    while (line.end < characters.size()) {
        const size_t at = line.end;
        if (characters[at] == U'\n') {
            // The newline belongs to no line: this one ends before it and the next begins after
            // it.
            finish(line, at + 1);
            continue;
        }
        const double step = advance(at, size, spacing);
        const bool inked = characters[at] != U' ' && step != 0;
        // The spacing after the last character doesn't count, and 0.01 absorbs rounding. Since a
        // line's first character is taken even if it is too wide, the loop ends for any room.
        if (inked && at > line.first && pen + step - spacing > room + 0.01) {
            const Line done = upToLastBreak.end > line.first ? upToLastBreak : line;
            finish(done, done.end);
            continue;
        }
        pen += step;
        line.end = at + 1;
        if (inked) line.width = pen - spacing;
        if (breaks_[at] == LINEBREAK_ALLOWBREAK) upToLastBreak = line;
    }
    // A text that ends with a newline gets an empty last line here.
    lines.push_back(line);
    return lines;
}

} // namespace zizod
