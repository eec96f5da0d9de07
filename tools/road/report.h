#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <string>

namespace zizod::road {

class Mean {
public:
    void add(double number) {
        sum_ += number;
        most_ = std::max(most_, number);
        ++count_;
    }
    int count() const { return count_; }
    double most() const { return most_; }
    operator double() const { return count_ > 0 ? sum_ / count_ : 0; }

private:
    double sum_ = 0, most_ = 0;
    int count_ = 0;
};

/// How all players together have fared.
struct Report {
    struct Stage {
        Mean tries, level, power, lifeLeft; ///< At the first victory.
    };
    struct Level {
        Mean day, power, heroLevel, skillLevel, stars, quality, soul; ///< As they reach it.
        Mean gold, diamonds, potions, soulMaterial, places;           ///< What they go home with.
    };

    std::map<int, Stage> stages;
    std::map<int, Level> levels;
    /// The damage of a line as a share of the team's attack, by ten levels and by the type of its hand.
    std::map<int, std::map<int, Mean>> hands;
    /// Earned and spent, by ten levels and by request.
    std::map<std::string, std::map<int, int64_t>> gold;

    void print(int players) const;
};

} // namespace zizod::road
