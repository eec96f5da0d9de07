#pragma once

#include "base/scope.h"

namespace zizod {

/// A counted object with an end of its own. When its last reference goes it is disposed and freed, but only after the
/// running event, so `this` stays good in the handler in which it died.
class Disposable : public Counted {
public:
    /// In order: `detach`, `onDispose`, the scope ends, `releaseParts`. A second call does nothing.
    void dispose();
    bool disposed() const { return state_ == State::disposed; }
    /// Ends with `dispose()`.
    Scope& scope() { return scope_; }

    /// Disposes and frees all that nobody holds any more. The loop calls it after each event.
    static void sweep();

protected:
    Disposable() = default;
    ~Disposable() override;

    /// Leaves whatever it hangs in, while all listeners still hear.
    virtual void detach() {}
    /// A subclass's own part; runs once, while the object still works.
    virtual void onDispose() {}
    /// Lets go of listeners and children. An override calls its base.
    virtual void releaseParts() {}

private:
    template<class> friend class Weak;
    struct Anchor : Counted {
        Disposable* object = nullptr;
    };
    enum class State : char { alive, disposing, disposed };

    void unreferenced() final;
    Ref<Anchor> anchor();

    State state_ = State::alive;
    bool awaitsSweep_ = false;
    Scope scope_;
    Ref<Anchor> anchor_;
};

/// For registries: knows an object without holding it. Empty once the object is disposed or gone.
template<class T> class Weak {
public:
    Weak() = default;
    Weak(T* object) : anchor_(object ? static_cast<Disposable*>(object)->anchor() : nullptr) {}
    template<class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Weak(const Ref<U>& object) : Weak(object.get()) {}

    Ref<T> lock() const {
        Disposable* object = anchor_ ? anchor_->object : nullptr;
        if (!object || object->disposed() || object->references() == 0) return {};
        return static_cast<T*>(object);
    }

private:
    Ref<Disposable::Anchor> anchor_;
};

} // namespace zizod
