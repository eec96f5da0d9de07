#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>

#include "base/event.h"

namespace zizod {

/// Who the application is. Both versions are three numbers with dots between them.
struct Descriptor {
    std::string id, name, fileName, version, versionLabel;
};

/// A key went down. Whoever sets `handled` keeps it from later listeners and from the system.
struct KeyEvent : Event {
    static constexpr int ESCAPE = 27, BACK = 16777238;

    using Event::Event;
    /// A phone's back key, or Escape where no screen has taken a step back for it.
    bool goesBack() const { return key == ESCAPE || key == BACK; }

    int key = 0;
    bool shift = false, control = false, handled = false;
};

/// The running application. It posts "activate", "deactivate", "key" (a `KeyEvent`), "invoke" (data: a vector of
/// texts), "network", "resize", "close" and, once a frame even while the display is stopped, "frame".
class App : public EventDispatcher {
public:
    static App& get();

    Descriptor descriptor() const { return descriptor_; }
    void descriptor(Descriptor value) { descriptor_ = std::move(value); }

    /// What the host gave the application at its start.
    std::map<std::string, std::string> parameters() const { return hostParameters_; }
    void parameters(std::map<std::string, std::string> values) { hostParameters_ = std::move(values); }

    bool isActive() const { return active_; }

    /// Runs `step` at once while the application is active, else in order at the next activation.
    void whenActive(Scope& scope, std::function<void()> step);

    bool keepAwake() const { return awake_; }
    void keepAwake(bool on);

    /// Shows an http or https address in the system's browser; anything else is refused.
    void openUrl(std::string address);

    /// The window's way in, and the tests': the application comes to the front or leaves it.
    void activate(bool on);

    /// Posts "close" and ends the loop.
    void close();

    /// What opens an address; tests put their own here.
    std::function<void(const std::string& address)> browser;

private:
    App();

    Descriptor descriptor_;
    std::map<std::string, std::string> hostParameters_;
    std::deque<Callback<>> held_;
    bool active_ = true, awake_ = false;
};

} // namespace zizod
