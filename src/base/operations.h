#pragma once

#include <any>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace zizod {

/// The operations of a class by their names, for callers that know one only as a text.
template<class Owner> class Operations {
public:
    /// Each in the type that the operation takes; a literal serves as a text. Those left out are empty, 0 or false.
    using Arguments = std::vector<std::any>;

    template<class Class, class Result, class... Parameters>
    Operations& add(const std::string& name, Result (Class::*function)(Parameters...)) {
        return add(name, [function](Owner& owner, const Arguments& given) {
            return run(owner, function, given, std::index_sequence_for<Parameters...>());
        });
    }
    Operations& add(const std::string& name, std::function<std::any(Owner&, const Arguments&)> call) {
        calls_[name] = std::move(call);
        return *this;
    }

    /// What the operation returns. Empty when it returns nothing, and when there is none of that name.
    std::any call(Owner& owner, const std::string& name, const Arguments& given) const {
        const auto found = calls_.find(name);
        return found == calls_.end() ? std::any() : found->second(owner, given);
    }

private:
    template<class T> static T argument(const Arguments& given, size_t place) {
        if (place >= given.size() || !given[place].has_value()) return T{};
        if constexpr (std::is_same_v<T, std::string>)
            if (const auto* literal = std::any_cast<const char*>(&given[place])) return *literal;
        if constexpr (std::is_enum_v<T>)
            if (const auto* number = std::any_cast<int>(&given[place])) return T(*number);
        return std::any_cast<T>(given[place]);
    }

    template<class Class, class Result, class... Parameters, size_t... place>
    static std::any run(Owner& owner, Result (Class::*function)(Parameters...), [[maybe_unused]] const Arguments& given,
                        std::index_sequence<place...>) {
        const auto call = [&] { return (owner.*function)(argument<std::decay_t<Parameters>>(given, place)...); };
        if constexpr (!std::is_void_v<Result>) return call();
        call();
        return {};
    }

    std::map<std::string, std::function<std::any(Owner&, const Arguments&)>> calls_;
};

} // namespace zizod
