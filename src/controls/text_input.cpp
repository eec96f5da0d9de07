#include "controls/text_input.h"

#include "base/text.h"
#include "controls/finger.h"
#include "display/frame_clock.h"
#include "display/stage.h"

#include <algorithm>

namespace zizod {

namespace {

constexpr double blinkSeconds = 0.53;

/// What may be typed or pasted: line breaks and tabs become blanks, other control characters are left out.
std::u32string printable(const std::string& text) {
    std::u32string letters = decodeUtf8(text);
    std::ranges::replace_if(
        letters, [](char32_t letter) { return letter == '\n' || letter == '\t'; }, U' ');
    std::erase_if(letters, [](char32_t letter) { return letter < ' ' || letter == 0x7F; });
    return letters;
}

} // namespace

TextInput::TextInput() {
    touchGroup(true);
    wordWrap(false);
    hint_->alpha(1.0 / 3);
    hint_->autoScale(true);
    line_->add(words_);
    line_->add(underline_);
    line_->add(caretMark_);
    window_->add(hint_);
    window_->add(line_);
    add(window_);
    addEventListener(scope(), "touch", [this](TouchEvent& touch) { touched(touch); });
    addEventListener(scope(), "removedFromStage", [this] { focused(false); });
}

std::string TextInput::text() const { return encodeUtf8(letters_); }

void TextInput::text(std::string next) {
    if (const auto wanted = decodeUtf8(next); wanted != letters_) edit(0, letters_.size(), wanted);
}

void TextInput::format(TextFormat next) {
    words_->format(next);
    hint_->format(next);
    caretMark_->colour(next.colour);
    underline_->colour(next.colour);
    invalidate();
}

void TextInput::editable(bool on) {
    canEdit_ = on;
    focused(hasFocus_);
}

void TextInput::isEnabled(bool on) {
    Control::isEnabled(on);
    focused(hasFocus_);
}

void TextInput::password(bool on) {
    secret_ = on;
    invalidate();
}

void TextInput::wordWrap(bool on) {
    for (const auto& field : {words_, hint_}) {
        field->wordWrap(on);
        field->vAlign(on ? Side::start : Side::middle);
    }
    invalidate();
}

void TextInput::backgrounds(Ref<DisplayObject> normal, Ref<DisplayObject> disabled, Ref<DisplayObject> focused) {
    skinSize_ = extentOf(normal);
    replacePart(normalSkin_, normal);
    replacePart(disabledSkin_, disabled);
    replacePart(focusedSkin_, focused);
}

void TextInput::padding(double left, double top, double right, double bottom) {
    before_ = {left, top};
    after_ = {right, bottom};
    invalidate();
}

void TextInput::focused(bool on) {
    on = on && canEdit_ && isEnabled() && onStage();
    if (std::exchange(hasFocus_, on) == on) return;
    composition_.clear();
    focusScope_.renew();
    if (on) {
        Keyboard::get().focus(*this);
        focusScope_.atEnd([this] { Keyboard::get().release(*this); });
        Stage::get().addEventListener(focusScope_, "touch", [this](TouchEvent& touch) {
            if (touch.phase == Phase::began && !touch.object()->isInside(*this)) focused(false);
        });
    }
    moveCaret(caret_);
    dispatchEventWith(on ? "focusIn" : "focusOut");
    dispatchEventWith(on ? "softKeyboardActivate" : "softKeyboardDeactivate");
}

void TextInput::touched(TouchEvent& touch) {
    if (touch.phase != Phase::ended || !belongsTo(touch, *this) || !touch.over(this)) return;
    if (composition_.empty()) moveCaret(letterAt(words_->fromStage(touch.at)));
    focused(true);
}

void TextInput::keyPressed(KeyEvent& key) {
    key.handled = true;
    if (!composition_.empty()) return; // The keys are the input method's.
    const size_t previous = caret_ - (caret_ > 0), next = std::min(caret_ + 1, letters_.size());
    if (key.control && key.key == 'V') return textTyped(Keyboard::get().clipboard());
    switch (key.key) {
    case keys::backspace: return edit(previous, caret_, {});
    case keys::erase: return edit(caret_, next, {});
    case keys::left: return moveCaret(previous);
    case keys::right: return moveCaret(next);
    case keys::home: return moveCaret(0);
    case keys::end: return moveCaret(letters_.size());
    case keys::up:
    case keys::down: {
        validate();
        const Rect here = caretBefore(caret_);
        return moveCaret(letterAt({here.x, here.y + here.height * (key.key == keys::up ? -0.5 : 1.5)}));
    }
    case keys::enter: return dispatchEventWith("enter");
    case keys::escape:
    case keys::back: return focused(false);
    }
}

void TextInput::textTyped(const std::string& typed) {
    composition_.clear();
    edit(caret_, caret_, printable(typed));
}

void TextInput::textComposed(const std::string& composed, int caret) {
    composition_ = printable(composed);
    compositionCaret_ = std::max(caret, 0);
    moveCaret(caret_);
}

void TextInput::edit(size_t from, size_t to, const std::u32string& with) {
    letters_.replace(from, to - from, with);
    moveCaret(from + with.size());
    if (from != to || !with.empty()) dispatchEventWith("change");
}

void TextInput::moveCaret(size_t to) {
    caret_ = std::min(to, letters_.size());
    invalidate();
    caretMark_->visible(hasFocus_);
    blinking_.cancel();
    if (hasFocus_)
        blinking_ = every(focusScope_, blinkSeconds, [this] { caretMark_->visible(!caretMark_->visible()); });
}

std::u32string TextInput::shownLetters() const {
    const auto all = std::u32string(letters_).insert(caret_, composition_);
    return secret_ ? std::u32string(all.size(), U'•') : all;
}

size_t TextInput::letterAt(Point inWords) const {
    return decodeUtf8(words_->text().substr(0, words_->offsetAt(inWords))).size();
}

Rect TextInput::caretBefore(size_t letter) const {
    return words_->caretAt(encodeUtf8(shownLetters().substr(0, letter)).size());
}

void TextInput::layout() {
    const auto special = !isEnabled() ? disabledSkin_ : hasFocus_ ? focusedSkin_ : nullptr;
    for (const auto& skin : {normalSkin_, disabledSkin_, focusedSkin_}) {
        stretchSkin(skin, ownBounds());
        if (skin) skin->visible(skin == (special ? special : normalSkin_));
    }
    const Point room{width() - before_.x - after_.x, height() - before_.y - after_.y};
    window_->place(before_.x, before_.y);
    window_->clipRect(Rect{0, 0, room.x, room.y});
    stretchSkin(hint_, {0, 0, room.x, room.y});
    words_->width(room.x);
    words_->height(room.y);
    words_->text(encodeUtf8(shownLetters()));
    hint_->visible(words_->text().empty());

    const Rect mark = caretBefore(caret_ + std::min(compositionCaret_, composition_.size()));
    caretMark_->place(mark.x, mark.y);
    caretMark_->height(mark.height);
    caretMark_->visible(hasFocus_);
    const Rect first = caretBefore(caret_), last = caretBefore(caret_ + composition_.size());
    underline_->place(first.y == last.y ? first.x : 0, last.bottom() - underline_->height());
    underline_->width(last.x - underline_->x());
    scrollToCaret(hasFocus_ ? mark : caretBefore(0), room);
    if (!hasFocus_) return;

    const Matrix toWindow = isInside(Stage::get().front()) ? Matrix{} : Stage::get().toWindow();
    const Rect inWindow = caretMark_->matrixTo(nullptr).then(toWindow).apply(caretMark_->ownBounds());
    Keyboard::get().caret(inWindow.x, inWindow.y, inWindow.height);
}

/// Moves the text no more than it takes to show the caret, and back when there is room again.
void TextInput::scrollToCaret(Rect caretBox, Point room) {
    const auto offset = [](double now, double first, double last, double textEnd, double length) {
        now = std::max(now, std::min(0.0, length - textEnd));
        return std::max(std::min(now, length - last), -first);
    };
    const Rect text = words_->textBounds().united(caretBox);
    const double thickness = caretMark_->width();
    const double x =
        offset(std::min(line_->x(), 0.0), caretBox.x, caretBox.x + thickness, text.right() + thickness, room.x);
    line_->place(x, wordWrap() ? offset(line_->y(), caretBox.y, caretBox.bottom(), text.bottom(), room.y) : 0);
}

} // namespace zizod
