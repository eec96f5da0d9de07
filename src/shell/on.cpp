#include "shell/on.h"

namespace zizod {

Dispatcher& Dispatcher::instance() {
    // It outlives a sign-in, since its listeners end with scopes of their own.
    static const Ref<Dispatcher> hub = make<Dispatcher>();
    return *hub;
}

Task on(Scope& owner, std::string name, Step<Event> step) {
    return Dispatcher::instance().addEventListener(owner, std::move(name), std::move(step));
}

void post(std::string name, std::any data) { post(Event(std::move(name), false, std::move(data))); }

void post(Event&& event) { post(event); }

void post(Event& event) { Dispatcher::instance().dispatchEvent(event); }

} // namespace zizod
