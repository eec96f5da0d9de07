#pragma once

#include <string>

#include "platform/app.h"

namespace zizod {

/// Values of `KeyEvent::key`. Letters and digits are their capital ASCII characters.
namespace keys {
constexpr int backspace = 8, tab = 9, enter = 13, escape = 27, space = 32, end = 35, home = 36;
constexpr int left = 37, up = 38, right = 39, down = 40, erase = 46, back = 16777238;
} // namespace keys

/// What is being typed into.
struct KeyboardFocus {
    virtual ~KeyboardFocus() = default;
    /// It hears keys before anybody else, and sets `handled` to keep one.
    virtual void keyPressed(KeyEvent& key) = 0;
    /// Finished text, which also ends a composition.
    virtual void textTyped(const std::string& text) = 0;
    /// What the input method has composed so far, in place of the former; `caret` counts characters. Empty ends it.
    virtual void textComposed(const std::string& text, int caret) = 0;
    /// Another has taken the focus.
    virtual void focusLost() = 0;
};

/// Hands keys on: to the focus, then to the listeners of its own "key" (callouts), then to those of `App`.
class Keyboard : public EventDispatcher {
public:
    static Keyboard& get();

    /// Starts text input. The focus must be released before it dies.
    void focus(KeyboardFocus& focus);
    /// Ends text input, if this one has the focus.
    void release(KeyboardFocus& focus);
    KeyboardFocus* focused() const { return focus_; }
    /// Tells the input method where the caret is, in window pixels.
    void caret(double x, double y, double height);

    std::string clipboard() const;
    void clipboard(const std::string& text);

private:
    KeyboardFocus* focus_ = nullptr;
    std::string ownClipboard_; // Serves while there is no window.
};

/// The window's way in, and that of tests and tours. True when somebody has handled the key.
bool sendKey(int key, bool shift = false, bool control = false);
void sendText(const std::string& text);
void sendComposition(const std::string& text, int caret);

} // namespace zizod
