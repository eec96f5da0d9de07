#pragma once

#include "display/sized_object.h"
#include "display/text_format.h"

#include <concepts>

namespace zizod {

/// Words in a box. They wrap between words and between Chinese characters, and stand in the middle of the height
/// unless told otherwise. Measures are right at once after writing.
class UITextField : public SizedObject {
public:
    enum Grow { fixed, down, both };

    UITextField(double width, double height, std::string text = "", TextFormat format = {});
    ~UITextField() override;

    const std::string& text() const { return text_; }
    void text(std::string value) { set(text_, std::move(value)); }
    void text(std::integral auto number) { text(std::to_string(number)); }
    /// The words as the player reads them, without markup.
    std::string shownText() const;
    /// Reads `<font color="#rrggbb">` and `<br>`; other tags vanish.
    bool isHtmlText() const { return html_; }
    void isHtmlText(bool value) { set(html_, value); }

    const TextFormat& format() const { return format_; }
    void format(TextFormat value) { set(format_, std::move(value)); }
    uint32_t color() const { return format_.colour; }
    void color(uint32_t value) { set(format_.colour, value); }
    Side vAlign() const { return vAlign_; }
    void vAlign(Side value) { set(vAlign_, value); }
    bool wordWrap() const { return wordWrap_; }
    void wordWrap(bool value) { set(wordWrap_, value); }
    int lineSpacing() const { return lineSpacing_; }
    void lineSpacing(int value) { set(lineSpacing_, value); }
    int letterSpacing() const { return letterSpacing_; }
    void letterSpacing(int value) { set(letterSpacing_, value); }

    /// Shrinks the font until the words fit the box; what fits at no size is cut off.
    bool autoScale() const { return autoScale_; }
    void autoScale(bool value) { set(autoScale_, value); }
    /// Lets the box follow the words: its height, or both its sides. It wins over `autoScale`.
    Grow autoSize() const { return autoSize_; }
    void autoSize(Grow value) { set(autoSize_, value); }

    /// Effects on the letters. They cost the field a texture of its own, which an outline in the format doesn't.
    const std::vector<Ref<Filter>>& textFilters() const { return textFilters_; }
    void textFilters(std::vector<Ref<Filter>> filters);

    /// What the words cover in the box, without outline and glow.
    Rect textBounds() const;
    std::vector<Rect> lines() const;
    /// The caret before this byte of the shown text: a rectangle without width, as high as its line.
    Rect caretAt(size_t byteOffset) const;
    /// The byte of the shown text before which a caret stands nearest to this point.
    size_t offsetAt(Point point) const;

    using SizedObject::height;
    using SizedObject::width;
    double width() const override;
    double height() const override;
    Rect ownBounds() const override { return {0, 0, width(), height()}; }
    void render(Painter& painter) override;

private:
    class Ink;

    template<class T> void set(T& field, T value) {
        if (field == value || disposed()) return;
        field = std::move(value);
        outdated_ = true;
        changed();
    }
    Ink& ink() const;

    std::string text_;
    TextFormat format_;
    Side vAlign_ = Side::middle;
    Grow autoSize_ = fixed;
    int lineSpacing_ = 0, letterSpacing_ = 0;
    bool html_ = false, wordWrap_ = true, autoScale_ = false;
    std::vector<Ref<Filter>> textFilters_;
    Ref<Ink> ink_;
    mutable bool outdated_ = true;
};

} // namespace zizod
