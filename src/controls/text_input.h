#pragma once

#include "controls/control.h"
#include "display/quad.h"
#include "display/touch.h"
#include "display/ui_text_field.h"
#include "platform/keyboard.h"

namespace zizod {

/// A field to type in, with input methods, caret, selection and clipboard. Posts "change" whenever its text differs,
/// "focusIn", "focusOut" and "enter". "softKeyboardActivate" and "softKeyboardDeactivate" tell that the system's text
/// input, and with it a phone's keyboard, has begun and ended.
class TextInput : public Control, private KeyboardFocus {
public:
    TextInput();

    std::string text() const;
    void text(std::string next);
    /// Shown faintly while there is no text.
    std::string prompt() const { return hint_->text(); }
    void prompt(std::string next) { hint_->text(std::move(next)); }
    TextFormat format() const { return words_->format(); }
    void format(TextFormat next);

    bool editable() const { return canEdit_; }
    void editable(bool on);
    using Control::isEnabled;
    void isEnabled(bool on) override;
    bool password() const { return secret_; }
    void password(bool on);
    bool wordWrap() const { return words_->wordWrap(); }
    void wordWrap(bool on);
    /// Only an editable field on the stage takes the focus.
    bool focused() const { return hasFocus_; }
    void focused(bool on);

    /// What typing would replace. Nothing is selected without the focus.
    std::string selectedText() const;

    /// Where the second or third is missing, the first is shown.
    void backgrounds(Ref<DisplayObject> normal, Ref<DisplayObject> disabled, Ref<DisplayObject> focused);
    /// The room between the field's edges and its text.
    void padding(double left, double top, double right, double bottom);

protected:
    void layout() override;
    Point naturalSize() const override { return skinSize_; }

private:
    void keyPressed(KeyEvent& key) override;
    void textTyped(const std::string& typed) override;
    void textComposed(const std::string& composed, int caret) override;
    void focusLost() override { focused(false); }

    void touched(TouchEvent& touch);
    void dragged(TouchEvent& touch, size_t letter);
    void clicked(size_t letter);
    void shortcut(int key);
    std::optional<size_t> caretAfter(const KeyEvent& key);
    void edit(size_t from, size_t to, const std::u32string& with);
    void moveCaret(size_t to) { select(to, to); }
    void select(size_t anchor, size_t caret);
    size_t selectionStart() const { return std::min(anchor_, caret_); }
    size_t selectionEnd() const { return std::max(anchor_, caret_); }
    void markSelection();
    size_t letterAt(Point inWords) const;
    std::u32string shownLetters() const;
    Rect caretBefore(size_t letter) const;
    void scrollToCaret(Rect caretBox, Point room);

    Ref<DisplayObject> normalSkin_, disabledSkin_, focusedSkin_;
    Ref<Container> window_ = make<Container>(), line_ = make<Container>(), highlight_ = make<Container>();
    Ref<UITextField> words_ = make<UITextField>(0, 0), hint_ = make<UITextField>(0, 0);
    Ref<Quad> caretMark_ = make<Quad>(2, 0), underline_ = make<Quad>(0, 2);
    std::u32string letters_, composition_;
    size_t caret_ = 0, anchor_ = 0, compositionCaret_ = 0; // The selection lies between the first two.
    size_t pressedAt_ = 0;
    Task doubleClick_; // Active while a second click would make one.
    Point skinSize_, before_, after_;
    Scope focusScope_;
    Task blinking_;
    bool canEdit_ = true, secret_ = false, hasFocus_ = false;
};

} // namespace zizod
