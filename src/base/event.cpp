/*
 * Registers listeners as callbacks under their owners' scopes, and passes an event to those of its
 * type, then up the chain of parents if it bubbles. A listener whose scope has ended stays in the
 * list as a dead entry until the next registration sweeps it out. Each object on the way calls a
 * copy of its matching callbacks, so handlers may add and remove listeners meanwhile.
 */
#include "base/event.h"

#include <algorithm>

namespace zizod {

Task EventDispatcher::addEventListener(Scope& owner, std::string type, Step<Event> step) {
    return listen(owner, std::move(type), std::move(step), false);
}

Task EventDispatcher::setEventListener(Scope& owner, std::string type, Step<Event> step) {
    const auto former = std::ranges::find_if(listeners_, [&](const Listener& listener) {
        return listener.replaceable && listener.call.under(owner) && listener.type == type;
    });
    // `listen` erases the cancelled entry, so `former` is no longer valid after that call.
    if (former != listeners_.end()) former->call.cancel();
    return listen(owner, std::move(type), std::move(step), true);
}

Task EventDispatcher::listen(Scope& owner, std::string type, Step<Event> step, bool replaceable) {
    if (disposed() || !step) return {};
    std::erase_if(listeners_, [](const Listener& listener) { return !listener.call.active(); });
    const Callback<Event&> call(owner, static_cast<Callback<Event&>::Function&&>(step));
    listeners_.push_back({std::move(type), call, replaceable});
    return call;
}

void EventDispatcher::removeEventListeners(std::string_view type) {
    // By index: freeing a closure may run code that listens anew.
    for (size_t i = 0; i < listeners_.size(); ++i)
        if (type.empty() || listeners_[i].type == type) listeners_[i].call.cancel();
}

bool EventDispatcher::hasEventListener(std::string_view type) const {
    return std::ranges::any_of(
        listeners_, [&](const Listener& listener) { return listener.call.active() && listener.type == type; });
}

void EventDispatcher::dispatchEvent(Event& event) {
    event.target = this;
    event.stopped = false;
    if (!event.bubbles) return tellListeners(event);

    std::vector<Ref<EventDispatcher>> chain;
    // The references keep every link alive and the route fixed, even when a handler takes an
    // object out of its parent.
    for (EventDispatcher* link = this; link; link = link->bubblesTo()) chain.emplace_back(link);
    for (const auto& link : chain) {
        link->tellListeners(event);
        if (event.stopped) return;
    }
}

void EventDispatcher::dispatchEventWith(std::string type, bool bubbles, std::any data) {
    // A bubbling event goes on without listeners here, since a parent may have some.
    if (!bubbles && listeners_.empty()) return;
    Event event(std::move(type), bubbles, std::move(data));
    dispatchEvent(event);
}

void EventDispatcher::tellListeners(Event& event) {
    std::vector<Callback<Event&>> calls;
    for (const Listener& listener : listeners_)
        if (listener.type == event.type) calls.push_back(listener.call);
    for (const auto& call : calls) {
        // Set anew before each call, since a handler may have dispatched the same event elsewhere.
        event.currentTarget = this;
        call(event);
    }
}

void EventDispatcher::releaseParts() {
    // Clearing alone would only drop handles: the owners' scopes would still hold the callbacks.
    removeEventListeners();
    listeners_.clear();
}

} // namespace zizod
