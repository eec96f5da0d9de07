#pragma once

#include <cstddef>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace zizod {

/// Whatever is shared by counting: records, textures, sounds, display objects. The count starts at 1, which `make`
/// takes over, so a constructor may already hand out references. Counts are not atomic: there is one thread.
class Counted {
public:
    void retain() const { ++count_; }
    void release() const {
        if (--count_ == 0) const_cast<Counted*>(this)->unreferenced();
    }
    int references() const { return count_; }

protected:
    Counted() = default;
    Counted(const Counted&) {}
    Counted& operator=(const Counted&) { return *this; }
    virtual ~Counted() = default;
    virtual void unreferenced();

private:
    mutable int count_ = 1;
};

/// Throws a `std::logic_error` that names the missing type.
[[noreturn]] void nothingThere(const std::type_info& type);

/// A counted reference that may be empty. `T` need only be complete where the object is reached. Whoever reaches for
/// one that isn't there by `->` or `*` gets an exception, so that a record which nobody missed ends one event, and not
/// the program; `get` answers a null pointer.
template<class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) { retain(); }
    Ref(const Ref& other) : object_(other.object_) { retain(); }
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template<class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Ref(const Ref<U>& other) : object_(other.object_) {
        retain();
    }
    ~Ref() {
        if (object_) object_->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return static_cast<T*>(const_cast<Counted*>(object_)); }
    T* operator->() const {
        if (!object_) [[unlikely]]
            nothingThere(typeid(T));
        return get();
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return object_ != nullptr; }

    template<class U> bool operator==(const Ref<U>& other) const { return object_ == other.object_; }
    bool operator==(const Counted* other) const { return object_ == other; }

private:
    template<class> friend class Ref;
    template<class U, class... A> friend Ref<U> make(A&&...);

    void retain() const {
        if (object_) object_->retain();
    }

    const Counted* object_ = nullptr;
};

/// The one place where counted objects come into being.
template<class T, class... A> Ref<T> make(A&&... arguments) {
    Ref<T> made;
    made.object_ = new T(std::forward<A>(arguments)...);
    return made;
}

/// The same object as a `T`; empty when it is something else.
template<class T, class U> Ref<T> as(const Ref<U>& object) { return dynamic_cast<T*>(object.get()); }
template<class T> Ref<T> as(Counted& object) { return dynamic_cast<T*>(&object); }

} // namespace zizod
