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

/// What new players have before them. Tests and tours want them in the city at once.
struct Lessons {
    bool taught = false;
};

void beginOrSkip(Visit& visit) {
    if (!visit.isPerson() && !visit.realm.live<Lessons>().taught)
        visit.player().newbieStep = visit.world["veteran"]["player"]["newbieStep"].text();
}

void saveStep(Visit& visit, const std::string& step) {
    const std::string group = std::to_string(toWhole(step));
    auto finished = split(visit.player().newbieStep, ';');
    if (!std::ranges::count(finished, group)) finished.push_back(group);
    visit.player().newbieStep = join(finished, ";");
}

Ref<ListDto> firstBattle(Visit& visit) {
    const auto mine = lineupOf(visit)->member;
    // The script gives none either, and what he had would be gone with his first move.
    mine->power = 0;
    return listOf(
        Many<Ref<BattleMemberDto>>{mine, visit.world.record<BattleMemberDto>(visit.world["tutorial"]["firstEnemy"])});
}

Ref<PveRewardResult> firstReward(Visit& visit) {
    auto& kept = visit.live<FirstReward>().reply;
    if (kept) return kept;
    if (visit.account().stages.has(std::to_string(SCRIPTED_STAGE)))
        throw Refusal(Errors::INSTANCE_HAS_REWARD, "已领取过奖励");
    return kept = winStage(visit, SCRIPTED_STAGE);
}

const Feature tutorialAnswers("tutorial", [](Answers& answers) {
    answers.on(NewbieAction::saveNewbieStep, saveStep);
    answers.on(NewbieAction::newbieBattle, firstBattle);
    answers.on(NewbieAction::newbieBattleReward, firstReward);
    answers.when(Visit::created, beginOrSkip);
    answers.command("tutorial on|off         whether new players have it before them",
                    [](Realm& realm, Words& words) { realm.live<Lessons>().taught = words.next() == "on"; });
});

} // namespace
} // namespace zizod::practice
