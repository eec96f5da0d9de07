#pragma once

#include <initializer_list>
#include <utility>
#include <vector>

namespace zizod {

/// A record's list. The server means different things by an empty list and by none at all, so this vector also knows
/// whether it is missing. It starts out missing; a missing list reads as an empty one.
template<class T> class Many : public std::vector<T> {
public:
    Many() = default;
    Many(std::initializer_list<T> items) : std::vector<T>(items), given_(true) {}
    Many(std::vector<T> items) : std::vector<T>(std::move(items)), given_(true) {}

    bool missing() const { return !given_ && this->empty(); }

    /// Leaves an empty list, where `= {}` leaves a missing one.
    void clear() {
        std::vector<T>::clear();
        given_ = true;
    }

private:
    bool given_ = false;
};

} // namespace zizod
