#pragma once

#include "controls/control.h"
#include "display/ui_text_field.h"

namespace zizod {

/// A field to type in, with input methods, caret and paste. Posts "change" whenever its text differs, "focusIn",
/// "focusOut", "enter", and where there is such a keyboard "softKeyboardActivate" and "softKeyboardDeactivate".
class TextInput : public Control {
public:
    TextInput();

    std::string text() const;
    void text(std::string next);
    /// Shown faintly while there is no text.
    std::string prompt() const;
    void prompt(std::string next);
    TextFormat format() const;
    void format(TextFormat next);

    bool editable() const;
    void editable(bool on);
    bool password() const;
    void password(bool on);
    bool wordWrap() const;
    void wordWrap(bool on);
    bool focused() const;
    void focused(bool on);

    /// Where the second or third is missing, the first is shown.
    void backgrounds(Ref<DisplayObject> normal, Ref<DisplayObject> disabled, Ref<DisplayObject> focused);
    /// The room between the field's edges and its text.
    void padding(double left, double top, double right, double bottom);
};

} // namespace zizod
