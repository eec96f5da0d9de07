#pragma once

#include "practice/battle/battles.h"

namespace zizod::practice {

/// Rock, paper, scissors for the first move of a duel. A draw is played again; people, and players who take too long,
/// show a hand by chance.
class HandGame : public Counted {
public:
    /// Empty while the account is in none.
    static Ref<HandGame>& of(Visit& player);

    HandGame(Realm& realm, const Ref<Challenge>& challenge, std::function<void()> decided);

    void show(Visit& player, int32_t hand);
    void close();

private:
    void awaitHands();
    void compare();

    Realm& realm_;
    const Ref<Challenge> challenge_;
    const std::function<void()> decided_;
    const std::array<Visit*, 2> players_;
    std::array<int32_t, 2> hands_{};
    Scope waiting_;
};

} // namespace zizod::practice
