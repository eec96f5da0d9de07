/*
 * Turns a battle's outcome into progress, reward and events. `settle` pays by the function that
 * `KINDS` holds for the battle, then reports the tally, and last calls the listeners that
 * `BattleEnd` objects have registered, which find the reward in the outcome. `progressOf` shares
 * its rules with the rewards: stars go through `holds` in both, and a lost activity pays the very
 * `rewardValue` that it shows.
 */
#include "practice/battle/outcomes.h"

#include "base/text.h"
#include "messages/activity.h"
#include "messages/contest.h"
#include "messages/guild.h"
#include "messages/qualifying.h"
#include "messages/rival.h"
#include "messages/team_battle.h"
#include "messages/tournament.h"
#include "messages/world_boss.h"
#include "practice/answers/second_chest.h"
#include "practice/battle/stage_rewards.h"
#include "practice/realm.h"
#include "rules/stakes.h"

namespace zizod::practice {
namespace {

// A condition is written as one of these numbers, a comma and a limit: "3,2" asks for at least two
// fired skills. The values belong to the data, so new ones go at the end.
enum Condition { WITHIN_ROUNDS = 1, LIFE_LEFT, SKILLS_FIRED, STRONG_HANDS };

constexpr int ROUNDS_FOR_FULL_REWARD = 10;
constexpr int BOSS_GOLD = 5000, DAMAGE_PER_GOLD = 5;
constexpr int RANKED_WIN_POINTS = 20, RANKED_LOSS_POINTS = 12;

// Built at the first call, so a `BattleEnd` that registers during static initialisation finds the
// map ready, whatever the order of the units.
std::multimap<BattleKind, void (*)(Visit&, const Outcome&)>& listeners() {
    static std::multimap<BattleKind, void (*)(Visit&, const Outcome&)> all;
    return all;
}

bool holds(const std::string& condition, const Outcome& outcome) {
    const auto numbers = wholeNumbers(condition, ',');
    // A condition without a limit holds, while one that starts with an unknown number fails below.
    if (numbers.size() < 2) return true;
    const auto strong = [](int type) { return type >= BattleResult::ModelType_TWO_PAIR; };
    switch (numbers[0]) {
    case WITHIN_ROUNDS: return outcome.rounds <= numbers[1];
    // Strictly more: "2,50" fails with exactly half the life left.
    case LIFE_LEFT: return 100 * outcome.own.lifeShare() > numbers[1];
    case SKILLS_FIRED: return outcome.tally.skillsFired >= numbers[1];
    case STRONG_HANDS: return std::ranges::count_if(outcome.tally.hands, strong) >= numbers[1];
    default: return false;
    }
}

std::string rateOf(const std::string& condition, const Outcome& outcome) {
    // "1,8" becomes "1,1" when it holds and "1,0" when it does not.
    return std::to_string(toWhole(condition)) + (holds(condition, outcome) ? ",1" : ",0");
}

void rateActivity(PveProcessResult& progress, const Outcome& outcome) {
    const bool byRounds = as<PartyBattleDto>(outcome.challenge.head)->rewardType == PartyBattleDto::RewardType_Round;
    // The current round is not yet survived, so it isn't counted.
    progress.conditionValue = byRounds ? outcome.rounds - 1 : outcome.tally.damage;
    const int64_t full = byRounds ? ROUNDS_FOR_FULL_REWARD : outcome.enemy.member->maxHp;
    const int64_t reached = outcome.won ? full : std::min<int64_t>(progress.conditionValue, full);
    // Multiplied before dividing, as whole numbers would otherwise drop to 0. Where rounds count,
    // a prize of 50 lost in round 5 pays 50 * 4 / 10 = 20.
    progress.rewardValue = outcome.challenge.prize.at(0)->count * reached / full;
}

Ref<RewardResult> stageReward(Visit& player, const Outcome& outcome) {
    if (!outcome.won) return make<RewardResult>();
    const auto& conditions = outcome.challenge.conditions;
    return winStage(player, as<PveBattleDto>(outcome.challenge.head)->instanceId,
                    {holds(conditions.at(0), outcome), holds(conditions.at(1), outcome)});
}

Ref<RewardResult> activityReward(Visit& player, const Outcome& outcome) {
    Units earned = outcome.challenge.prize;
    if (!outcome.won) {
        // Copied, because the count is overwritten and `progressOf` below still reads the full one
        // from the challenge.
        earned = {copyOf(earned.at(0))};
        earned[0]->count = progressOf(outcome)->rewardValue;
        if (earned[0]->count == 0) earned.clear();
    }
    const auto reward = make<PartyInstanceRewardResult>();
    reward->petOrItemDto = player.give(earned);
    return reward;
}

template<class Reward> Ref<RewardResult> bossReward(Visit& player, const Outcome& outcome) {
    // Pays by damage, whether the battle is won or not: 12000 damage brings 5000 + 2400 = 7400
    // gold.
    const auto reward = make<Reward>();
    reward->bossName = outcome.enemy.member->name;
    reward->damage = outcome.tally.damage;
    // Else entering and leaving at once would pay.
    reward->money = reward->damage > 0 ? BOSS_GOLD + reward->damage / DAMAGE_PER_GOLD : 0;
    player.give(GOLD, reward->money);
    return reward;
}

Ref<RewardResult> teamReward(Visit& player, const Outcome& outcome) {
    if (!outcome.won) return make<RewardResult>();
    const auto reward = make<PveTeamBattleRewardResult>();
    reward->petOrItemDto = player.give(outcome.challenge.prize);
    reward->battleResultTradeUse = {offerSecondChest(player, outcome.challenge.prize)};
    return reward;
}

Ref<RewardResult> ladderReward(Visit&, const Outcome&) {
    const auto reward = make<RivalRewardResult>();
    reward->myChange = reward->targetChange = RivalRewardResult::RankChange_Same;
    return reward;
}

Ref<RewardResult> tournamentReward(Visit&, const Outcome& outcome) {
    const auto reward = make<PvpMatchRewardResult>();
    reward->win_winCount = outcome.won;
    return reward;
}

Ref<RewardResult> rankedReward(Visit&, const Outcome&) {
    const auto reward = make<PvpQualifyingRewardResult>();
    // Both scores are told, whoever won; the account is not changed here.
    reward->win_score = RANKED_WIN_POINTS;
    reward->lost_score = RANKED_LOSS_POINTS;
    return reward;
}

Ref<RewardResult> betReward(Visit&, const Outcome& outcome) {
    const auto reward = make<BetPvp2RewardResult>();
    // Likewise tells both results and moves no points itself.
    reward->winPoint = winnings(outcome.challenge.stake, 2);
    reward->lostPoint = outcome.challenge.stake;
    return reward;
}

template<class Reward> Ref<RewardResult> blank(Visit&, const Outcome&) { return make<Reward>(); }

struct Kind {
    Ref<RewardResult> (*reward)(Visit&, const Outcome&);
    bool countsAsPvp = false;
};

// `settle` looks kinds up with `at`, which throws on a miss, so a new kind needs a row here even
// if its reward is blank.
const std::map<BattleKind, Kind> KINDS{
    {BattleKind::stage, {stageReward}},
    {BattleKind::activity, {activityReward}},
    {BattleKind::worldBoss, {bossReward<WorldBossRewardResult>}},
    {BattleKind::guildBoss, {bossReward<SociatyBossRewardResult>}},
    {BattleKind::expedition, {blank<RewardResult>}},
    {BattleKind::team, {teamReward}},
    {BattleKind::ladder, {ladderReward}},
    {BattleKind::tournament, {tournamentReward, true}},
    {BattleKind::ranked, {rankedReward, true}},
    {BattleKind::invitation, {blank<RewardResult>, true}},
    {BattleKind::contest, {blank<Pvp2ContestRewardResult>, true}},
    {BattleKind::bet, {betReward, true}},
    {BattleKind::random, {blank<RewardResult>}},
};

void report(Visit& player, const Tally& tally) {
    // A battle in which no hand was laid reports nothing, not even its fired skills.
    if (tally.hands.empty()) return;
    for (const int type : tally.hands) player.happened(Event::hand, type);
    player.happened(Event::hit, tally.bestBlow);
    player.happened(Event::lines, tally.mostLines);
    if (tally.skillsFired > 0) player.happened(Event::skills, tally.skillsFired);
}

} // namespace

BattleEnd::BattleEnd(BattleKind kind, void (*hear)(Visit&, const Outcome&)) { listeners().emplace(kind, hear); }

Terms termsOf(const Challenge& challenge) {
    const ZizodConfigDto& config = *World::get().tables().configDto;
    // Contests and bets can end by rounds; `Referee::turn` then decides by life.
    const bool limited = challenge.is(BattleKind::contest) || challenge.is(BattleKind::bet);
    return {.weights = BattleAI::handWeights(config.MODEL_TYPE_ATTACKS),
            .pace = challenge.pace,
            .roundLimit = limited ? config.CONTEST_MAX_ROUND : 0,
            .lesson = Lesson(challenge.lesson)};
}

Ref<PveProcessResult> progressOf(const Outcome& outcome) {
    const Challenge& challenge = outcome.challenge;
    const auto progress = make<PveProcessResult>();
    if (challenge.is(BattleKind::activity)) return rateActivity(*progress, outcome), progress;
    if (!challenge.is(BattleKind::stage)) return nullptr;
    progress->towRate = rateOf(challenge.conditions.at(0), outcome);
    progress->threeRate = rateOf(challenge.conditions.at(1), outcome);
    return progress;
}

Ref<RewardResult> settle(Visit& player, Outcome outcome) {
    const auto kind = BattleKind(outcome.challenge.kind);
    // Stored in the outcome before the listeners run, so they can see what was paid.
    outcome.reward = KINDS.at(kind).reward(player, outcome);
    report(player, outcome.tally);
    if (KINDS.at(kind).countsAsPvp) player.happened(Event::pvp);
    // A trial battle is withheld from the listeners, though its reward and events above still
    // happen.
    for (const auto& [heard, hear] : listeners())
        if (heard == kind && !outcome.challenge.trial) guarded([&] { hear(player, outcome); });
    return outcome.reward;
}

} // namespace zizod::practice
