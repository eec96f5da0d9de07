/*
 * Builds one side's panel from the shared battle result: the member and its heroes, a verdict, and
 * a line on what the battle changed. showOutcome() picks that line by the class of the reward and
 * may add a flag, which raiseFlag() plays after a delay. Both sides get the same result, so mine_
 * and winner_ decide which of its numbers are shown.
 */
#include "features/battle/results/battle_result_item.h"

#include "features/battle/results/result_effects.h"
#include "features/common/digits.h"
#include "messages/contest.h"
#include "messages/qualifying.h"
#include "messages/rival.h"
#include "messages/tournament.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"
#include "ui/builder/common_uis.h"
#include "ui/icon.h"
#include "ui/icons/zelt_vip_panel.h"

namespace zizod {
namespace {

constexpr double heroGap = 20, flagDelay = 0.7;
constexpr uint32_t losersColour = 0xFF0000;

} // namespace

BattleResultItem::BattleResultItem(const BattleResultData& result, bool mine)
    : mine_(mine), winner_(result.isWin == mine) {
    showSide(mine ? result.battleMemberDto1 : result.battleMemberDto2);
    const auto verdict = CommonUIs::createUI(winner_ ? UI10014::ResultWinEffect : UI10014::ResultLoseEffect);
    verdictPos->add(verdict);
    enterOnce(verdict);

    // Hidden before showOutcome(), because showChange() turns it on again; a reward without a
    // matching branch leaves it hidden.
    change->visible(false);
    showOutcome(result.rewardResult);
}

void BattleResultItem::showSide(const Ref<BattleMemberDto>& side) {
    nameTxt->text(side->name);
    ZeltVipPanel::getSelf(*this, nameTxt, side);
    fightTxt->text(gettext("战力：") + std::to_string(side->capability));
    for (const auto& hero : present(side->units)) {
        const auto icon = showIcon(nullptr, hero);
        icon->x(petContainer->count() * (icon->width() + heroGap));
        petContainer->add(icon);
    }
}

void BattleResultItem::showOutcome(const Ref<RewardResult>& reward) {
    using std::to_string;
    // Flags for a grade, a match or a contest go to the player's own panel, and just after a win.
    const bool myWin = mine_ && winner_;
    if (const auto ladder = as<RivalRewardResult>(reward)) {
        // The reward holds separate numbers for the two sides, so a panel must read its own pair.
        mine_ ? showRank(ladder->myUpRank, ladder->myChange) : showRank(ladder->targetDownRank, ladder->targetChange);
        if (mine_) flagRecord(ladder->surpass_rank);
    } else if (const auto ranked = as<PvpQualifyingRewardResult>(reward)) {
        showChange("获得积分", winner_ ? "+" + to_string(ranked->win_score) : "-" + to_string(ranked->lost_score));
        // 0 means no flag. Other grades count from 1 and states from 0, so grade 3 selects state
        // 2; the max keeps a negative one at state 0.
        if (myWin && ranked->surpass_dan != 0)
            flagState(grade, UI10014::BattleResultName, std::max(ranked->surpass_dan, 1) - 1);
    } else if (const auto bet = as<BetPvp2RewardResult>(reward)) {
        showChange(winner_ ? "获得钻石" : "失去钻石", to_string(winner_ ? bet->winPoint : bet->lostPoint));
    } else if (const auto match = as<PvpMatchRewardResult>(reward); match && myWin) {
        // Unlike the branches above, this one and the next show nothing on the opponent's panel or
        // after a loss.
        showChange("胜利次数", to_string(match->win_winCount), up);
        flagRecord(match->surpass_win);
    } else if (const auto contest = as<Pvp2ContestRewardResult>(reward); contest && myWin) {
        constexpr int champion = Pvp2ContestRewardResult::MatchResult_Champion;
        // Clamped so that the subtraction below stays within 0 to champion.
        const int stage = std::clamp(contest->matchType, 0, champion);
        // The states run backwards: the champion selects state 0, and the stage before it state 1.
        flagState(stage == champion ? titleWon : stageEntered, UI10014::BattleResultRank, champion - stage);
    }
}

void BattleResultItem::showRank(int rank, int rankChange) {
    // An unchanged rank shows dashes instead of the number. Below, whatever is not RankChange_Up
    // gets the down arrow.
    if (rankChange == RivalRewardResult::RankChange_Same) return showChange("排名变化", "--");
    showChange("排名变化", std::to_string(rank), rankChange == RivalRewardResult::RankChange_Up ? up : down);
}

void BattleResultItem::showChange(const char* key, const std::string& value, Arrow direction) {
    change->visible(true);
    change->keyTxt->text(gettext(key));
    change->valueTxt->text(value);
    change->arrow->select(direction);
    // The winner keeps the layout's colours; the rest is for the loser.
    if (winner_) return;
    change->keyTxt->color(losersColour);
    change->valueTxt->color(losersColour);
}

void BattleResultItem::flagRecord(int record) {
    // A record of 0 means that there is none to announce.
    if (record == 0) return;
    const auto digits = digitRow(UI10014::BattleResultNumber, record);
    digits->alignPivot();
    raiseFlag(highest, digits);
}

void BattleResultItem::flagState(Title title, const char* group, int state) {
    const auto content = as<DisplayGroup>(CommonUIs::createUI(group));
    // A group that is missing or lacks this state raises no flag, rather than an empty one.
    if (!content || !content->select(state)) return;
    content->alignPivot();
    raiseFlag(title, content);
}

void BattleResultItem::raiseFlag(Title title, const Ref<DisplayObject>& content) {
    // The content is built beforehand and held by the step until the delay is over.
    after(scope(), flagDelay, [this, title, content] {
        const auto cloth = make<UI10014_L_BattleResultFlag>();
        cloth->flag->select(title);
        cloth->pos->add(content);
        const auto effect = as<CombineAnimation>(CommonUIs::createUI(UI10014::FlagEffect));
        const auto carrier = as<FrameTween>(effect->getAnimation("carrier"));
        // The cloth hangs on the object that the carrier tween moves, so it travels with the
        // effect. It is attached before the animation is played.
        as<Container>(carrier->tweenObject())->add(cloth);
        flag->add(effect);
        AnimationUtils::playAnimation(effect);
    });
}

} // namespace zizod
