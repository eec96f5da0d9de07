#pragma once

#include "display/painter.h"
#include "display/text/paragraph.h"
#include "display/text_format.h"

namespace zizod {

/// A paragraph set into a box: where each line and character stands, and the quads that draw it.
class TextBlock {
public:
    struct Box {
        Point size;
        bool wraps = true, shrinks = false, growsAcross = false, growsDown = false;
        Side vAlign = Side::middle;
        double lineSpacing = 0, letterSpacing = 0;
    };

    TextBlock() = default;
    TextBlock(StyledText text, const TextFormat& format, const Box& box);

    const std::u32string& characters() const { return paragraph_.text().characters; }
    /// The box's size, grown where it may.
    Point size() const { return size_; }
    const std::vector<Rect>& lines() const { return lineRects_; }
    Rect caretBefore(size_t character) const;
    size_t characterNear(Point point) const;

    void draw(Painter& painter);

private:
    struct Piece {
        Ref<Texture> texture;
        Corners corners;
        uint32_t colour;
    };

    double heightOf(const Paragraph::Line& line) const;
    void breakLines(const Box& box);
    void placeLines(const Box& box);
    void cutPieces(double pixelsPerUnit, std::optional<Rect> area);
    Piece pieceOf(const Paragraph::Glyph& glyph, Point pen, double rim, uint32_t colour) const;

    Paragraph paragraph_;
    TextFormat format_;
    Point size_;
    std::vector<Paragraph::Line> lines_;
    std::vector<Rect> lineRects_;
    std::vector<Point> pens_; ///< On the baseline, before each character and after the last.
    std::vector<Piece> pieces_;
    double piecesPixelsPerUnit_ = 0;
    std::optional<Rect> piecesArea_; ///< Where the pieces show all there is; none for everywhere.
    bool overflows_ = false;         ///< It may shrink, and fits at no size.
};

} // namespace zizod
