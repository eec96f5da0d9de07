#pragma once

#include <functional>
#include <type_traits>

namespace zizod {

namespace detail {
template<class R, class C, class A> A argumentOf(R (C::*)(A) const);
template<class R, class C, class A> A argumentOf(R (C::*)(A));
} // namespace detail

/// A function that takes what happened, or nothing. It may also name the kind that it expects, as in
/// `[](TouchEvent& touch) { … }`; being called with another kind is an error.
template<class What> struct Step : std::function<void(What&)> {
    Step() = default;
    Step(std::nullptr_t) {}
    template<class F, class = std::enable_if_t<!std::is_same_v<F, Step>>>
    Step(F step) : std::function<void(What&)>(adapt(std::move(step))) {}

private:
    template<class F> static std::function<void(What&)> adapt(F step) {
        if constexpr (std::is_same_v<F, std::function<void()>>) {
            if (!step) return {};
        }
        if constexpr (std::is_invocable_v<F&>) {
            return [step = std::move(step)](What&) mutable { step(); };
        } else if constexpr (std::is_invocable_v<F&, What&>) {
            return step;
        } else {
            using Kind = decltype(detail::argumentOf(&F::operator()));
            return [step = std::move(step)](What& what) mutable { step(dynamic_cast<Kind>(what)); };
        }
    }
};

} // namespace zizod
