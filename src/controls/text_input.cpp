/*
 * Edits text by touch, keyboard and input method. `letters_` holds the settled text and
 * `composition_` what the input method is still forming; carets count letters, while the text
 * field is asked in UTF-8 bytes. Touches and keys lead to `select` or `edit`, `edit` itself goes
 * through `select`, and the drawing is left to `layout`. `focused` opens and closes the tie to the
 * keyboard, and what lasts as long as the focus hangs on `focusScope_`.
 */
#include "controls/text_input.h"

#include "base/text.h"
#include "controls/finger.h"
#include "display/frame_clock.h"
#include "display/stage.h"

#include <algorithm>

namespace zizod {

namespace {

constexpr double blinkSeconds = 0.53, doubleClickSeconds = 0.4;
constexpr uint32_t selectionColour = 0x3D8BFF;

/// What may be typed or pasted: line breaks and tabs become blanks, other control characters are left out.
std::u32string printable(const std::string& text) {
    std::u32string letters = decodeUtf8(text);
    std::ranges::replace_if(
        letters, [](char32_t letter) { return letter == '\n' || letter == '\t'; }, U' ');
    std::erase_if(letters, [](char32_t letter) { return letter < ' ' || letter == 0x7F; });
    return letters;
}

// The order matters: `wordAround` takes blank and sign together by comparing with `<=`.
enum class LetterKind { blank, sign, latin, other };

LetterKind kindOf(char32_t letter) {
    if (letter == U' ') return LetterKind::blank;
    if (letter < 0x80) return std::isalnum(int(letter)) || letter == U'_' ? LetterKind::latin : LetterKind::sign;
    return std::u32string_view(U"，。、！？：；（）“”《》…").find(letter) == std::u32string_view::npos
               ? LetterKind::other
               : LetterKind::sign;
}

/// The run of like letters at a caret; at the end of a word that word, and not the blank after it.
std::pair<size_t, size_t> wordAround(const std::u32string& letters, size_t caret) {
    if (letters.empty()) return {};
    // In "ab cd" a caret at 2 stands before the blank, so it steps back to 1 and finds 0 to 2.
    // Empty text has returned by now, or the step back from 0 would wrap round.
    const bool afterWord = caret >= letters.size() || (caret > 0 && kindOf(letters[caret]) <= LetterKind::sign);
    size_t first = std::min(caret, letters.size()) - afterWord, end = first;
    const LetterKind kind = kindOf(letters[first]);
    while (first > 0 && kindOf(letters[first - 1]) == kind) --first;
    while (end < letters.size() && kindOf(letters[end]) == kind) ++end;
    return {first, end};
}

} // namespace

TextInput::TextInput() {
    touchGroup(true);
    wordWrap(false);
    hint_->alpha(1.0 / 3);
    hint_->autoScale(true);
    highlight_->name("selection");
    highlight_->alpha(0.45);
    line_->add(highlight_);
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
    // Asks anew for the present state: a focus that is no longer allowed is given up, otherwise
    // nothing happens.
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
    // `hasFocus_` is set before anything is told, so a call that comes back in with the same wish
    // ends here.
    if (std::exchange(hasFocus_, on) == on) return;
    composition_.clear();
    // Ends the last focus with its stage listener, blinking, double click timer and, through
    // `atEnd`, its hold on the keyboard.
    focusScope_.renew();
    if (on) {
        Keyboard::get().focus(*this);
        focusScope_.atEnd([this] { Keyboard::get().release(*this); });
        Stage::get().addEventListener(focusScope_, "touch", [this](TouchEvent& touch) {
            if (touch.phase == Phase::began && !touch.object()->isInside(*this)) focused(false);
        });
    }
    // Clears the selection and, through `select`, starts or stops the blinking. It has to follow
    // the renewal, which would end the new blinking.
    moveCaret(caret_);
    dispatchEventWith(on ? "focusIn" : "focusOut");
    dispatchEventWith(on ? "softKeyboardActivate" : "softKeyboardDeactivate");
}

std::string TextInput::selectedText() const {
    return encodeUtf8(letters_.substr(selectionStart(), selectionEnd() - selectionStart()));
}

void TextInput::touched(TouchEvent& touch) {
    // While text is being composed, the shown letters include it, so a place in them might not be
    // the same place in `letters_`.
    if (!belongsTo(touch, *this) || !canEdit_ || !isEnabled() || !composition_.empty()) return;
    validate();
    const size_t letter = letterAt(words_->fromStage(touch.at));
    if (touch.phase == Phase::began) pressedAt_ = letter;
    if (touch.phase == Phase::moved) dragged(touch, letter);
    if (touch.phase == Phase::ended && touch.holder() != this && touch.over(this)) clicked(letter);
}

/// The finger is claimed only when it has passed a letter, so that a list round the field can still be scrolled.
void TextInput::dragged(TouchEvent& touch, size_t letter) {
    if (touch.holder() != this && (letter == pressedAt_ || !touch.claim(this))) return;
    focused(true);
    if (hasFocus_) select(pressedAt_, letter);
}

void TextInput::clicked(size_t letter) {
    if (hasFocus_ && doubleClick_.active() && letter == caret_) {
        // A password is searched as its dots, which are all of one kind, so a double click selects
        // the whole and doesn't show where words end.
        const auto [first, end] = wordAround(shownLetters(), letter);
        return select(first, end);
    }
    moveCaret(letter);
    focused(true);
    doubleClick_.cancel();
    // Started after `focused`, which renews the scope on gaining the focus and would end the
    // timer. The empty step is enough, since only `active()` is asked.
    doubleClick_ = after(focusScope_, doubleClickSeconds, [] {});
}

void TextInput::keyPressed(KeyEvent& key) {
    if (key.key == keys::back) return; // It leads out of the game, whatever is being typed.
    key.handled = true;
    if (!composition_.empty()) return; // The keys are the input method's.
    if (const auto to = caretAfter(key)) return select(key.shift ? anchor_ : *to, *to);
    if (key.control) shortcut(key.key);
    const size_t first = selectionStart(), end = selectionEnd();
    switch (key.key) {
    // Without a selection one letter goes: with the caret at 3, backspace removes 2 to 3 and erase
    // 3 to 4. The added conditions keep the range inside the text.
    case keys::backspace: return edit(first - (first == end && first > 0), end, {});
    case keys::erase: return edit(first, end + (first == end && end < letters_.size()), {});
    case keys::enter: return dispatchEventWith("enter");
    case keys::escape: return focused(false);
    }
}

/// None for a key that doesn't move the caret.
std::optional<size_t> TextInput::caretAfter(const KeyEvent& key) {
    const bool leavesSelection = anchor_ != caret_ && !key.shift;
    switch (key.key) {
    case keys::left: return leavesSelection ? selectionStart() : caret_ - (caret_ > 0);
    case keys::right: return leavesSelection ? selectionEnd() : caret_ + 1;
    case keys::home: return 0;
    case keys::end: return letters_.size();
    case keys::up:
    case keys::down: {
        validate();
        const Rect here = caretBefore(caret_);
        // Aims at the middle of the neighbouring line: for a caret from y = 40 to 60 that is 30 or
        // 70.
        return letterAt({here.x, here.y + here.height * (key.key == keys::up ? -0.5 : 1.5)});
    }
    default: return {};
    }
}

void TextInput::shortcut(int key) {
    if (key == 'A') select(0, letters_.size());
    // Pasting takes the way of typing, so it is filtered by `printable`. It stands before the
    // return below and so works in a password too.
    if (key == 'V') textTyped(Keyboard::get().clipboard());
    if (secret_ || anchor_ == caret_) return; // A password never reaches the clipboard.
    if (key == 'C' || key == 'X') Keyboard::get().clipboard(selectedText());
    if (key == 'X') edit(selectionStart(), selectionEnd(), {});
}

void TextInput::textTyped(const std::string& typed) {
    composition_.clear();
    const std::u32string letters = printable(typed);
    // With nothing left to insert, a layout is still needed to take the composition off the
    // screen.
    letters.empty() ? invalidate() : edit(selectionStart(), selectionEnd(), letters);
}

void TextInput::textComposed(const std::string& composed, int caret) {
    composition_ = printable(composed);
    compositionCaret_ = std::max(caret, 0);
    // The composition takes the place of the selection, which is deleted now; with none, the empty
    // edit posts no "change". Composed letters enter `letters_` only when `textTyped` brings them.
    composition_.empty() ? select(anchor_, caret_) : edit(selectionStart(), selectionEnd(), {});
}

// Needs `from` no greater than `to` and within the text. "change" comes last, when text and caret
// agree, so a handler finds both up to date.
void TextInput::edit(size_t from, size_t to, const std::u32string& with) {
    letters_.replace(from, to - from, with);
    moveCaret(from + with.size());
    if (from != to || !with.empty()) dispatchEventWith("change");
}

// Keeps both ends within the text, so callers may pass too much, as the right arrow does at the
// end. The blinking starts over with the caret shown, so it stays visible while one types.
void TextInput::select(size_t anchor, size_t caret) {
    anchor_ = std::min(anchor, letters_.size());
    caret_ = std::min(caret, letters_.size());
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
    // A dot takes three bytes in UTF-8, so in a password offset 6 is letter 2.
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
    // Comes before the calls of `caretBefore`, since that measures what `words_` now holds.
    words_->text(encodeUtf8(shownLetters()));
    hint_->visible(words_->text().empty());
    markSelection();

    const Rect mark = caretBefore(caret_ + std::min(compositionCaret_, composition_.size()));
    caretMark_->place(mark.x, mark.y);
    caretMark_->height(mark.height);
    caretMark_->visible(hasFocus_);
    const Rect first = caretBefore(caret_), last = caretBefore(caret_ + composition_.size());
    // A composition broken over lines is underlined only on its last line, from the left edge.
    underline_->place(first.y == last.y ? first.x : 0, last.bottom() - underline_->height());
    underline_->width(last.x - underline_->x());
    scrollToCaret(hasFocus_ ? mark : caretBefore(0), room);
    if (!hasFocus_) return;

    const Matrix toWindow = isInside(Stage::get().front()) ? Matrix{} : Stage::get().toWindow();
    const Rect inWindow = caretMark_->matrixTo(nullptr).then(toWindow).apply(caretMark_->ownBounds());
    // Sent after the scrolling, which moves the caret mark, so the input method is given its final
    // place in the window.
    Keyboard::get().caret(inWindow.x, inWindow.y, inWindow.height);
}

void TextInput::markSelection() {
    highlight_->removeAll(true);
    if (anchor_ == caret_) return;
    const Rect first = caretBefore(selectionStart()), last = caretBefore(selectionEnd());
    for (const Rect& line : words_->lines()) {
        const double middle = line.y + line.height / 2;
        if (middle < first.y || middle > last.bottom()) continue;
        // The first line is marked from the selection's start, the last up to its end, and lines
        // between over their whole length.
        const double left = middle < first.bottom() ? first.x : line.x, right = middle > last.y ? last.x : line.right();
        const auto mark = make<Quad>(right - left, line.height, selectionColour);
        mark->place(left, line.y);
        highlight_->add(mark);
    }
}

/// Moves the text no more than it takes to show the caret, and back when there is room again.
void TextInput::scrollToCaret(Rect caretBox, Point room) {
    const auto offset = [](double now, double first, double last, double textEnd, double length) {
        // For a room of 100, text to 150 and a caret from 120 to 122, an offset of 0 becomes -22.
        // Once the text ends at 90 with the caret there, this line brings -22 back to 0.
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
