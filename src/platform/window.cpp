/*
 * Runs the system's window and its OpenGL ES context through SDL, and turns SDL's events into
 * calls for the rest of the program. Opening sets the hints, starts the video, makes the window
 * and its context, measures them and has the loop poll for events. Sizes and positions go out in
 * pixels, for which `measure` keeps the ratio to the system's points. Every new size passes
 * through `resized`, whether measured or, without a screen, straight from `resize`.
 */
#include "platform/window.h"

#include "platform/bitmap.h"
#include "platform/files.h"
#include "platform/keyboard.h"
#include "platform/loop.h"
#include "platform/owned.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>

#ifdef __SANITIZE_ADDRESS__
/// Now and then the software driver loses a few blocks of its own, which must not fail a test.
extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so\nleak:libgallium\n"; }
/// Guessing where that driver's thread-local blocks lie crashes the leak check now and then. The tests say more.
extern "C" [[gnu::weak]] const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
#endif

namespace zizod {
namespace {

[[noreturn]] void fail(const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); }

void startVideo(bool headless) {
    // The hints come first because SDL reads some of them only while it starts. This one keeps it
    // from turning an interrupt or termination signal into a quit event.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    // Otherwise SDL would add a mouse event to each touch, and one tap would arrive twice, as a
    // finger and as pointer 0.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // A long composition then comes whole, in the extended event whose text `handle` frees.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    // The override priority beats a driver named in the environment.
    if (headless) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    const bool started = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (headless && !started) fail("Can't draw without a screen");
    // Where there is no screen, SDL falls back to a driver that shows nothing.
    const std::string driver = started ? SDL_GetCurrentVideoDriver() : "dummy";
    if (!headless && (driver == "offscreen" || driver == "dummy"))
        throw std::runtime_error("There is no screen to open a window on. To run without one, add --headless.");

    // These must be set before the window is created, as its pixel format is chosen by them.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    for (const auto channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(channel, 8);
}

/// How much smaller a window must be to leave room for its frame on the screen.
double shrinkToScreen(int width, int height) {
    SDL_Rect screen;
    if (SDL_GetDisplayUsableBounds(0, &screen) != 0) return 1;
    // One factor serves both sides and never enlarges. For 720 by 1280 on a usable 1920 by 1040
    // the height decides: 0.92 * 1040 / 1280 is about 0.75, which gives 538 by 956.
    return std::min({1.0, 0.92 * screen.w / width, 0.92 * screen.h / height});
}

/// A missing or broken picture leaves the system's own icon.
void showIcon(SDL_Window* window) try {
    const Path file = files::at(files::application, "res/sharest/icon.png");
    Bitmap icon = readPicture(files::read(file).value_or(""), file);
    // The surface borrows the picture's pixels, so `icon` must outlive it; a row takes 4 bytes a
    // pixel.
    const Owned<SDL_Surface, SDL_FreeSurface> surface(SDL_CreateRGBSurfaceWithFormatFrom(
        icon.pixels.data(), icon.width, icon.height, 32, icon.width * 4, SDL_PIXELFORMAT_RGBA32));
    SDL_SetWindowIcon(window, surface.get());
} catch (const std::runtime_error& error) {
    logLine(error.what());
}

int keyOf(SDL_Keycode code) {
    static const std::map<SDL_Keycode, int> named = {{SDLK_BACKSPACE, keys::backspace},
                                                     {SDLK_TAB, keys::tab},
                                                     {SDLK_RETURN, keys::enter},
                                                     {SDLK_KP_ENTER, keys::enter},
                                                     {SDLK_ESCAPE, keys::escape},
                                                     {SDLK_SPACE, keys::space},
                                                     {SDLK_END, keys::end},
                                                     {SDLK_HOME, keys::home},
                                                     {SDLK_LEFT, keys::left},
                                                     {SDLK_UP, keys::up},
                                                     {SDLK_RIGHT, keys::right},
                                                     {SDLK_DOWN, keys::down},
                                                     {SDLK_DELETE, keys::erase},
                                                     {SDLK_AC_BACK, keys::back}};
    // SDL names a letter key by its small letter, whatever Shift says, so 'a' (97) becomes 'A'
    // (65). A key that is not known here gives 0, which `pressKey` drops.
    if (code >= 'a' && code <= 'z') return code - 'a' + 'A';
    if (code >= '0' && code <= '9') return code;
    const auto found = named.find(code);
    return found == named.end() ? 0 : found->second;
}

void pressKey(const SDL_Keysym& symbol) {
    if (const int key = keyOf(symbol.sym)) sendKey(key, symbol.mod & KMOD_SHIFT, symbol.mod & (KMOD_CTRL | KMOD_GUI));
}

} // namespace

NativeWindow& NativeWindow::get() {
    static NativeWindow window;
    return window;
}

void NativeWindow::open(const WindowOptions& options) {
    // A second call changes just the size; the title and `headless` stay as first given.
    if (isOpen()) return resize(options.width, options.height);
    headless_ = options.headless;
    title_ = options.title;
    startVideo(headless_);
    const double shrink = headless_ ? 1 : shrinkToScreen(options.width, options.height);
    SDL_Window* window = SDL_CreateWindow(title_.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          int(options.width * shrink), int(options.height * shrink),
                                          SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) fail("Can't open a window");
    context_ = SDL_GL_CreateContext(window);
    if (!context_) fail("Can't start OpenGL ES 3");
    // Set only now, so that `isOpen()` means a window that has its context.
    window_ = window;
    if (!headless_) {
        SDL_GL_SetSwapInterval(1);
        showIcon(window);
    }
    // On desktops SDL begins with text input switched on, which would send text before anything
    // has asked for it.
    SDL_StopTextInput();
    measure();
    Loop::get().each(polling_, Loop::Turn::input, [this](double) { poll(); });
}

