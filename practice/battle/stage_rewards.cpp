/*
 * Works out what a stage pays and whether it may be fought. The account holds one number per
 * passed stage: its presence tells a first win from a later one, and its value gives the stars.
 * `winStage` ties the rest together, from the drops and the stars to the experience of player and
 * team and the attempt used up. Attempts are kept in a record of the day and don't concern main
 * stages.
 */
#include "practice/battle/stage_rewards.h"

#include "practice/battle/challenges.h"
#include "practice/hero_levels.h"
#include "practice/hero_numbers.h"
#include "practice/realm.h"
#include "rules/items.h"
#include "rules/stages.h"

namespace zizod::practice {
namespace {

// A stage that costs 6 stamina gives 2 * 6 = 12 to the player and 6 * 12 = 72 to each hero of the
// team.
constexpr int EXPERIENCE_PER_STAMINA = 2, HERO_EXPERIENCE_FACTOR = 6;

struct StageAttempts : Record {
    Value used; // by the id of an elite stage; the equipment stages share theirs
    RECORD(StageAttempts, Record, "practice.StageAttempts", used)
};

/// The account has the number of a stage's stars. Two are the win and the second goal, unless the stage is named here.
struct StageGoals : Record {
    Many<int32_t> thirdAlone;
    RECORD(StageGoals, Record, "practice.StageGoals", thirdAlone)
};
SAVED_RECORDS(StageAttempts, StageGoals)

/// Goals add up over the battles; of an elite stage the best battle counts.
void keepStars(Visit& player, const InstanceDto& stage, Stars won) {
    const Stars before = starsOf(player, stage.id);
    // With the second goal kept from before and the third won now, an ordinary stage gets both. An
    // elite stage keeps the better battle whole; at equal stars the new one counts.
    if (stage.type != InstanceDto::InstanceType_Boss)
        won = {won.second || before.second, won.third || before.third};
    else if (won.second + won.third < before.second + before.third)
        won = before;
    player.account().stages.set(std::to_string(stage.id), 1 + won.second + won.third);
    auto& thirdAlone = player.state<StageGoals>().thirdAlone;
    // Erased first, so that a stage isn't named twice and one that has gained the second goal
    // drops out.
    std::erase(thirdAlone, stage.id);
    if (won.third && !won.second) thirdAlone.push_back(stage.id);
}

std::string attemptsKey(const InstanceDto& stage) {
    return stage.type == InstanceDto::InstanceType_Equip ? "equip" : std::to_string(stage.id);
}

double dropPercent(const Ref<PackUnitDto>& unit) {
    const auto stack = as<ZizodPackItemDto>(unit);
    const auto gear = as<PackRuneDto>(unit);
    const bool fragment = stack && isHeros(*stack->item);
    // Gold, fragments and whatever is neither stack nor gear get the full 100 percent. For the
    // rest, quality counts from 1: quality 3 reads the entry at index 2.
    if (unit->staticId == GOLD || fragment || (!stack && !gear)) return 100;
    const int quality = stack ? stack->item->quality : gear->rune->quality;
    return World::get()["stages"]["dropPercent"][size_t(quality - 1)].number();
}

Ref<PetRewardResult> train(Visit& player, const Ref<PetDto>& hero, int experience, PetOrItemDto& bundle) {
    const auto reward = make<PetRewardResult>();
    reward->uniqueId = hero->uniqueId;
    // `giveExperience` changes the hero in place, so the old numbers have to be copied first.
    reward->beforeGrade = hero->grade;
    reward->beforeExp = hero->exp;
    reward->beforeMaxExp = hero->updateExp;
    reward->addExp = giveExperience(player, *hero, experience);
    reward->afterGrade = hero->grade;
    reward->afterExp = hero->exp;
    reward->afterMaxExp = hero->updateExp;
    heroChanged(player, hero, &bundle);
    return reward;
}

bool isReached(Visit& player, const std::string& stagesBefore) {
    return allPassed(stagesBefore, [&](int stage) { return player.account().stages.has(std::to_string(stage)); });
}

} // namespace

Stars starsOf(Visit& player, int stageId) {
    const int count = player.account().stages[std::to_string(stageId)].whole();
    // A stored 2 alone doesn't tell which goal was reached; the list does.
    if (count == 2 && std::ranges::count(player.state<StageGoals>().thirdAlone, stageId)) return {false, true};
    return {count >= 2, count >= 3};
}

void requireOpen(Visit& player, const InstanceDto& stage, int wins) {
    if (!isReached(player, stage.preInstanceId)) throw Refusal(Errors::PRE_INSTANCE_NOT_PASS, "请先通关前面的副本");
    if (!stage.repeat && player.account().stages.has(std::to_string(stage.id)))
        throw Refusal(Errors::INSTANCE_NOT_REPEAT, "这个副本不能重复挑战");
    // Without a limit `value_or` puts in `wins` itself, and wins < wins is false, so the stage
    // passes.
    if (attemptsLeft(player, stage).value_or(wins) < wins)
        throw Refusal(Errors::BOSS_INSTANCE_NOT_ENOUGH, "今日挑战次数已用完");
}

Units dropsOf(Visit& player, const InstanceDto& stage) {
    Units drops;
    // What a lesson after this stage needs must not hang on chance.
    if (!player.account().stages.has(std::to_string(stage.id)))
        drops = player.world.list<PackUnitDto>(player.world["tutorial"]["firstWin"][std::to_string(stage.id)]);
    for (const auto& unit : stage.rewardItems)
        if (player.realm.chance.percent(dropPercent(unit))) drops.push_back(unit);
    return drops;
}

Ref<PveRewardResult> winStage(Visit& player, int stageId, Stars stars) {
    const auto stage = stageOf(stageId);
    const ZizodPlayerDto& me = player.player();
    const auto reward = make<PveRewardResult>();
    reward->instanceName = stage->name;
    reward->score = 1 + stars.second + stars.third;
    reward->star = "1," + std::to_string(stars.second) + "," + std::to_string(stars.third);
    // Must come before `keepStars`, which stores the win; after it, `dropsOf` would no longer see
    // a first win.
    const Units drops = dropsOf(player, *stage);
    keepStars(player, *stage, stars);

    // `me` refers to the player's own record, so the old numbers must be read before `give` and
    // the new ones after it.
    reward->beforeGrade = me.grade;
    reward->beforeExp = me.exp;
    reward->beforeMaxExp = me.maxExp;
    const int experience = EXPERIENCE_PER_STAMINA * stage->needStrength;
    reward->petOrItemDto = player.give(drops);
    player.give(EXPERIENCE, experience);
    reward->afterGrade = me.grade;
    reward->afterExp = me.exp;
    for (const auto& hero : teamOf(player.account()))
        reward->petReward.push_back(train(player, hero, HERO_EXPERIENCE_FACTOR * experience, *reward->petOrItemDto));

    useAttempts(player, *stage, 1);
    player.happened(stage->type == InstanceDto::InstanceType_Boss ? Event::elite : Event::battle);
    return reward;
}

std::optional<int> attemptsLeft(Visit& player, const InstanceDto& stage) {
    if (stage.type == InstanceDto::InstanceType_Main) return std::nullopt;
    const auto* elite = dynamic_cast<const BossInstanceNodeDto*>(&stage);
    // An elite stage brings its own total, while the equipment stages share one. With 3 in all and
    // 1 used, 2 are left; more used than the total gives 0.
    const int total = elite ? elite->totalCount : player.world["stages"]["equipCounts"]["totalCount"].whole();
    return std::max(0, total - player.today<StageAttempts>().used[attemptsKey(stage)].whole());
}

void useAttempts(Visit& player, const InstanceDto& stage, int count) {
    if (stage.type == InstanceDto::InstanceType_Main) return;
    Value& used = player.today<StageAttempts>().used;
    used.set(attemptsKey(stage), used[attemptsKey(stage)].whole() + count);
}

} // namespace zizod::practice
