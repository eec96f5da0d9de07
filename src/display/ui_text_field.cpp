/*
 * Lays out text only when someone asks for it. Setters merely mark the field as outdated;
 * measures, carets and drawing all go through ink(), which rebuilds the TextBlock if needed, so a
 * measure is right at once after a change. The block lives in an inner display object, which
 * carries the text filters.
 */
#include "display/ui_text_field.h"

#include "base/text.h"
#include "display/text/text_block.h"

#include <algorithm>

namespace zizod {

/// The letters as an object of their own, so that text filters and the field's filter can both apply.
class UITextField::Ink : public DisplayObject {
public:
    void set(TextBlock next, Point nextBox) {
        block = std::move(next);
        box = nextBox;
        changed();
    }
    Rect ownBounds() const override { return {0, 0, block.size().x, block.size().y}; }
    void render(Painter& painter) override { block.draw(painter); }

    TextBlock block;
    Point box;
};

UITextField::UITextField(double width, double height, std::string text, TextFormat format)
    : SizedObject(width, height), text_(std::move(text)), format_(std::move(format)), ink_(make<Ink>()) {}

UITextField::~UITextField() = default;

UITextField::Ink& UITextField::ink() const {
    // Takes the size from SizedObject, since the field's own width() and height() may call ink()
    // and would never return. Comparing the box catches a new size, for which set() raises no
    // flag.
    const Point box{SizedObject::width(), SizedObject::height()};
    if (std::exchange(outdated_, false) || box != ink_->box)
        ink_->set({html_ ? readMarkup(text_) : readPlainText(text_),
                   format_,
                   {.size = box,
                    .wraps = wordWrap_,
                    .shrinks = autoScale_ && autoSize_ == fixed,
                    .growsAcross = autoSize_ == both,
                    .growsDown = autoSize_ != fixed,
                    .vAlign = vAlign_,
                    .lineSpacing = double(lineSpacing_),
                    .letterSpacing = double(letterSpacing_)}},
                  box);
    return *ink_;
}

std::string UITextField::shownText() const { return html_ ? encodeUtf8(readMarkup(text_).characters) : text_; }

void UITextField::textFilters(std::vector<Ref<Filter>> filters) {
    set(textFilters_, std::move(filters));
    ink_->filter(Filter::chain(textFilters_));
}

Rect UITextField::textBounds() const {
    const std::vector<Rect>& lines = ink().block.lines();
    const Rect widest = std::ranges::max(lines, {}, &Rect::width);
    return {widest.x, lines.front().y, widest.width, text_.empty() ? 0 : lines.back().bottom() - lines.front().y};
}

std::vector<Rect> UITextField::lines() const { return ink().block.lines(); }

Rect UITextField::caretAt(size_t byteOffset) const {
    // Bytes become characters here: in "a中", offset 4 is the caret after 2 characters. An offset
    // past the end counts as the end.
    return ink().block.caretBefore(decodeUtf8(shownText().substr(0, byteOffset)).size());
}

size_t UITextField::offsetAt(Point point) const {
    const TextBlock& block = ink().block;
    // The way back from characters to bytes: 2 characters of "a中" give 4.
    return encodeUtf8(block.characters().substr(0, block.characterNear(point))).size();
}

double UITextField::width() const {
    // A disposed field answers with its plain box and lays nothing out.
    return autoSize_ == both && !disposed() ? ink().block.size().x : SizedObject::width();
}

double UITextField::height() const {
    return autoSize_ != fixed && !disposed() ? ink().block.size().y : SizedObject::height();
}

void UITextField::render(Painter& painter) {
    if (!text_.empty()) painter.draw(&ink());
}

} // namespace zizod
