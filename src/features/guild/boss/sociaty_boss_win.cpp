/*
 * Prepares a player for a fight against one guild boss. Building fills in the figure, texts and
 * skills and wires two paths, fighting and inspiring, which both stop at once if no challenges are
 * left. Fighting leads through the choice of a formation to a request and then into battle.
 * Inspiring leads through a price question to SociatyData, whose callback swaps the two buttons.
 */
#include "features/guild/boss/sociaty_boss_win.h"

#include "connector/actions/pve_battle_action.h"
#include "controls/way_out.h"
#include "features/battle/open_battle.h"
#include "features/common/player_card.h"
#include "features/common/skill_icon.h"
#include "features/heroes/open_heroes.h"
#include "rules/prices.h"
#include "shell/server_time.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

constexpr int SKILLS_SHOWN = 5;
constexpr double SKILL_GAP = 40, SKILL_SCALE = 0.94, FIGURE_SCALE = 0.65;

} // namespace

void SociatyBossWin::build() {
    showFigure(*view->spineContainer, boss_->spine, FIGURE_SCALE);
    view->lbl_des->text(boss_->bossInfo);
    view->lbl_hurt->text(gettext("你最高的伤害：{0}", boss_->damage));
    view->lbl_rank->text(gettext("排名：{0}", boss_->rank));
    showSkills();
    view->btn_inspire->label(gettext("{0} 鼓舞", inspirationPrice().amount));
    showInspired(boss_->inspire);
    wayOut(view->btn_close, [this] { close(); });
    tap(view->btn_fight, [this] { fight(); });
    tap(view->btn_inspire, [this] { inspire(); });
    on(scope(), ServerTimeManager::DATE_CHANGE, [this] {
        TipWin::clear(); // Nothing would follow from its question.
        close();
    });
}

void SociatyBossWin::showSkills() {
    for (const Value& one : boss_->skills) {
        // The frames added so far give the next place, so entries that are not pet skills leave no
        // gap. Once five are shown, the rest is passed over.
        const int place = view->skillContainer->count();
        const auto skill = as<PetSkillDto>(one);
        if (!skill || place == SKILLS_SHOWN) continue;
        const auto frame = make<UI1003_L_sociaty_BootyItem>();
        const auto icon = getHandSkillIcon(skill);
        // Brings the icon to 94% of the frame's width: a frame of 100 and an icon of 50 give a
        // scale of 1.88. An icon without a width is left unscaled, as it would mean a division by
        // zero.
        if (icon->width() > 0) icon->scale(SKILL_SCALE * frame->width() / icon->width());
        frame->x(place * (frame->width() + SKILL_GAP));
        frame->iconContainer->add(icon);
        view->skillContainer->add(frame);
    }
}

void SociatyBossWin::showInspired(bool inspired) {
    view->btn_inspire->visible(!inspired);
    view->btn_inspired->visible(inspired);
}

// Besides answering, it shows the red notice when no challenge is left, so callers just return.
bool SociatyBossWin::hasChallenges() const {
    if (boss_->count <= 0) red("挑战次数不足！");
    return boss_->count > 0;
}

void SociatyBossWin::fight() {
    if (!hasChallenges()) return;
    // Holds a copy of the id alone, so it needs neither this window nor its record when it runs.
    const auto enter = [id = boss_->bossId] {
        ask(PveBattleAction::enterSociatyBoss(id), gettext("公会boss开始战斗")).apply([](auto& battle) {
            openBattle(&battle);
        });
    };
    // The challenge may close before he has chosen his heroes.
    openFormation({.type = FormationType::guildBoss, .confirmed = {Scenes::stay(), enter}});
}

// The button's label, the question and the payment all take their amount from here.
Price SociatyBossWin::inspirationPrice() const { return diamonds(chargeOf(boss_->inspireDeplete).count); }

void SociatyBossWin::inspire() {
    if (!hasChallenges()) return;
    const Price price = inspirationPrice();
    const auto buy = [this] { SociatyData::inspireBoss(boss_->bossId, {scope(), [this] { showInspired(true); }}); };
    confirmPrice(gettext("是否消耗{0}钻石鼓舞？", price.amount), price, Callback<>(scope(), buy), tooFewDiamonds());
}

} // namespace zizod
