#pragma once

#include "views/ui10011.h"

namespace zizod {

/// What a player has just said, shown on the table for three seconds. An emoticon by itself stands there large.
class ChatBubble : public UI10011_L_ChatBubblePanel {
public:
    /// The player's bubble grows up and to the right from its origin, the opponent's down and to the left.
    enum Target { my, anti };

    explicit ChatBubble(Target target = my);

    /// Replaces the line before it; an empty text changes nothing.
    void msg(const std::string& text);

private:
    Ref<DisplayObject> wordsOf(const std::string& text) const;
    void frame(DisplayObject& content);
    void hide();

    Target target_;
    Point before_, after_; // The room round the content: left and above, right and below.
    Ref<DisplayObject> content_;
    Task hiding_;
};

} // namespace zizod
