#pragma once

#include <concepts>
#include <memory>

namespace zizod {

template<auto release> struct Releaser {
    template<class T> void operator()(T* object) const {
        if constexpr (std::invocable<decltype(release), T*>)
            release(object);
        else
            release(&object);
    }
};

/// Owns an object of a C library; `release` is the library's function that frees it.
template<class T, auto release> using Owned = std::unique_ptr<T, Releaser<release>>;

} // namespace zizod
