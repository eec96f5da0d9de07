#pragma once

#include "display/readable.h"
#include "display/ui_text_field.h"
#include "features/common/face.h"

namespace zizod {

/// A line of chat: words that wrap, with emoticons in place of their codes. It is as wide as it was made and as high as
/// its lines. The text is shown as it was typed, so it may come from anybody.
class ChatTextField : public Container, public Readable {
public:
    using FaceRender = std::function<Ref<DisplayObject>(const std::string& code)>;

    ChatTextField(double width, TextFormat format, FaceSet faces = FaceSet::chat);
    /// With the place, width and look of a layout's field.
    explicit ChatTextField(const UITextField& model, FaceSet faces = FaceSet::chat);

    const std::string& text() const { return text_; }
    void text(std::string value);
    /// Without markup; emoticons stay codes.
    std::string shownText() const override;
    const TextFormat& format() const { return format_; }
    void format(TextFormat value);
    /// Off, codes stay text.
    void useFace(bool on);
    /// The text would show an emoticon.
    bool getUseFace(const std::string& text) const;
    /// What finds the codes, and what makes the emoticon of one, in place of those of the field's set.
    void reg(std::regex pattern);
    void faceRender(FaceRender render);
    /// Reads colours and line breaks from markup, and shows no emoticons. What a player has typed or is called goes
    /// into such a text only through `escapeMarkup`.
    void isHtmlText(bool on);

    /// The width of its longest line.
    double textWidth() const { return textWidth_; }
    Rect ownBounds() const override { return {0, 0, size_.x, size_.y}; }

private:
    void redraw();

    std::string text_;
    TextFormat format_;
    std::regex reg_;
    FaceRender faceRender_;
    Point size_;
    double textWidth_ = 0;
    bool useFace_ = true, html_ = false;
};

} // namespace zizod
