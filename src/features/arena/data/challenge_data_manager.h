#pragma once

#include "base/scope.h"
#include "messages/rival.h"

namespace zizod {

/// The player's standing on the rival ladder.
class ChallengeDataManager {
public:
    static constexpr auto CHANGED = "challenge_update";

    /// None until it is fetched.
    static Ref<RivalDto> rivalDto();
    static void askChallenge(Callback<> done = {});
    static void buyQuota();
    /// Uses up an attempt, and hands on the battle's record.
    static void startBattle(const std::string& rivalId, Callback<Ref<PvpBattleDto>> started);

    /// The daily rewards by rank; empty until they are fetched, which happens once.
    static std::vector<Ref<RivalRankRewardDto>> rankRewardData();
    static void requestRankRewards(Callback<> done);

    /// Takes the reward of one tier, and marks it in `score`.
    static void claim(Ref<RivalScoreDto> score, int tierId, Callback<> done);
};

} // namespace zizod
