#pragma once

#include "base/scope.h"
#include "display/display_object.h"
#include "shell/gettext.h"

namespace zizod {

/// A short notice in the middle of the screen. It takes no touches, goes by itself, and a new one replaces it.
/// The text is shown as it is; an empty one does nothing.
class FloatText {
public:
    static void showMessage(const std::string& text, uint32_t colour = 0xFF0000);
    static void redMessage(const std::string& text) { showMessage(text, 0xFF2F2F); }
    static void greenMessage(const std::string& text) { showMessage(text, 0x16FF31); }

    /// The words of the notice on display; empty when there is none.
    static std::string shownText();
};

/// Runs the step once the notice on display has gone, at once without one: for an alert, which it would cover.
void whenNoticeIsGone(const Callback<>& step);

/// A refusal, translated and filled: `if (tooYoung) return red("{0}级开启", gate);`
template<class... Values> void red(std::string_view text, const Values&... values) {
    FloatText::redMessage(gettext(text, values...));
}

/// A success, translated and filled.
template<class... Values> void green(std::string_view text, const Values&... values) {
    FloatText::greenMessage(gettext(text, values...));
}

} // namespace zizod
