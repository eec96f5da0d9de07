#pragma once

#include "features/random_finger.h"
#include "practice/realm_fixture.h"

namespace zizod {

namespace practice {
class Duel;
}

/// The random player's friend: a second account, without a client. He queues, invites and is invited, joins the
/// player's rooms and guild, shows hands, fights a little, leaves duels, goes away and comes back.
class RandomFriend {
public:
    RandomFriend(practice::Gateway& gateway, Dice& dice, std::function<void(std::string)> tell)
        : gateway_(gateway), dice_(dice), tell_(std::move(tell)) {}

    /// What he does in a tenth of a second, once there is a player.
    void live();
    /// He comes back by himself.
    void goAway();

private:
    void act();
    void comeBack();
    void watchDuels();

    GeneralRequest chooseRequest();
    GeneralRequest chooseTurn(practice::Duel& duel);
    /// What joins the player in whatever he does, or answers him.
    std::vector<GeneralRequest> waysToPlayer();
    /// What he could do by himself. Much of it is refused, as the moment may be.
    std::vector<GeneralRequest> ownIdeas();

    practice::Visit& self() { return here_->visit(); }

    practice::Gateway& gateway_;
    Dice& dice_;
    const std::function<void(std::string)> tell_;
    practice::Visit* player_ = nullptr;
    std::optional<OtherPlayer> here_;
    bool duelling_ = false; ///< With the player.
};

} // namespace zizod
