#pragma once

#include "base/event.h"

namespace zizod {

/// The one hub for notifications: data holders post what has changed, and the windows that show it listen.
/// Listeners run inside the call that posts. Use it through `on` and `post`.
class Dispatcher : public EventDispatcher {
public:
    static Dispatcher& instance();
};

/// Hears a notification for as long as the owner lives. The step takes the event, its own kind of event, or nothing.
Task on(Scope& owner, std::string name, Step<Event> step);

void post(std::string name, std::any data = {});

/// Posts an event of a kind of its own, such as a `HeroEvent`.
void post(Event&& event);
void post(Event& event);

} // namespace zizod
