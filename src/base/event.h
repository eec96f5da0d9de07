#pragma once

#include "base/disposable.h"
#include "base/step.h"

#include <any>
#include <string>
#include <string_view>
#include <vector>

namespace zizod {

class EventDispatcher;

/// Something that happened, under a name. Features derive kinds of their own.
struct Event {
    explicit Event(std::string type, bool bubbles = false, std::any data = {})
        : type(std::move(type)), bubbles(bubbles), data(std::move(data)) {}
    virtual ~Event() = default;

    /// The data, or null when it holds something else.
    template<class T> const T* get() const { return std::any_cast<T>(&data); }
    /// The other listeners of this object still hear the event, its parents don't.
    void stopPropagation() { stopped = true; }

    std::string type;
    bool bubbles;
    std::any data;
    EventDispatcher* target = nullptr;
    EventDispatcher* currentTarget = nullptr;
    bool stopped = false;
};

/// Tells its listeners at once, in order of registration. One that is added meanwhile waits for the next event, one
/// that is removed is skipped.
class EventDispatcher : public Disposable {
public:
    /// One more listener.
    Task addEventListener(Scope& owner, std::string type, Step<Event> step);
    /// A listener in place of the one that this scope set before.
    Task setEventListener(Scope& owner, std::string type, Step<Event> step);
    /// Those of a type, or all.
    void removeEventListeners(std::string_view type = {});
    bool hasEventListener(std::string_view type) const;

    void dispatchEvent(Event& event);
    void dispatchEventWith(std::string type, bool bubbles = false, std::any data = {});

protected:
    /// Who hears a bubbling event next.
    virtual EventDispatcher* bubblesTo() const { return nullptr; }
    void releaseParts() override;

private:
    struct Listener {
        std::string type;
        Callback<Event&> call;
        bool replaceable;
    };

    Task listen(Scope& owner, std::string type, Step<Event> step, bool replaceable);
    void tellListeners(Event& event);

    std::vector<Listener> listeners_;
};

} // namespace zizod
