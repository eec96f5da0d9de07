/*
 * Turns the window's changes of state into events on the one App, and holds back steps that must
 * wait until the application is active. whenActive fills the queue held_, and activate empties it
 * after "activate" has been posted.
 */
#include "platform/app.h"

#include "platform/http.h"
#include "platform/loop.h"

#include <SDL.h>

namespace zizod {

App::App() : descriptor_{"com.trelo.zizod", "星牌传说", "zizod", ZIZOD_VERSION, ZIZOD_VERSION} {
    browser = [](const std::string& address) {
        if (SDL_OpenURL(address.c_str()) != 0) logLine(std::string("Can't open the browser: ") + SDL_GetError());
    };
    Loop::get().each(scope(), Loop::Turn::outside,
                     [this](double) { Loop::get().event([this] { dispatchEventWith("frame"); }); });
}

App& App::get() {
    static App app;
    return app;
}

void App::whenActive(Scope& scope, std::function<void()> step) {
    const Callback<> call(scope, std::move(step));
    // An empty queue is required too: a step asked for while activate is still working through
    // held_ must not overtake those already waiting.
    if (active_ && held_.empty()) return call.once();
    held_.push_back(call);
}

void App::keepAwake(bool on) {
    awake_ = on;
    on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void App::openUrl(std::string address) {
    if (isWebAddress(address)) return browser(address);
    logLine("Refused to open an address that is neither http nor https.");
}

void App::activate(bool on) {
    if (std::exchange(active_, on) == on) return;
    Loop::get().event([&] { dispatchEventWith(on ? "activate" : "deactivate"); });
    // Looks at active_ again before each step, because a step may itself deactivate the
    // application; the rest then wait for the next activation.
    while (active_ && !held_.empty()) {
        const Callback<> next = held_.front();
        held_.pop_front();
        Loop::get().event([&] { next.once(); });
    }
}

void App::close() {
    Loop::get().event([this] { dispatchEventWith("close"); });
    Loop::get().quit();
}

} // namespace zizod
