/*
 * Puts a goal icon beside the table and keeps the progress behind it up to date. A show method
 * builds its pane, hands it to `offer` for the icon and the touch, and fills it from the battle's
 * record. `update` writes new progress into that record first and refills the pane if there is
 * one, so progress that arrives early is picked up when the pane is built. For an activity the
 * reward also stands on the icon and counts up as it changes.
 */
#include "features/battle/handles/goal_pane.h"

#include "base/split.h"
#include "display/touch.h"
#include "display/tween.h"
#include "features/battle/playback/float_num_controller.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "ui/animation/animation_utils.h"
#include "ui/icon.h"
#include "ui/popups.h"

namespace zizod {
namespace {

constexpr auto targetIcon = "Battle.TargetPanel";
constexpr uint32_t metColour = 0xF1D432, unmetColour = 0x767676;
constexpr double swellScale = 1.5, swellSeconds = 0.2, swellRest = 0.1;

// For "7,3" it looks up row 7 and sets its text with 3 filled in. Of several pairs the last known
// one stays; with none the field keeps its text.
void showCondition(UITextField& field, const std::string& conditions) {
    for (const auto& [id, value] : SplitUtils::split2IntStringDictionary(conditions, ';', ','))
        if (const auto condition = GameInfo::instance().staticConditionDescDic.row(id))
            field.text(StringUtils::format(condition->desc, value));
}

// The last entry alone decides: "1,1;2,0" is unmet, because the last value is 0. Empty progress is
// unmet as well.
void setConditionReached(DisplayObject& star, UITextField& words, const std::string& progress) {
    const auto states = SplitUtils::split2IntDictionary(progress, ';', ',');
    const bool met = !states.empty() && states.rbegin()->second != 0;
    star.visible(met);
    words.color(met ? metColour : unmetColour);
}

} // namespace

void GoalPane::showStars(const InstanceDto& stage) {
    ratePane_ = make<UI10011_L_RatePane>();
    ratePane_->tipsTxt->text(stage.tips.empty() ? "" : "Tips：" + stage.tips);
    ratePane_->des1->text(gettext("战斗胜利"));
    // The first star is for the win, so it stays dark while the battle is fought.
    setConditionReached(*ratePane_->star1, *ratePane_->des1, "");
    showCondition(*ratePane_->des2, stage.twoStar);
    showCondition(*ratePane_->des3, stage.threeStar);
    offer(ratePane_, BattleSF::numbered(targetIcon, 0));
    fillStars(*as<PveBattleDto>(scene_.data()));
}

void GoalPane::showActivity(const Ref<PartyInstanceDto>& activity) {
    const auto battle = as<PartyBattleDto>(scene_.data());
    partyRatePane_ = make<UI10011_L_PartyInstanceRatePane>();
    if (activity && !activity->rewardItemInfo.empty())
        showIcon(partyRatePane_->rewardPos, activity->rewardItemInfo.front().object<Record>(),
                 {.scale = 0.7, .number = false});
    offer(partyRatePane_, BattleSF::numbered(targetIcon, battle->effectsId));
    AnimationUtils::stopAnimation(icon_);
    // Has to exist before fillActivity, which draws into it.
    scene_.ui().targetCon->add(number_ = make<Container>());
    number_->touchable(false);
    number_->place(design(60), design(125));
    fillActivity(*battle);
}

void GoalPane::offer(const Ref<DisplayObject>& pane, const std::string& icon) {
    const auto holder = scene_.ui().targetCon;
    icon_ = addEffect(holder, icon);
    // Where the activity's own icon can't be had, the plain one takes its place.
    if (!icon_) icon_ = addEffect(holder, BattleSF::numbered(targetIcon, 0));
    icon_->touchable(true);
    icon_->place(icon_->pivotX(), icon_->pivotY());
    pane->name("goalPane");
    pane->touchable(false);
    holder->addEventListener(scope(), "touch", [pane](TouchEvent& touch) {
        // An open pane has a parent, so a second touch doesn't add it again.
        if (touch.phase == Phase::began && !pane->parent())
            Popups::instance().addPopUpTouchClose(pane, true, true, {}, false);
    });
}

void GoalPane::update(const PveProcessResult& progress) {
    if (const auto battle = as<PveBattleDto>(scene_.data())) {
        battle->towRate = progress.towRate;
        battle->threeRate = progress.threeRate;
        if (ratePane_) fillStars(*battle);
    }
    if (const auto battle = as<PartyBattleDto>(scene_.data())) {
        battle->conditionValue = progress.conditionValue;
        battle->rewardValue = progress.rewardValue;
        if (partyRatePane_) fillActivity(*battle);
    }
}

void GoalPane::fillStars(const PveBattleDto& battle) {
    setConditionReached(*ratePane_->star2, *ratePane_->des2, battle.towRate);
    setConditionReached(*ratePane_->star3, *ratePane_->des3, battle.threeRate);
}

void GoalPane::fillActivity(const PartyBattleDto& battle) {
    const bool byDamage = battle.rewardType == PartyBattleDto::RewardType_Damage;
    if (byDamage || battle.rewardType == PartyBattleDto::RewardType_Round) {
        partyRatePane_->desTxt->text(gettext(byDamage ? "伤害越高，奖励越多！" : "坚持回合数越多，奖励越多！"));
        partyRatePane_->conditionTxt->text(gettext(byDamage ? "总伤害：{0}" : "回合数：{0}", battle.conditionValue));
    }
    partyRatePane_->rewardNum->text(gettext("x{0}", battle.rewardValue));
    // Going from 3 to 8 draws 3 first and lets countUp bring it to 8. The field starts at 0, so a
    // battle taken up again with 5 earned counts from 0 to 5.
    const int before = std::exchange(shownReward_, battle.rewardValue);
    drawNumber(before);
    if (before != shownReward_) countUp(before, shownReward_);
}

void GoalPane::countUp(int from, int to) {
    AnimationUtils::playAnimation(icon_, false, [icon = icon_.get()] { AnimationUtils::stopAnimation(icon); });
    // A new count may start while the former is running, and two tweens would draw over each
    // other's numbers.
    FrameClock::get().removeTweens(number_);
    tween(scope(), number_, swellSeconds)
        .scaleTo(swellScale, swellScale)
        .number(from, to, [this](double number) { drawNumber(int(number)); })
        .onEnd([this] { tween(scope(), number_, swellSeconds).delay(swellRest).scaleTo(1, 1); });
}

// Centred on the container's origin, so that the swelling spreads from the middle. A number twice
// as wide as its room gets scale 0.5, a narrow one stays at 1, and the inner `max` keeps a zero
// width out of the division.
void GoalPane::drawNumber(int number) {
    const auto glyphs = FloatNumController::getImageMap("x" + std::to_string(number), FloatNumController::TARGET_NUM);
    // A long number would leave the stage, at whose edge the icon stands.
    glyphs->scale(std::min(1.0, design(132) / std::max(1.0, glyphs->width())));
    glyphs->place(-glyphs->width() / 2, -glyphs->height() / 2);
    number_->removeAll(true);
    number_->add(glyphs);
}

void GoalPane::onDispose() {
    // Parts are null for the kind of goal that wasn't shown, or when neither was.
    for (const auto& part : std::initializer_list<Ref<DisplayObject>>{ratePane_, partyRatePane_, icon_, number_})
        if (part) part->dispose();
}

} // namespace zizod
