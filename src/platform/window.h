#pragma once

#include <functional>
#include <string>

#include "base/scope.h"

struct SDL_Window;
union SDL_Event;

namespace zizod {

struct WindowOptions {
    std::string title = "星牌传说";
    int width = 720, height = 1280; // Made smaller, in proportion, where the screen can't hold it.
    bool headless = false;
};

/// A finger or the mouse, in window pixels.
struct PointerInput {
    enum Kind { hover, left, down, moved, up, lost, wheel } kind = hover;
    int id = 0; // 0 is the mouse.
    double x = 0, y = 0;
    double wheelX = 0, wheelY = 0;
};

/// The one window of the system, with its graphics context. Until it is opened it only has a size, which is all that
/// tests need. It tells `App` of "resize", "close", and of going to the background and coming back.
class NativeWindow {
public:
    static NativeWindow& get();

    /// Throws, saying how to run without a screen, when there is none.
    void open(const WindowOptions& options);
    bool isOpen() const { return window_ != nullptr; }
    /// False while it is closed, headless or minimised.
    bool onScreen() const { return isOpen() && !headless_ && !minimised_; }

    /// In pixels.
    int width() const { return width_; }
    int height() const { return height_; }
    /// Pixels in one of the system's points.
    double density() const { return density_; }
    /// Gives it another size, as the player would by dragging its edge. Works without a screen too.
    void resize(int width, int height);
    /// A message box of the system, for what the program can't draw itself. Without a screen it does nothing.
    void tell(const std::string& text);

    /// Makes sure that there is a graphics context, a headless one if the window hasn't been opened.
    void needGraphics();
    /// Shows what has been drawn.
    void present();

    /// The stage listens here.
    std::function<void(const PointerInput&)> onPointer;
    /// What the window showed is lost, or has the wrong size.
    std::function<void()> onExposed;

private:
    void poll();
    void handle(const SDL_Event& event);
    void handleWindow(const SDL_Event& event);
    void handlePointer(const SDL_Event& event);
    void point(const PointerInput& input) const;
    void measure();
    void resized(int width, int height);

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    std::string title_;
    int width_ = 720, height_ = 1280;
    double density_ = 1;
    bool headless_ = true, minimised_ = false, mouseDown_ = false;
    Scope polling_;
};

} // namespace zizod
