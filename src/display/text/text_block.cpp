/*
 * Sets a paragraph into a box and keeps the quads that draw it. The constructor breaks the lines,
 * shrinking the font if the box asks for it, and then fixes a pen position for each character.
 * `draw` cuts the glyphs into quads at a stepped pixel scale and reuses them until that scale
 * changes or the view leaves the area they cover. Pens and lines are in the box's units; the
 * pieces alone depend on pixels.
 */
#include "display/text/text_block.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

// In shares of the font's size. Chinese characters stand in the middle of such a line.
constexpr double LINE_HEIGHT = 1.25, BASELINE = 1.0;
// The air above the first line and below the last, which may reach over a tight box.
constexpr double SLACK = 0.2;
// Bitmap fonts have a rim; so has what stands in for a letter that they lack.
constexpr double STAND_IN_RIM = 0.08;

constexpr double SMALLEST_SIZE = 6, LARGEST_GLYPH_PIXELS = 160;
// A longer text takes textures only for what is in or near the view: nobody bounds what a server sends.
constexpr size_t MOST_GLYPHS_CUT_AT_ONCE = 500;

double shareOf(Side side) { return side == Side::start ? 0 : side == Side::middle ? 0.5 : 1; }

/// Glyphs are rasterised at few scales, or a window that pops in would need new ones in every frame.
double steppedScale(double scale) { return std::exp2(std::round(std::log2(std::clamp(scale, 0.5, 4.0)) * 3) / 3); }

} // namespace

TextBlock::TextBlock(StyledText text, const TextFormat& format, const Box& box) : format_(format) {
    Ref<BitmapFont> bitmapFont;
    if (format.font.ends_with('*')) {
        // The star is not part of the name that is looked up. Bold and the rim are for the
        // typeface glyphs that stand in; at size 50 the rim is 4, unless the format brings its
        // own.
        bitmapFont = findBitmapFont(format.font.substr(0, format.font.size() - 1));
        format_.bold = true;
        if (format.outline <= 0) format_.outline = format.size * STAND_IN_RIM;
    }
    paragraph_ = Paragraph(std::move(text), bitmapFont, format_.bold);
    // This settles the lines, the final font size and whether the text overflows, all of which
    // `placeLines` reads.
    breakLines(box);
    placeLines(box);
}

double TextBlock::heightOf(const Paragraph::Line& line) const {
    const auto& gaps = paragraph_.text().gaps;
    double height = format_.size * LINE_HEIGHT;
    // At size 20 a line is 25 high; a gap 40 high within it makes it 40.
    for (auto gap = gaps.lower_bound(line.first); gap != gaps.end() && gap->first < line.end; ++gap)
        height = std::max(height, gap->second.y);
    return height;
}

void TextBlock::breakLines(const Box& box) {
    // With endless room, newlines alone end a line.
    const double room = box.wraps && !box.growsAcross ? box.size.x : INFINITY;
    for (;;) {
        lines_ = paragraph_.lines(room, format_.size, box.letterSpacing);
        // The height starts one spacing short because the loop adds one per line. Three lines of
        // 25 with spacing 4 give -4 + 3 * 29 = 83.
        size_ = {std::ranges::max(lines_, {}, &Paragraph::Line::width).width, -box.lineSpacing};
        for (const Paragraph::Line& line : lines_) size_.y += heightOf(line) + box.lineSpacing;
        // At size 20 the slack is 4, so a text 75 high still fits a box of 72.
        const bool fits = size_.x <= box.size.x + 0.01 && size_.y - format_.size * SLACK <= box.size.y;
        overflows_ = box.shrinks && !fits;
        if (!overflows_ || format_.size <= SMALLEST_SIZE) return;
        // The lines are broken anew at each size, as smaller letters may need fewer of them. The
        // last try may lie just below the smallest size: 6.2 is followed by 5.95.
        format_.size *= 0.96;
        format_.outline *= 0.96;
    }
}

void TextBlock::placeLines(const Box& box) {
    const double textHeight = size_.y;
    size_ = {box.growsAcross ? std::ceil(size_.x) : box.size.x, box.growsDown ? std::ceil(size_.y) : box.size.y};

    pens_.resize(characters().size() + 1);
    // An overflowing text of several lines starts at the top, so that clipping takes its end and
    // not its beginning.
    double y = overflows_ && lines_.size() > 1 ? 0 : (size_.y - textHeight) * shareOf(box.vAlign);
    for (const Paragraph::Line& line : lines_) {
        const double lineHeight = heightOf(line), aboveLetters = lineHeight - format_.size * LINE_HEIGHT;
        // The extra height that a picture needs goes above the letters. At size 20 with a gap 40
        // high, 15 lies above, and the baseline is at y + 35.
        Point pen{(size_.x - line.width) * shareOf(format_.align), y + aboveLetters + format_.size * BASELINE};
        lineRects_.push_back({pen.x, y, line.width, lineHeight});
        for (size_t at = line.first; at < line.end; ++at) {
            pens_[at] = pen;
            pen.x += paragraph_.advance(at, format_.size, box.letterSpacing);
        }
        // After a wrapped line this index is also the next line's first character, whose pen then
        // replaces it. Before a newline it is the newline's own place, at the end of its line.
        pens_[line.end] = pen;
        y += lineHeight + box.lineSpacing;
    }
}

Rect TextBlock::caretBefore(size_t character) const {
    const Point pen = pens_[std::min(character, pens_.size() - 1)];
    return {pen.x, pen.y - format_.size * BASELINE, 0, format_.size * LINE_HEIGHT};
}

