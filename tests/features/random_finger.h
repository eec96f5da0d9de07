#pragma once

#include "display/display_object.h"

#include <map>
#include <random>

namespace zizod {

/// Dice that fall the same way for a seed, with every standard library.
class Dice {
public:
    explicit Dice(uint32_t seed) : engine_(seed) {}

    size_t below(size_t count) { return engine_() % count; }
    bool oneIn(size_t count) { return below(count) == 0; }
    double between(double least, double most) { return least + (most - least) * double(below(1001)) / 1000; }
    const auto& anyOf(const auto& choices) { return choices[below(std::size(choices))]; }

private:
    std::mt19937 engine_;
};

/// The hand of the random player. It says what it is about to do, and lets no time pass after that.
class RandomFinger {
public:
    RandomFinger(Dice& dice, std::function<void(std::string)> tell) : dice_(dice), tell_(std::move(tell)) {}

    /// Taps, taps twice, holds or drags: mostly something that listens for touches, sometimes just anywhere.
    void doAnything();
    /// Taps something that looks as if it closed or confirmed; false when nothing of the kind is in reach.
    bool tapWayOut();

private:
    struct Target {
        Ref<DisplayObject> object;
        Point spot;
    };

    std::optional<Target> leastKnown(const std::vector<Ref<DisplayObject>>& objects);
    std::optional<Target> anyInReach(std::vector<Ref<DisplayObject>> objects);
    Point anywhereIn(const Rect& area);
    void announce(const char* gesture, const Target& target) const;
    void tap(const Target& target);
    void hold(const Target& target);
    void drag(const Target& target);
    void type();

    Dice& dice_;
    std::function<void(std::string)> tell_;
    std::map<std::string, int> touched_; ///< By its path.
};

} // namespace zizod
