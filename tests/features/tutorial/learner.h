#pragma once

#include "features/player_fixture.h"

namespace zizod {

/// A new player with the whole tutorial before him, who does what its hand and its words ask for.
struct Learner : PlayerFixture {
    /// `finished` names the groups that lie behind him.
    explicit Learner(const std::string& finished = "");
    ~Learner() override;

    /// Goes on until the group is finished, or one of its steps reached; fails the test when he gets no further.
    void learn(int group, int step = 0);
    /// One moment of it: a touch, and what it sets off.
    void goOn();
    /// The gateway drops the link, and an alert that he can touch offers to connect again.
    void loseLink();
    void connectAgain();

    /// The same account, signed in again with its groups as the gateway has them.
    void comeBack();
};

} // namespace zizod
