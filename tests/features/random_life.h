#pragma once

#include "features/random_friend.h"
#include "features/whereabouts.h"
#include "practice/bad_line.h"
#include "practice/gateway.h"

#include <set>

namespace zizod {

/// How a random player lives: what his hand does, what goes wrong meanwhile, and his diary of both. $ZIZOD_SEED makes
/// it another life, and $ZIZOD_STEPS a longer one. When it ends badly it prints the seed and his last steps.
class RandomLife {
public:
    /// How long the gateway may take to answer, and the line to bring it: each longer than anybody waits.
    static constexpr Ms SLOWEST_ANSWER{45'000}, SLOWEST_LINE{60'000};

    /// What a test knows of the place in which it lets him loose.
    struct Place {
        std::string name; ///< Of his account, and of his diary, which is kept in $ZIZOD_PICTURES.
        std::function<bool()> isHome;
        /// Does what the moment asks of somebody who knows the game; false when that is nothing in particular.
        std::function<bool()> actWell = [] { return false; };
        BadLine* line = nullptr; ///< Through which he plays, so that more goes wrong.
    };

    RandomLife(practice::Gateway& gateway, Place place);
    ~RandomLife();

    /// Whether he has taken all his steps, or a check has failed.
    bool over(int usualSteps) const;
    /// So many steps among all troubles, or fewer once `tired`.
    void play(
        size_t steps, const std::function<bool()>& tired = [] { return false; });
    /// In peace. It fails the test when he can't get there.
    void goHome();

    /// $ZIZOD_SEED, or 1.
    static int seed();
    /// The city is there, takes touches and awaits nothing.
    static bool inCity();

    void tell(const std::string& what);
    std::string story() const;

    Dice dice;
    RandomFriend companion;
    int steps = 0;

private:
    bool isLineClear() const;
    void act();
    void suffer();
    void perhapsTrouble(const std::string& path);
    void dropLink();
    void spoilLine();
    void letTimePass();
    void bringNews();
    void goAway();
    void wait(double seconds);
    void lookRound();

    practice::Gateway& gateway_;
    const Place place_;
    const std::function<void(const std::string&)> browserBefore_;
    RandomFinger finger_;
    Whereabouts whereabouts_;
    std::vector<std::string> told_;
    std::set<std::string> seen_;
    Ms lastAnswer_{}; ///< When all that is delayed will have come.
    bool troubled_ = false;
    bool deceived_ = false; ///< Some record was not as the gateway had sent it.
    Scope scope_;
};

} // namespace zizod
