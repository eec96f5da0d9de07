#pragma once

#include "messages/battle.h"
#include "views/ui101.h"

namespace zizod {

/// A tip about a player of the leaderboard: his place, and his team with the sums of its numbers.
class RankTipPanel : public Container {
public:
    /// Asks the server for the team.
    RankTipPanel(int rank, const std::string& playerId);

private:
    void showTeam(const BattleMemberDto& player);

    Ref<UI101_L_playerInfo> view_ = make<UI101_L_playerInfo>();
};

} // namespace zizod
