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

void nowAndOn(Scope& owner, std::initializer_list<const char*> names, std::function<void()> step) {
    for (const char* name : names) on(owner, name, step);
    step();
}

void post(std::string name) { post(Event(std::move(name))); }

void post(Event&& event) { post(event); }

void post(Event& event) { Dispatcher::instance().dispatchEvent(event); }

} // namespace zizod
