#pragma once

#include "base/event.h"
#include "shell/notification.h"

namespace zizod {

/// The one hub for notifications: data holders post what has changed, and the windows that show it listen.
/// Listeners run inside the call that posts. Use it through `on` and `post`.
class Dispatcher : public EventDispatcher {
public:
    /// For who wants to announce that the game is ready; the game itself doesn't.
    static constexpr auto GAME_INIT = "GAME_INIT";

    static Dispatcher& instance();
};

/// Hears a notification for as long as the owner lives. The step takes the event, its own kind of event, or nothing.
Task on(Scope& owner, std::string name, Step<Event> step);

/// Runs `step` now and at each of these notifications.
void nowAndOn(Scope& owner, std::initializer_list<const char*> names, std::function<void()> step);

void post(std::string name);

/// What all other forms come down to.
void post(Event&& event);
void post(Event& event);

/// The step takes the notification's data, or nothing.
template<class Data>
Task on(Scope& owner, Notification<Data> notification, std::type_identity_t<Step<const Data>> step) {
    return on(owner, notification.name, [step](Event& event) { step(std::any_cast<const Data&>(event.data)); });
}

template<class Data> void post(Notification<Data> notification, std::type_identity_t<Data> data) {
    post(Event(notification.name, false, std::move(data)));
}

} // namespace zizod
