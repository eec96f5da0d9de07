/*
 * Fills the stage window and keeps it up to date. build() draws the goals, drops, leader and
 * enemies once, and refresh() redraws what depends on attempts and stamina. reload() gets the
 * stage's record again, replaces stage_ and then refreshes. The taps wired here lead to the
 * fighting, sweeping and buying methods of the same class.
 */
#include "features/campaign/map/instance_info_win.h"

#include "base/text.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/image.h"
#include "features/common/day_counts.h"
#include "features/common/strength_add_win.h"
#include "game/data/pack_unit.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"
#include "ui/icon.h"

namespace zizod {

namespace {

constexpr uint32_t reachedColour = 0xF1D432, openColour = 0xD3D3D3;
constexpr double enemyGap = 20, aboveLevel = 26, leaderScale = 0.4;

/// Conditions read like "1,8;2,50".
std::string goalText(const std::string& conditions) {
    // Each condition names a row and the value for its description. "1,8;2,50" joins the text of
    // row 1 filled with 8 and that of row 2 filled with 50.
    std::string text;
    for (const auto& condition : split(conditions, ';')) {
        const auto fields = split(condition, ',');
        // A condition without a value is passed over, as is one whose row is unknown. An empty
        // string thus gives an empty text.
        if (fields.size() < 2) continue;
        if (const auto row = GameInfo::instance().staticConditionDescDic.row(toWhole(fields[0])))
            text += StringUtils::format(row->desc, fields[1]);
    }
    return text;
}

void showGoal(DisplayGroup& star, UITextField& label, std::string text, bool reached) {
    star.select(reached ? 0 : 1);
    label.text(std::move(text));
    label.color(reached ? reachedColour : openColour);
}

} // namespace

InstanceInfoWin::InstanceInfoWin(Ref<InstanceDto> detail, MapType map)
    : Window({.closeOutside = true}), stage_(std::move(detail)), map_(map) {}

Ref<DisplayObject> InstanceInfoWin::getFightBtn() const { return view ? view->InstanceInfoPanel->fightBtn : nullptr; }

void InstanceInfoWin::build() {
    const auto panel = view->InstanceInfoPanel;
    panel->contentPanel->lbl_des->text(stage_->name);
    panel->contentPanel->lbl_costPower->text(gettext("x{0}", stage_->needStrength));
    panel->lbl_tips->text(stage_->tips.empty() ? "" : gettext("Tips：{0}", stage_->tips));
    const auto picture = panel->bgPanel->mc_desPic;
    // Icons count from 1. With five pictures, 0 and 1 both show the first, and 9 shows the fifth.
    picture->select(std::clamp<int>(stage_->infoIcon, 1, picture->displays().size()) - 1);
    showLeader();
    showGoals();
    showDrops();
    showEnemies();

    tap(panel->fightBtn, [this] { fightTapped(); });
    tap(panel->sweepBtn1, [this] { sweepTapped(Sweep::once); });
    tap(panel->sweepBtn2, [this] { sweepTapped(Sweep::series); });
    // Bought from here, an attempt leads to nothing further, hence the empty step. A tap on the
    // fight button passes one that goes on to the fight.
    tap(panel->bgPanel->btn_Add, [this] { offerAttempt([] {}); });
    // Runs refresh() at once as well, which gives the buttons their first state. Stamina matters
    // to them because it can limit the length of a series.
    nowAndOn(scope(), {PlayerInfo::STRENGTH_NOTIFY}, [this] { refresh(); });
    on(scope(), StrengthAddWin::EVENT_SUCCEED, [this] { staminaBought(); });
    whenDayCountsChange(scope(), [this] { reload(); });
}

void InstanceInfoWin::showLeader() {
    // A spine of 0 means that the stage names no leader. The first enemy with a spine of its own
    // then stands in, in the order of the waves.
    int leader = stage_->spine;
    for (const auto& battle : present(stage_->battles))
        for (const auto& enemy : present(battle->pets))
            if (leader == 0) leader = enemy->spine;
    const auto figure = make<SkeletalLoader>();
    figure->skeletonId(leader);
    figure->scale(leaderScale);
    figure->touchable(false);
    const auto place = view->InstanceInfoPanel->bgPanel->leader;
    place->add(figure);
    place->clipRect(Rect{design(-644), design(-422), design(896), design(420)}); // The picture's frame.
}

void InstanceInfoWin::showGoals() {
    const auto goals = view->InstanceInfoPanel->mc_target;
    // Stages that can't be repeated show no star goals.
    goals->visible(stage_->repeat);
    showGoal(*goals->mc_star1, *goals->lbl_target1, gettext("战斗胜利"), stage_->pass);
    showGoal(*goals->mc_star2, *goals->lbl_target2, goalText(stage_->twoStar), stage_->star2);
    showGoal(*goals->mc_star3, *goals->lbl_target3, goalText(stage_->threeStar), stage_->star3);
}

void InstanceInfoWin::showDrops() {
    constexpr Flow flow{.kind = Flow::row, .gapX = 30, .left = 10, .top = 3, .right = 10, .across = Side::middle};
    const auto fill = [](Ref<Container> cell, Ref<PackUnitDto> unit) {
        showIcon(cell, unit, {.scale = 0.93, .info = true});
    };
    auto units = present(stage_->rewardItems);
    // Best quality first. The sort is stable, so drops of equal quality keep the order in which
    // the stage lists them.
    std::ranges::stable_sort(units, std::greater(), [](const auto& unit) { return PackUnitVO(unit).quality; });
    // The list is set up here and not in the constructor, because it needs the view's container.
    drops_ = {view->InstanceInfoPanel->contentPanel->itemList, flow, {}, fill};
    drops_.show(units);
}

void InstanceInfoWin::showEnemies() {
    const auto content = view->InstanceInfoPanel->contentPanel;
    // Three waves are more than the panel holds.
    const auto row = make<ScrollBox>();
    row->flow({.kind = Flow::row, .gapX = enemyGap});
    row->size(content->itemList->width(), content->itemList->height());
    content->enemyContaner->add(row);
    for (const auto& battle : present(stage_->battles))
        for (const auto& enemy : present(battle->pets))
            row->content().add(showIcon(nullptr, enemy, {.scale = 0.9, .number = true}));

    // The first icon belongs to the first enemy of the first wave, and it gets the leader's badge.
    const auto leader = as<Container>(row->content().at(0));
    if (const auto badge = leader ? CommonUIs::createUI(UI10061::Img_Leader) : nullptr) {
        // The badge ends 26 above the icon's lower edge. With an icon 120 high and a badge of 30,
        // its top is at 64.
        badge->y(leader->ownBounds().height - badge->height() - aboveLevel);
        leader->add(badge);
    }
}

// Called after each change of stamina, attempts or record, so it must be able to run any number of
// times. It sets properties and adds nothing to the view.
void InstanceInfoWin::refresh() {
    const auto panel = view->InstanceInfoPanel;
    panel->sweepBtn1->visible(stage_->pass);
    panel->sweepBtn2->visible(stage_->pass);
    panel->sweepBtn2->label(outOfAttempts() ? gettext("无法扫荡") : gettext("扫荡{0}次", runsOf(Sweep::series)));
    panel->bgPanel->mc_leftTimes->visible(map_ == BOSS_MAP);
    panel->bgPanel->lbl_times->visible(map_ == BOSS_MAP);
    // The main map has no count. The 0 that stands in for it isn't seen there, as the label is
    // hidden on all but the elite map.
    panel->bgPanel->lbl_times->text(attemptsLeft().value_or(0));
    panel->bgPanel->btn_Add->visible(map_ == BOSS_MAP && outOfAttempts());
}

void InstanceInfoWin::reload(Step then) {
    const auto show = [this, then](Ref<InstanceDto> detail) {
        stage_ = detail;
        // Comes before the next step, which may close the window. That step already finds the new
        // record in stage_.
        refresh();
        if (then) then();
    };
    // The callback is bound to the window's scope, so a record that arrives after closing changes
    // nothing.
    InstanceData::getDetailInstanceInfoById(stage_->id, {scope(), show});
}

} // namespace zizod
