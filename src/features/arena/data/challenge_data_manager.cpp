/*
 * Holds the ladder's records for the session and sends the requests that read or change them. A
 * fetched standing and one changed by a purchase or a battle both pass through `keepStanding`, so
 * the red dot and the listeners follow the stored value. Changes are made from the server's reply,
 * not when the request goes out.
 */
#include "features/arena/data/challenge_data_manager.h"

#include "connector/actions/rival_action.h"
#include "game/data/fetched.h"
#include "game/data/red_dots.h"
#include "game/gain.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

using Tier = RivalScoreRewardDto;

struct LadderState {
    Ref<RivalDto> standing;
    Ref<ListDto> rankRewards;
};

LadderState& ladder() { return Session::get<LadderState>(); }

void keepStanding(const Ref<RivalDto>& standing) {
    ladder().standing = standing;
    RedDots::set(LabelDto::LabelEnum_Rival, standing->quota > 0);
    post(ChallengeDataManager::CHANGED);
}

// Edits the held record in place, then stores it again for the sake of the red dot and the
// notification. Without a record there is nothing to correct, and the step is skipped.
void changeStanding(const std::function<void(RivalDto&)>& step) {
    const auto standing = ladder().standing;
    if (!standing) return;
    step(*standing);
    keepStanding(standing);
}

} // namespace

Ref<RivalDto> ChallengeDataManager::rivalDto() { return ladder().standing; }

void ChallengeDataManager::askChallenge(Callback<> done) {
    fetchInto(RivalAction::rival(), "", keepStanding, std::move(done));
}

void ChallengeDataManager::buyQuota() {
    ask(RivalAction::buyQuota(), gettext("购买挑战次数")).apply([](BuyRivalQuotaDto& reply) {
        changeStanding([&](RivalDto& standing) {
            standing.quota = reply.quota;
            standing.buyQuotaTimes = reply.buyQuotaTimes;
        });
    });
}

void ChallengeDataManager::startBattle(const std::string& rivalId, Callback<Ref<PvpBattleDto>> started) {
    ask(RivalAction::battle(rivalId)).apply([started](PvpBattleDto& battle) {
        // Raising the quota to at least 1 before subtracting keeps it from going below zero: 3
        // becomes 2, and 0 stays 0. It comes before `started`, so that the callback sees the
        // reduced number.
        changeStanding([](RivalDto& standing) { standing.quota = std::max(standing.quota, 1) - 1; });
        started(&battle);
    });
}

std::vector<Ref<RivalRankRewardDto>> ChallengeDataManager::rankRewardData() {
    return itemsOf<RivalRankRewardDto>(ladder().rankRewards);
}

void ChallengeDataManager::requestRankRewards(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) { ladder().rankRewards = reply; };
    fetchOnce(ladder().rankRewards, RivalAction::rankRewards(), "", keep, std::move(done));
}

void ChallengeDataManager::claim(Ref<RivalScoreDto> score, int tierId, Callback<> done) {
    const auto keep = [score](const Ref<GetScoreRewardDto>& reply) {
        gain(reply->reward);
        // The tier is looked up by the id in the reply, and `score` is shared with the caller, who
        // sees the new status.
        if (const auto tier = firstWith(score->rewards, &Tier::id, reply->rewardId))
            tier->status = Tier::RewardStatus_HasReward;
        // Has to follow the status change, or the tier just claimed would keep the dot lit.
        RedDots::set(LabelDto::LabelEnum_RivalScore,
                     bool(firstWith(score->rewards, &Tier::status, Tier::RewardStatus_CanReward)));
    };
    fetchInto(RivalAction::getScoreReward(tierId), "积分", keep, std::move(done));
}

} // namespace zizod