size_t TextBlock::characterNear(Point point) const {
    size_t row = 0;
    while (row + 1 < lines_.size() && point.y >= lineRects_[row + 1].y) ++row;
    const Paragraph::Line& line = lines_[row];
    size_t nearest = line.first;
    // The pen at `line.end` may already belong to the next line, which the comparison of heights
    // finds out. Among equal distances the later index wins, so the caret lands after an accent
    // and not before it.
    for (size_t at = line.first; at <= line.end && pens_[at].y == pens_[line.first].y; ++at)
        if (std::abs(pens_[at].x - point.x) <= std::abs(pens_[nearest].x - point.x)) nearest = at;
    return nearest;
}

void TextBlock::draw(Painter& painter) {
    const Matrix& matrix = painter.matrix();
    const double scale = std::hypot(matrix.a, matrix.b);
    // This must come before the push, which would otherwise lack its pop.
    if (paragraph_.glyphs().empty() || !matrix.invertible() || !(scale > 0) || !(format_.size > 0)) return;
    // The text's own scale is stepped apart from the painter's: 1.1 counts as 1, and 1.2 as about
    // 1.26.
    const double pixelsPerUnit = painter.pixelsPerUnit() * steppedScale(scale / painter.pixelsPerUnit());

    // Upright text stands on whole pixels, which keeps it sharp.
    Point nudge;
    // The shift is divided by the scale because it is applied in the text's units: x = 10.4 at
    // scale 2 gives -0.2. With `b` at 0 and a positive `scale`, `a` can't be 0.
    if (matrix.b == 0 && matrix.c == 0 && matrix.d != 0)
        nudge = {(std::round(matrix.x) - matrix.x) / matrix.a, (std::round(matrix.y) - matrix.y) / matrix.d};
    painter.push(Matrix::moving(nudge.x, nudge.y));
    if (overflows_) painter.clip({0, 0, size_.x, size_.y});

    const Rect view = painter.inView();
    if (pixelsPerUnit != piecesPixelsPerUnit_ || (piecesArea_ && !piecesArea_->holds(view))) {
        const bool isLong = paragraph_.glyphs().size() > MOST_GLYPHS_CUT_AT_ONCE;
        // The margin of a quarter of the view lets a long text scroll a little before it must be
        // cut again.
        cutPieces(pixelsPerUnit, isLong ? std::optional(view.grown(view.width / 4, view.height / 4)) : std::nullopt);
    }
    for (const Piece& piece : pieces_) painter.quad(piece.texture.get(), piece.corners, piece.colour);
    painter.pop();
}

void TextBlock::cutPieces(double pixelsPerUnit, std::optional<Rect> area) {
    // `pieceOf` reads this as its grid, so it must be set before the first piece is cut.
    piecesPixelsPerUnit_ = pixelsPerUnit;
    piecesArea_ = area;
    // The area is tested against pens, and a glyph extends beyond its pen; this margin keeps those
    // that reach in from outside.
    const double reach = 2 * format_.size + format_.outline;
    pieces_.clear();
    std::vector<Piece> faces;
    size_t character = std::u32string::npos;
    Point pen;
    for (const Paragraph::Glyph& glyph : paragraph_.glyphs()) {
        // Further glyphs of the same character go on from where the last one left the pen. A new
        // character starts at its own place, which includes letter spacing and alignment.
        if (std::exchange(character, glyph.character) != glyph.character) pen = pens_[character];
        if (area && !area->grown(reach, reach).contains(pens_[character])) continue;
        const bool coloured = glyph.typeface && glyph.typeface->isColoured();
        if (glyph.typeface && !coloured && format_.outline > 0)
            pieces_.push_back(pieceOf(glyph, pen, format_.outline, format_.outlineColour));
        const uint32_t colour = paragraph_.text().colours[character].value_or(format_.colour);
        faces.push_back(pieceOf(glyph, pen, 0, coloured ? 0xFFFFFF : colour));
        pen.x += glyph.advance * format_.size;
    }
    // All rims lie below all letters.
    pieces_.insert(pieces_.end(), faces.begin(), faces.end());
    // Blanks have no texture and would be quads with nothing to show.
    std::erase_if(pieces_, [](const Piece& piece) { return !piece.texture; });
}

TextBlock::Piece TextBlock::pieceOf(const Paragraph::Glyph& glyph, Point pen, double rim, uint32_t colour) const {
    const double size = format_.size, grid = piecesPixelsPerUnit_;
    // Pens are rounded to whole pixels of the cutting scale: at 2 pixels a unit, 10.3 becomes 21 /
    // 2 = 10.5.
    const Point at{std::round((pen.x + glyph.offset.x * size) * grid) / grid,
                   std::round((pen.y + glyph.offset.y * size) * grid) / grid};
    if (glyph.letter)
        return {glyph.letter->picture, cornersOf(Matrix::placing(at, 0, size, size).apply(glyph.letter->place)),
                colour};

    // Size 100 at 2 pixels a unit would need 200 pixels. It is limited to 1.6 a unit, thus 160
    // pixels, and `toUnits` enlarges the picture back to its full size.
    const double pixelsPerUnit = std::min(grid, LARGEST_GLYPH_PIXELS / size);
    const int pixels = std::max(1, int(std::lround(size * pixelsPerUnit)));
    const GlyphPicture& picture = glyph.typeface->picture(glyph.index, pixels, std::min(rim, size) * pixelsPerUnit);
    const Matrix toUnits = Matrix::placing(at, 0, 1 / pixelsPerUnit, 1 / pixelsPerUnit);
    return {picture.texture, cornersOf(toUnits.apply(picture.place)), colour};
}

} // namespace zizod
