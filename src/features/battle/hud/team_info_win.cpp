/*
 * Shows one of two battle members at a time. build() wires the two tabs and the hero list, then
 * showTeam() redraws the leader, the totals and the rows from the member that team_ selects. A
 * tab's handler changes team_ before it calls showTeam(), because the tabs' marks and the row
 * filler read it as well.
 */
#include "features/battle/hud/team_info_win.h"

#include "controls/tap.h"
#include "features/common/player_card.h"
#include "features/common/skill_icon.h"
#include "features/common/tips_panel_util.h"
#include "shell/layers.h"
#include "shell/records/passive_dto_vo.h"
#include "shell/records/rows.h"
#include "ui/icon.h"
#include "ui/icons/player_role_panel.h"
#include "ui/icons/zelt_vip_panel.h"

namespace zizod {
namespace {

constexpr double headScale = 0.9;

void showSkills(Container& place, const BattleMemberUnitDto& hero) {
    const double room = design(540), pitch = design(170);
    const auto append = [&](const Ref<DisplayObject>& icon) {
        // The count before adding is the new icon's index, so the position has to be set before
        // the icon goes in.
        icon->x(place.count() * pitch);
        place.add(icon);
    };
    if (hero.activeSkill) append(getHeroIntrinsicSkillIconByBattle(hero, true));
    if (PassiveDtoVo::getPassiveDtoById(hero.passiveSkillType)) append(getHeroIntrinsicSkillIconByBattle(hero, false));
    for (const auto& skill : present(hero.skills)) {
        const auto icon = showIcon(nullptr, skill);
        press(icon, [skill](DisplayObject& origin) { TipsPanelUtil::showSkillTips(*skill, &origin); });
        append(icon);
    }
    // The icons are laid out at full pitch and the whole row is shrunk afterwards. Six icons need
    // 6 * 170 = 1020 of 540, which would allow 0.53, so the cap of 0.5 holds; seven need 1190 and
    // get about 0.45. Counting at least one icon avoids a division by zero.
    place.scale(std::min(0.5, room / (std::max(place.count(), 1) * pitch)));
}

} // namespace

TeamInfoWin::TeamInfoWin(Ref<BattleMemberDto> mine, Ref<BattleMemberDto> anti, Team first)
    : Window({.closeOutside = true}), mine_(std::move(mine)), anti_(std::move(anti)), team_(first) {}

void TeamInfoWin::build() {
    // Has to be measured before the first showTeam(), since showLeader() puts the name back into
    // this box.
    nameBox_ = view->nameTxt->bounds();
    view->headPos->touchable(false);
    heroes_ = {view->list, {.gapY = design(10)}, {}, [this](auto& row, auto& hero) { fillRow(*row, hero); }};
    for (const auto& [tab, team] : {std::pair(view->team1, MY_TEAM), {view->team2, ANTI_TEAM}})
        press(tab, [this, team = team] {
            // The exchange stores the new side and returns the former one, so a tap on the side
            // already chosen redraws nothing.
            if (std::exchange(team_, team) != team) showTeam();
        });
    showTeam();
}

void TeamInfoWin::showTeam() {
    const auto side = team_ == MY_TEAM ? mine_ : anti_;
    if (!side) return;
    view->team1->select(team_ == MY_TEAM);
    view->team2->select(team_ == ANTI_TEAM);
    const Heroes heroes = present(side->units);
    showLeader(side, heroes);
    showSums(heroes);
    heroes_.show(heroes);
    view->list->scrollToRow(0);
}

void TeamInfoWin::showLeader(const Ref<BattleMemberDto>& leader, const Heroes& heroes) {
    view->lvTxt->text("LV." + std::to_string(leader->grade));
    view->capabilityTxt->text(leader->capability);
    view->nameTxt->text(leader->name);
    // The name returns to the box measured without a badge before this leader's own badge is made
    // beside it.
    view->nameTxt->x(nameBox_.x);
    view->nameTxt->width(nameBox_.width);
    if (badge_) badge_->dispose();
    if (leader->is_zelt_vip) badge_ = ZeltVipPanel::getSelf(*this, view->nameTxt, leader);

    view->headPos->removeAll(true);
    // A leader with a spine gets a role panel with his icon. Otherwise the first hero's icon
    // stands for him, and without heroes the place stays empty.
    if (leader->spine > 0) {
        const auto head = make<PlayerRolePanel>();
        head->data(leader->icon);
        head->scale(headScale);
        view->headPos->add(head);
    } else if (!heroes.empty()) {
        showIcon(view->headPos, heroes.front(), {.scale = headScale});
    }
}

void TeamInfoWin::showSums(const Heroes& heroes) {
    const TeamTotals totals(heroes);
    view->attackTxt->text(totals.attack);
    view->armorTxt->text(totals.armor);
    view->hpTxt->text(totals.hp);
    view->backHpTxt->text(totals.backHp);
}

void TeamInfoWin::fillRow(Row& row, const Ref<BattleMemberUnitDto>& hero) const {
    row.lvTxt->text("Lv." + std::to_string(hero->grade));
    row.nameTxt->text(hero->name);
    row.sign->visible(hero == heroes_.records().front());
    row.sign->select(team_ == ANTI_TEAM);
    showIcon(row.headPos, hero)->touchable(false);
    // Icons are made only while the place is empty, so filling the same row again doesn't stack a
    // second set on the first.
    if (row.skillPos->count() == 0) showSkills(*row.skillPos, *hero);
}

} // namespace zizod
