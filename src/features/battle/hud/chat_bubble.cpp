/*
 * Fits a speech bubble round a large emoticon or a line of words, and hides it after a while. The
 * margins are measured once from the sample text field, which then leaves the display and serves
 * only as the model for width and format.
 */
#include "features/battle/hud/chat_bubble.h"

#include "base/text.h"
#include "display/frame_clock.h"
#include "features/common/chat_text_field.h"
#include "shell/layers.h"

namespace zizod {
namespace {

constexpr double secondsShown = 3;
/// A text of up to so many bytes gets so much room for each character, a longer one the whole width.
constexpr size_t MAX_CHAR = 20;
constexpr double MAX_CHAR_WIDTH = 36;

} // namespace

ChatBubble::ChatBubble(Target target) : target_(target) {
    const Rect box = txt->bounds();
    before_ = {box.x, box.y};
    after_ = {bg->width() - box.right(), bg->height() - box.bottom()};
    if (target == anti) {
        // Scaling by -1 turns the background half round, so its margins trade places.
        std::swap(before_, after_);
        bg->scale(-1);
    }
    txt->removeFromParent();
    touchable(false);
    visible(false);
}

void ChatBubble::msg(const std::string& text) {
    if (text.empty() || disposed()) return;
    // Also cancels the timer of the line before, which would otherwise hide this one too early.
    hide();
    const bool bigFace = FaceUtil::isCode(text, FaceSet::battle);
    content_ = bigFace ? make<Face>(text) : wordsOf(text);
    add(content_);
    frame(*content_);
    bg->visible(!bigFace);
    visible(true);
    hiding_ = after(scope(), secondsShown, [this] { hide(); });
}

Ref<DisplayObject> ChatBubble::wordsOf(const std::string& text) const {
    // The limit counts bytes, the width counts characters: five Chinese characters are 15 bytes
    // and get 5 * 36 = 180, while seven are 21 bytes and get the full width.
    const double wanted = text.size() > MAX_CHAR ? txt->width() : decodeUtf8(text).size() * design(MAX_CHAR_WIDTH);
    const auto words = make<ChatTextField>(std::min(wanted, txt->width()), txt->format(), FaceSet::battle);
    words->text(text);
    return words;
}

void ChatBubble::frame(DisplayObject& content) {
    const Point size{before_.x + content.width() + after_.x, before_.y + content.height() + after_.y};
    const Point corner = target_ == my ? Point{0, -size.y} : Point{-size.x, 0};
    bg->width(size.x);
    bg->height(size.y);
    // The opponent's background is flipped and reaches upwards from its y, so it is set at the
    // lower edge to cover 0 to size.y.
    bg->y(target_ == my ? -size.y : size.y);
    content.place(corner.x + before_.x, corner.y + before_.y);
}

void ChatBubble::hide() {
    hiding_.cancel();
    if (content_) content_->dispose();
    visible(false);
}

} // namespace zizod
