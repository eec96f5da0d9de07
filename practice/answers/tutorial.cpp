#include "base/text.h"
#include "connector/actions/newbie_action.h"
#include "practice/answers.h"
#include "practice/battle/lineups.h"
#include "practice/battle/stage_rewards.h"

namespace zizod::practice {
namespace {

/// The client decides this stage's first battle.
constexpr int SCRIPTED_STAGE = 9001;

/// Kept for a client that has missed it and asks again.
struct FirstReward {
    Ref<PveRewardResult> reply;
};

void saveStep(Visit& visit, const std::string& step) {
    const std::string group = std::to_string(toWhole(step));
    auto finished = split(visit.player().newbieStep, ';');
    if (!std::ranges::count(finished, group)) finished.push_back(group);
    visit.player().newbieStep = join(finished, ";");
}

Ref<ListDto> firstBattle(Visit& visit) {
    return listOf(Many<Ref<BattleMemberDto>>{
        lineupOf(visit)->member, visit.world.record<BattleMemberDto>(visit.world["tutorial"]["firstEnemy"])});
}

Ref<PveRewardResult> firstReward(Visit& visit) {
    auto& kept = visit.live<FirstReward>().reply;
    if (kept) return kept;
    if (visit.account().stages.has(std::to_string(SCRIPTED_STAGE)))
        throw Refusal(Errors::INSTANCE_HAS_REWARD, "已领取过奖励");
    return kept = winStage(visit, SCRIPTED_STAGE);
}

const Feature feature("tutorial", [](Answers& answers) {
    answers.on(NewbieAction::saveNewbieStep, saveStep);
    answers.on(NewbieAction::newbieBattle, firstBattle);
    answers.on(NewbieAction::newbieBattleReward, firstReward);
});

} // namespace
} // namespace zizod::practice
