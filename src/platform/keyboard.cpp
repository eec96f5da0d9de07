/*
 * Keeps track of what is being typed into and passes keys, text and compositions to it as loop
 * events. `focus` and `release` switch SDL's text input along with the focus. SDL is left alone
 * while the window isn't on screen, and the clipboard then lives in a string.
 */
#include "platform/keyboard.h"

#include "platform/loop.h"
#include "platform/owned.h"
#include "platform/window.h"

#include <SDL.h>

namespace zizod {

Keyboard& Keyboard::get() {
    static const Ref<Keyboard> keyboard = make<Keyboard>();
    return *keyboard;
}

void Keyboard::focus(KeyboardFocus& focus) {
    // The pointer changes before the former focus is told. If that one calls `release` from
    // `focusLost`, the check there fails and the new text input goes on.
    KeyboardFocus* const former = std::exchange(focus_, &focus);
    if (former == &focus) return;
    if (NativeWindow::get().onScreen()) SDL_StartTextInput();
    if (former) former->focusLost();
}

void Keyboard::release(KeyboardFocus& focus) {
    if (focus_ != &focus) return;
    focus_ = nullptr;
    if (NativeWindow::get().onScreen()) SDL_StopTextInput();
}

void Keyboard::caret(double x, double y, double height) {
    if (!NativeWindow::get().onScreen()) return;
    const double density = NativeWindow::get().density();
    // SDL counts in window units rather than pixels: at density 2, x = 300 becomes 150.
    const SDL_Rect place = {int(x / density), int(y / density), 1, int(height / density)};
    SDL_SetTextInputRect(&place);
}

std::string Keyboard::clipboard() const {
    if (!NativeWindow::get().onScreen()) return ownClipboard_;
    const Owned<char, SDL_free> text(SDL_GetClipboardText());
    return text ? text.get() : "";
}

void Keyboard::clipboard(const std::string& text) {
    ownClipboard_ = text;
    if (NativeWindow::get().onScreen()) SDL_SetClipboardText(text.c_str());
}

bool sendKey(int key, bool shift, bool control) {
    KeyEvent event("key");
    event.key = key;
    event.shift = shift;
    event.control = control;
    Loop::get().event([&] {
        // One event object goes the whole way, so `handled` set at one stop ends the tour and
        // becomes the return value.
        if (KeyboardFocus* focus = Keyboard::get().focused()) focus->keyPressed(event);
        if (!event.handled) Keyboard::get().dispatchEvent(event);
        if (!event.handled) App::get().dispatchEvent(event);
    });
    return event.handled;
}

void sendText(const std::string& text) {
    // Without a focus the text is dropped.
    if (KeyboardFocus* focus = Keyboard::get().focused()) Loop::get().event([&] { focus->textTyped(text); });
}

void sendComposition(const std::string& text, int caret) {
    if (KeyboardFocus* focus = Keyboard::get().focused()) Loop::get().event([&] { focus->textComposed(text, caret); });
}

} // namespace zizod
