/*
 * Shows chat text as plain words, as markup, or as words with emoticons set among them. Each
 * setter stores its value and calls redraw(), which reads the text into styled characters, lays
 * them out as one block and then places the emoticons over gaps left in it. The height follows
 * from the text, while the width stays as given.
 */
#include "features/common/chat_text_field.h"

#include "base/text.h"
#include "display/text/text_block.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double FACE_MARGIN = 2, ROOM_BELOW_WORDS = 5;
// A pattern that can match nothing would otherwise yield emoticons for empty codes.
constexpr auto notEmpty = std::regex_constants::match_not_null;

ChatTextField::FaceRender renderOf(FaceSet set) {
    return [scale = set == FaceSet::chat ? 0.5 : 5.0 / 14](const std::string& code) {
        const auto face = make<Face>(code);
        face->scale(scale);
        return face;
    };
}

/// The letters, with room left for the emoticons.
class Words : public DisplayObject {
public:
    explicit Words(TextBlock block) : block(std::move(block)) {}

    Rect ownBounds() const override { return {0, 0, block.size().x, block.size().y}; }
    void render(Painter& painter) override { block.draw(painter); }

    TextBlock block;
};

/// The emoticons by the character that each stands for.
using Faces = std::map<size_t, Ref<DisplayObject>>;

// Puts a gap in place of each code and files the emoticon under the gap's index. After two plain
// letters the first emoticon is filed under 2, and redraw() later asks the block where that
// character stands.
StyledText readWithFaces(const std::string& text, const std::regex& codes, const ChatTextField::FaceRender& render,
                         Faces& faces) {
    StyledText styled;
    size_t end = 0;
    for (std::sregex_iterator code(text.begin(), text.end(), codes, notEmpty), none; code != none; ++code) {
        styled.addPlain(code->prefix().str());
        // Once the paragraph is full, the rest of the text is left out, as are its emoticons.
        if (styled.characters.size() >= Paragraph::MOST_CHARACTERS) return styled;
        const auto face = faces[styled.characters.size()] = render(code->str());
        // The margin is on both sides: a face 24 wide gets a gap of 28.
        styled.addGap({face->width() + 2 * FACE_MARGIN, face->height()});
        end = code->position() + code->length();
    }
    // What follows the last code; without any code, end is still 0 and this is the whole text.
    styled.addPlain(text.substr(end));
    return styled;
}

} // namespace

ChatTextField::ChatTextField(double width, TextFormat format, FaceSet faces)
    : format_(std::move(format)), reg_(FaceUtil::patternOf(faces)), faceRender_(renderOf(faces)), size_{width, 0} {
    touchGroup(true);
}

ChatTextField::ChatTextField(const UITextField& model, FaceSet faces)
    : ChatTextField(model.width(), model.format(), faces) {
    place(model.x(), model.y());
}

void ChatTextField::text(std::string value) {
    text_ = std::move(value);
    redraw();
}

// For markup, only the characters that remain after reading it; otherwise the text as it was set,
// codes included.
std::string ChatTextField::shownText() const { return html_ ? encodeUtf8(readMarkup(text_).characters) : text_; }

void ChatTextField::format(TextFormat value) {
    format_ = std::move(value);
    redraw();
}

void ChatTextField::useFace(bool on) {
    useFace_ = on;
    redraw();
}

bool ChatTextField::getUseFace(const std::string& text) const {
    return useFace_ && std::regex_search(text, reg_, notEmpty);
}

void ChatTextField::reg(std::regex pattern) {
    reg_ = std::move(pattern);
    redraw();
}

void ChatTextField::faceRender(FaceRender render) {
    faceRender_ = std::move(render);
    redraw();
}

void ChatTextField::isHtmlText(bool on) {
    html_ = on;
    redraw();
}

// Starts from nothing each time, so old words and faces don't pile up. Empty text leaves height
// and text width at 0.
void ChatTextField::redraw() {
    removeAll(true);
    size_.y = textWidth_ = 0;
    if (text_.empty() || disposed()) return;

    Faces faces;
    // Markup comes first: with it on, emoticon codes aren't looked for.
    StyledText styled = html_               ? readMarkup(text_)
                        : getUseFace(text_) ? readWithFaces(text_, reg_, faceRender_, faces)
                                            : readPlainText(text_);
    const auto words = make<Words>(TextBlock(std::move(styled), format_, {.size = size_, .growsDown = true}));
    add(words);
    // Only now, after the layout, is it known where the gaps fell. Each face stands on the bottom
    // of its line, moved in by the margin.
    for (const auto& [character, face] : faces) {
        const Rect place = words->block.caretBefore(character);
        face->place(place.x + FACE_MARGIN, place.bottom() - face->height());
        add(face);
    }
    size_.y = words->height() + ROOM_BELOW_WORDS;
    // The widest line, which can be narrower than the field.
    textWidth_ = std::ranges::max(words->block.lines(), {}, &Rect::width).width;
}

} // namespace zizod
