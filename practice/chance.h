#pragma once

#include <cstdint>
#include <iterator>
#include <random>

namespace zizod::practice {

/// The gateway's one source of chance: the same seed gives the same game. It also serves `std::shuffle` and `sample`.
class Chance : public std::mt19937 {
public:
    explicit Chance(uint32_t seed) : std::mt19937(seed) {}

    /// Both ends included.
    int between(int least, int most) { return std::uniform_int_distribution(least, most)(*this); }
    /// True in so many cases of a hundred.
    bool percent(double cases) { return std::uniform_real_distribution(0.0, 100.0)(*this) < cases; }
    /// Throws for an empty list.
    template<class List> auto pick(const List& list) { return list.at(between(0, std::max<int>(list.size(), 1) - 1)); }
    /// For what has a generator of its own, such as a battle.
    uint32_t nextSeed() { return (*this)(); }
};

} // namespace zizod::practice
