/*
 * Fills the result sheet and then plays the experience in sequence. build() shows title, stars,
 * heroes and loot at once; for a stage reward it waits for the longest hero bar, runs the player's
 * bar, and then reveals the button and opens a level-up window or shows the experience. Other
 * results skip the sequence and reveal the button directly. The button's visibility doubles as the
 * state behind complete(), so it must stay hidden while bars are due.
 */
#include "features/battle/results/battle_pass_win.h"

#include "base/text.h"
#include "controls/way_out.h"
#include "features/activities/data/experience_data.h"
#include "features/battle/results/battle_result_manager.h"
#include "features/battle/results/exp_gain.h"
#include "features/battle/results/level_up_win.h"
#include "features/battle/results/result_effects.h"
#include "features/campaign/data/instance_data.h"
#include "features/common/reward_icons.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "ui/animation/animation_utils.h"
#include "ui/builder/common_uis.h"

namespace zizod {
namespace {

constexpr int mostStars = 3;
constexpr double raisedHeroGap = 10, rewardGap = 15;

/// The bars tell of experience, so it gets no icon.
bool isExperience(const Ref<PackUnitDto>& unit) {
    const auto stack = as<ZizodPackItemDto>(unit);
    return stack && stack->item && stack->item->id == ZizodItemDto::VirtualItem_Exp;
}

double secondsOfBars(const std::vector<Ref<PetRewardResult>>& gains) {
    double longest = 0;
    // The longest time counts, not the sum: bars of 0.8 and 1.5 s give 1.5. No heroes give 0.
    for (const auto& gain : gains) longest = std::max(longest, RewardStruct(*gain, gain->afterMaxExp).seconds());
    return longest;
}

} // namespace

BattlePassWin::BattlePassWin(BattleResultData result) : Window({.centred = false}), result_(std::move(result)) {}

void BattlePassWin::build() {
    wayOut(view->okBtn, [this] { BattleResultManager::goBack(result_); });
    soundOutcome(result_.isWin);
    showTitle();

    const auto stageReward = as<PveRewardResult>(result_.rewardResult);
    const auto heroGains = stageReward ? present(stageReward->petReward) : std::vector<Ref<PetRewardResult>>();
    const auto loot = BattleResultManager::lootOf(result_);
    showStars(stageReward.get());
    showHeroes(heroGains);
    showRewards(loot ? present(loot->addPackUnit) : std::vector<Ref<PackUnitDto>>());
    view->sheet->visible(bool(result_.rewardResult));
    view->sheet->gradeTxt->text("Lv." + std::to_string(PlayerInfo::level()));

    // No stage reward means no earlier experience to start from, so the bar shows the player's
    // present values.
    if (!stageReward) {
        showPlayerExp(PlayerInfo::playerDto()->exp, PlayerInfo::playerDto()->maxExp);
        if (result_.rewardResult) ExperienceData::showExperience();
        return reveal(view->okBtn);
    }
    view->okBtn->visible(false);
    showPlayerExp(stageReward->beforeExp, stageReward->beforeMaxExp);
    // The step holds the Ref itself, which keeps the reward alive for fillPlayerBar().
    after(scope(), secondsOfBars(heroGains), [this, stageReward] { fillPlayerBar(*stageReward); });
}

void BattlePassWin::showTitle() {
    view->loseFlag->visible(!result_.isWin);
    if (!result_.isWin) return view->rays->dispose();
    const auto title = CommonUIs::createUI(UI10012::TitleEffect);
    view->titlePos->add(title);
    view->sparksPos->add(CommonUIs::createUI(UI10012::VictorySparks));
    enterOnce(title);
}

void BattlePassWin::showStars(const PveRewardResult* stageReward) {
    const auto stage = stageReward ? InstanceData::getInstanceById(result_.instanceId) : nullptr;
    const bool rated = stage && stage->scoreUI > 0;
    // Counts the ones wherever they stand: "1,0,1" gives 2, so stars 1 and 2 stay and star 3 is
    // removed below. An unrated stage gives 0 and loses all three.
    const int won = rated ? int(std::ranges::count(wholeNumbers(stageReward->star, ','), 1)) : 0;
    const auto star = [&effect = *view->starEffect](const std::string& number) { return effect.find("star" + number); };

    view->starSlots->visible(rated);
    for (int number = won + 1; number <= mostStars; ++number) star(std::to_string(number))->dispose();
    view->starEffect->addEventListener(scope(), "landed", [star](Event& event) {
        // The event carries the star's number as text. A star that is not found, or is no
        // container, gets no particles.
        if (const auto landed = as<Container>(star(*event.get<std::string>())))
            landed->add(CommonUIs::createUI(UI10012::StarParticle));
    });
    AnimationUtils::playAnimation(view->starEffect);
}

void BattlePassWin::showRewards(std::vector<Ref<PackUnitDto>> units) {
    // Filtered before the check for emptiness, so a reward of nothing but experience leaves the
    // section out.
    std::erase_if(units, isExperience);
    if (units.empty()) return leaveOut(view->sheet->loot);
    RewardIcons::over(view->sheet->loot->rewardContainer, {.gap = rewardGap, .centred = true})->show(units);
}

void BattlePassWin::showHeroes(const std::vector<Ref<PetRewardResult>>& gains) {
    if (gains.empty()) return leaveOut(view->sheet->heroes);
    const auto row = view->sheet->heroes->petContainer;
    for (const auto& gain : gains) {
        const auto item = make<HeroExpItem>(*gain);
        // count() is read before the item is added: items 90 wide land at 0, 100 and 200.
        item->x(row->count() * (item->width() + raisedHeroGap));
        row->add(item);
    }
    // Half the width as pivot centres the finished row on its own x, so this must follow the loop.
    row->pivotX(row->width() / 2);
}

void BattlePassWin::showPlayerExp(int exp, int maxExp) {
    view->sheet->expBar->maximum(maxExp);
    view->sheet->expBar->value(exp);
    view->sheet->expTxt->text(std::to_string(exp) + "/" + std::to_string(maxExp));
}

void BattlePassWin::fillPlayerBar(const PveRewardResult& reward) {
    const RewardStruct gain(reward, PlayerInfo::playerDto()->maxExp);
    gain.tweenBar(view->sheet->expBar);
    // Copies the gain and the old level, since the reward is a mere reference that need not last
    // until the bar has run.
    after(scope(), gain.seconds(), [this, gain, levelBefore = reward.beforeGrade] {
        showPlayerExp(gain.afterExp, gain.afterMaxExp);
        reveal(view->okBtn);
        // Either the level-up window or the experience is shown, not both. The cast to void gives
        // both branches the same type.
        gain.levelRose ? void(openWindow<LevelUpWin>(levelBefore)) : ExperienceData::showExperience();
    });
}

void BattlePassWin::leaveOut(const Ref<DisplayObject>& section) {
    // A section without a design size counts as 0 high: it is hidden and nothing moves.
    const double gap = section->designSize().value_or(Point()).y;
    section->visible(false);
    // For a section at y 100 that is 80 high, a part at 200 moves to 120, and the background
    // shrinks by 80. Parts at the same height or above stay.
    for (const auto& part : view->sheet->children())
        if (part->y() > section->y()) part->y(part->y() - gap);
    view->sheet->bg->height(view->sheet->bg->height() - gap);
}

} // namespace zizod
