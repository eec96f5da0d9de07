/*
 * Shows the reward tiers of the ladder score and lets the player claim those reached. The score
 * record holds both the points and the tiers: fillRow reads it for the progress text, and a claim
 * passes it to ChallengeDataManager. When the day's counts change, the record is fetched anew and
 * the list shown again.
 */
#include "features/arena/ladder/challenge_sore_win.h"

#include "connector/actions/rival_action.h"
#include "connector/ask.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "features/arena/data/challenge_data_manager.h"
#include "features/common/day_counts.h"
#include "shell/gettext.h"
#include "ui/icon.h"

namespace zizod {

namespace {

using Tier = RivalScoreRewardDto;

constexpr double singleDigitShift = 15, iconScale = 0.94, iconGap = 22;

// Splits a score from 0 to 99 into two digits. 25 selects 2 and 5; 7 hides the tens and sets the
// units' pivot to 15.
void showNeededScore(UI10280_L_ScoreItem& row, int score) {
    row.tenGroup->select(score / 10);
    row.tenGroup->visible(score >= 10);
    row.unitGroup->select(score % 10);
    row.unitGroup->pivotX(score >= 10 ? 0 : singleDigitShift);
}

} // namespace

ChallengeSoreWin::ChallengeSoreWin(Ref<RivalScoreDto> score)
    : Window({.closeOutside = true}), score_(std::move(score)) {}

void ChallengeSoreWin::build() {
    rows_ = {view->list, {.gapY = 8}, {}, [this](auto& row, auto& tier) { fillRow(*row, *tier); }};
    rows_.show(score_->rewards);
    whenDayCountsChange(scope(), [this] {
        ask(RivalAction::scoreDto()).then(scope(), [this](RivalScoreDto& score) {
            // Replaced before the rows are shown, since fillRow takes myScore from it.
            score_ = &score;
            rows_.show(score_->rewards);
        });
    });
}

void ChallengeSoreWin::fillRow(UI10280_L_ScoreItem& row, const Tier& tier) {
    showNeededScore(row, tier.score);
    showIcons(row.rewardPos, tier.reward, iconGap, {.scale = iconScale, .info = true});

    // Every status but Doing counts as reached, so a claimed tier keeps its button, disabled and
    // relabelled.
    const bool reached = tier.status != Tier::RewardStatus_Doing;
    row.processTxt->text(reached ? "" : StringUtils::format("{0}/{1}", score_->myScore, tier.score));
    row.getBtn->visible(reached);
    row.getBtn->isEnabled(tier.status == Tier::RewardStatus_CanReward);
    if (tier.status == Tier::RewardStatus_HasReward) row.getBtn->label(gettext("已领取"));
    tap(row.getBtn, [this, id = tier.id] {
        ChallengeDataManager::claim(score_, id, {scope(), [this] { rows_.refresh(); }});
    });
}

} // namespace zizod