void NativeWindow::needGraphics() {
    if (!isOpen()) open({.width = width_, .height = height_, .headless = true});
    if (SDL_GL_GetCurrentContext() != context_) SDL_GL_MakeCurrent(window_, context_);
}

void NativeWindow::present() { SDL_GL_SwapWindow(window_); }

void NativeWindow::tell(const std::string& text) {
    if (!headless_) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title_.c_str(), text.c_str(), window_);
}

// `headless_` starts out true, so before opening this only records the size. On screen it merely
// asks the system, whose size event then leads through `measure` to `resized`; at density 2, 720
// pixels are asked for as 360 points.
void NativeWindow::resize(int width, int height) {
    if (headless_)
        resized(width, height);
    else
        SDL_SetWindowSize(window_, int(width / density_), int(height / density_));
}

void NativeWindow::measure() {
    int width = 0, height = 0, points = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    SDL_GetWindowSize(window_, &points, nullptr);
    // A window of 360 points with 720 pixels has density 2, which turns a mouse position of 100
    // into 200.
    density_ = points > 0 ? 1.0 * width / points : 1;
    resized(width, height);
}

void NativeWindow::resized(int width, int height) {
    // Empty sizes are dropped, so the stored ones stay at least 1, and so are repeats, so that
    // "resize" means a real change.
    if (width < 1 || height < 1 || (width == width_ && height == height_)) return;
    width_ = width;
    height_ = height;
    if (onExposed) onExposed();
    App::get().dispatchEventWith("resize");
}

void NativeWindow::poll() {
    for (SDL_Event event; SDL_PollEvent(&event);) Loop::get().event([&] { handle(event); });
}

void NativeWindow::handle(const SDL_Event& event) {
    switch (event.type) {
    case SDL_QUIT: return App::get().close();
    case SDL_APP_WILLENTERBACKGROUND: return App::get().activate(false);
    case SDL_APP_DIDENTERFOREGROUND: return App::get().activate(true);
    case SDL_WINDOWEVENT: return handleWindow(event);
    case SDL_KEYDOWN: return pressKey(event.key.keysym);
    case SDL_TEXTINPUT: return sendText(event.text.text);
    case SDL_TEXTEDITING: return sendComposition(event.edit.text, event.edit.start);
    case SDL_TEXTEDITING_EXT:
        sendComposition(event.editExt.text, event.editExt.start);
        // SDL leaves the extended text to whoever takes the event, so it must be freed, but only
        // after it was sent.
        return SDL_free(event.editExt.text);
    default: return handlePointer(event);
    }
}

/// A window that has merely lost the focus is still seen, so only a minimised one counts as in the background.
void NativeWindow::handleWindow(const SDL_Event& event) {
    if (headless_) return;
    switch (event.window.event) {
    case SDL_WINDOWEVENT_DISPLAY_CHANGED: // Another screen may have another density.
    case SDL_WINDOWEVENT_SIZE_CHANGED: return measure();
    case SDL_WINDOWEVENT_LEAVE: return point({PointerInput::left});
    // The button may be let go over another window; a `mouseDown_` left true would then turn later
    // hovering into dragging.
    case SDL_WINDOWEVENT_FOCUS_LOST: mouseDown_ = false; return point({PointerInput::lost});
    case SDL_WINDOWEVENT_MINIMIZED: minimised_ = true; return App::get().activate(false);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        // Only the return from the minimised state activates the app, and once, though several of
        // these events may follow one another. All of them go on to ask for a new drawing.
        if (std::exchange(minimised_, false)) App::get().activate(true);
        [[fallthrough]];
    case SDL_WINDOWEVENT_EXPOSED:
        if (onExposed) onExposed();
    }
}

void NativeWindow::handlePointer(const SDL_Event& event) {
    const auto mouse = [this](PointerInput::Kind kind, int x, int y) {
        return PointerInput{kind, 0, x * density_, y * density_};
    };
    const auto finger = [&](PointerInput::Kind kind) {
        // Adding 1 after cutting to 24 bits keeps fingers between 1 and 16777216, apart from the
        // mouse's 0.
        const int id = 1 + static_cast<int>(event.tfinger.fingerId & 0xFFFFFF);
        // Touches come as a share of the window: 0.5 of a width of 720 is 360.
        point({kind, id, 1.0 * event.tfinger.x * width_, 1.0 * event.tfinger.y * height_});
    };
    switch (event.type) {
    case SDL_MOUSEMOTION:
        return point(mouse(mouseDown_ ? PointerInput::moved : PointerInput::hover, event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        // Another button mustn't change `mouseDown_`, or it would break off or fake a drag.
        if (event.button.button != SDL_BUTTON_LEFT) return;
        mouseDown_ = event.type == SDL_MOUSEBUTTONDOWN;
        return point(mouse(mouseDown_ ? PointerInput::down : PointerInput::up, event.button.x, event.button.y));
    case SDL_MOUSEWHEEL: {
        PointerInput input = mouse(PointerInput::wheel, event.wheel.mouseX, event.wheel.mouseY);
        input.wheelX = event.wheel.preciseX;
        // SDL counts turning the wheel away from the user as positive, so the sign is turned
        // round.
        input.wheelY = -event.wheel.preciseY;
        return point(input);
    }
    case SDL_FINGERDOWN: return finger(PointerInput::down);
    case SDL_FINGERMOTION: return finger(PointerInput::moved);
    case SDL_FINGERUP: return finger(PointerInput::up);
    }
}

void NativeWindow::point(const PointerInput& input) const {
    if (onPointer) onPointer(input);
}

} // namespace zizod
