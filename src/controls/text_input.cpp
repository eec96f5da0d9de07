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
    std::ranges::replace_if(letters, [](char32_t letter) { return letter == '\n' || letter == '\t'; }, U' ');
    std::erase_if(letters, [](char32_t letter) { return letter < ' ' || letter == 0x7F; });
    return letters;
}

}

TextInput::TextInput() {
    touchGroup(true);
    wordWrap(false);
    hint->alpha(1.0 / 3);
    hint->autoScale(true);
    line->add(words);
    line->add(underline);
    line->add(caretMark);
    window->add(hint);
    window->add(line);
    add(window);
    addEventListener(scope(), "touch", [this](TouchEvent& touch) { touched(touch); });
    addEventListener(scope(), "removedFromStage", [this] { focused(false); });
}

std::string TextInput::text() const { return encodeUtf8(letters); }

void TextInput::text(std::string next) {
    if (const auto wanted = decodeUtf8(next); wanted != letters) edit(0, letters.size(), wanted);
}

void TextInput::format(TextFormat next) {
    words->format(next);
    hint->format(next);
    caretMark->colour(next.colour);
    underline->colour(next.colour);
    invalidate();
}

void TextInput::editable(bool on) {
    canEdit = on;
    focused(hasFocus);
}

void TextInput::isEnabled(bool on) {
    Control::isEnabled(on);
    focused(hasFocus);
}

void TextInput::password(bool on) {
    secret = on;
    invalidate();
}

void TextInput::wordWrap(bool on) {
    for (const auto& field : {words, hint}) {
        field->wordWrap(on);
        field->vAlign(on ? Side::start : Side::middle);
    }
    invalidate();
}

void TextInput::backgrounds(Ref<DisplayObject> normal, Ref<DisplayObject> disabled, Ref<DisplayObject> focused) {
    skinSize = extentOf(normal);
    replacePart(normalSkin, normal);
    replacePart(disabledSkin, disabled);
    replacePart(focusedSkin, focused);
}

void TextInput::padding(double left, double top, double right, double bottom) {
    before = {left, top};
    after = {right, bottom};
    invalidate();
}

void TextInput::focused(bool on) {
    on = on && canEdit && isEnabled() && onStage();
    if (std::exchange(hasFocus, on) == on) return;
    composition.clear();
    focusScope.renew();
    if (on) {
        Keyboard::get().focus(*this);
        focusScope.atEnd([this] { Keyboard::get().release(*this); });
        Stage::get().addEventListener(focusScope, "touch", [this](TouchEvent& touch) {
            if (touch.phase == Phase::began && !touch.object()->isInside(*this)) focused(false);
        });
    }
    moveCaret(caret);
    dispatchEventWith(on ? "focusIn" : "focusOut");
    dispatchEventWith(on ? "softKeyboardActivate" : "softKeyboardDeactivate");
}

void TextInput::touched(TouchEvent& touch) {
    if (touch.phase != Phase::ended || !belongsTo(touch, *this) || !touch.over(this)) return;
    if (composition.empty()) moveCaret(letterAt(words->fromStage(touch.at)));
    focused(true);
}

void TextInput::keyPressed(KeyEvent& key) {
    key.handled = true;
    if (!composition.empty()) return; // The keys are the input method's.
    const size_t previous = caret - (caret > 0), next = std::min(caret + 1, letters.size());
    if (key.control && key.key == 'V') return textTyped(Keyboard::get().clipboard());
    switch (key.key) {
    case keys::backspace: return edit(previous, caret, {});
    case keys::erase: return edit(caret, next, {});
    case keys::left: return moveCaret(previous);
    case keys::right: return moveCaret(next);
    case keys::home: return moveCaret(0);
    case keys::end: return moveCaret(letters.size());
    case keys::up:
    case keys::down: {
        validate();
        const Rect here = caretBefore(caret);
        return moveCaret(letterAt({here.x, here.y + here.height * (key.key == keys::up ? -0.5 : 1.5)}));
    }
    case keys::enter: return dispatchEventWith("enter");
    case keys::escape:
    case keys::back: return focused(false);
    }
}

void TextInput::textTyped(const std::string& typed) {
    composition.clear();
    edit(caret, caret, printable(typed));
}

void TextInput::textComposed(const std::string& composed, int caret) {
    composition = printable(composed);
    compositionCaret = std::max(caret, 0);
    moveCaret(this->caret);
}

void TextInput::edit(size_t from, size_t to, const std::u32string& with) {
    letters.replace(from, to - from, with);
    moveCaret(from + with.size());
    if (from != to || !with.empty()) dispatchEventWith("change");
}

void TextInput::moveCaret(size_t to) {
    caret = std::min(to, letters.size());
    invalidate();
    caretMark->visible(hasFocus);
    blinking.cancel();
    if (hasFocus) blinking = every(focusScope, blinkSeconds, [this] { caretMark->visible(!caretMark->visible()); });
}

std::u32string TextInput::shownLetters() const {
    const auto all = std::u32string(letters).insert(caret, composition);
    return secret ? std::u32string(all.size(), U'•') : all;
}

size_t TextInput::letterAt(Point inWords) const {
    return decodeUtf8(words->text().substr(0, words->offsetAt(inWords))).size();
}

Rect TextInput::caretBefore(size_t letter) const {
    return words->caretAt(encodeUtf8(shownLetters().substr(0, letter)).size());
}

void TextInput::layout() {
    const auto special = !isEnabled() ? disabledSkin : hasFocus ? focusedSkin : nullptr;
    for (const auto& skin : {normalSkin, disabledSkin, focusedSkin}) {
        stretchSkin(skin, ownBounds());
        if (skin) skin->visible(skin == (special ? special : normalSkin));
    }
    const Point room{width() - before.x - after.x, height() - before.y - after.y};
    window->place(before.x, before.y);
    window->clipRect(Rect{0, 0, room.x, room.y});
    stretchSkin(hint, {0, 0, room.x, room.y});
    words->width(room.x);
    words->height(room.y);
    words->text(encodeUtf8(shownLetters()));
    hint->visible(words->text().empty());

    const Rect mark = caretBefore(caret + std::min(compositionCaret, composition.size()));
    caretMark->place(mark.x, mark.y);
    caretMark->height(mark.height);
    caretMark->visible(hasFocus);
    const Rect first = caretBefore(caret), last = caretBefore(caret + composition.size());
    underline->place(first.y == last.y ? first.x : 0, last.bottom() - underline->height());
    underline->width(last.x - underline->x());
    scrollToCaret(hasFocus ? mark : caretBefore(0), room);
    if (!hasFocus) return;

    const Matrix toWindow = isInside(Stage::get().front()) ? Matrix{} : Stage::get().toWindow();
    const Rect inWindow = caretMark->matrixTo(nullptr).then(toWindow).apply(caretMark->ownBounds());
    Keyboard::get().caret(inWindow.x, inWindow.y, inWindow.height);
}

/// Moves the text no more than it takes to show the caret, and back when there is room again.
void TextInput::scrollToCaret(Rect caretBox, Point room) {
    const auto offset = [](double now, double first, double last, double textEnd, double length) {
        now = std::max(now, std::min(0.0, length - textEnd));
        return std::max(std::min(now, length - last), -first);
    };
    const Rect text = words->textBounds().united(caretBox);
    const double thickness = caretMark->width();
    const double x = offset(std::min(line->x(), 0.0), caretBox.x, caretBox.x + thickness, text.right() + thickness, room.x);
    line->place(x, wordWrap() ? offset(line->y(), caretBox.y, caretBox.bottom(), text.bottom(), room.y) : 0);
}

}
