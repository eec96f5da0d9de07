/*
 * Shows the figures of the selected activity instance and leads from its fight button to the
 * battle. The picker holds the selection; a new choice or new instance data end in fill(), which
 * sets the whole panel again. fight() sends the world boss to the formation window, and other
 * entries through attempts and stamina to the choice of difficulty. Either of these two can halt
 * the way until something is bought, and waitsForStamina_ keeps the second halt in mind from
 * goOnWithStamina() to staminaCame().
 */
#include "features/campaign/special/special_instance_scene.h"

#include "base/count_down_format.h"
#include "base/text.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "controls/tap.h"
#include "features/battle/open_battle.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/special/special_difficulty_chose_win.h"
#include "features/campaign/special/special_instance_tip_win.h"
#include "features/campaign/special/special_offers.h"
#include "features/campaign/special/world_boss_rank_win.h"
#include "features/common/page.h"
#include "features/common/strength_add_win.h"
#include "features/heroes/open_heroes.h"
#include "game/validate_util.h"
#include "rules/states.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr uint32_t GREEN = 0x00FF33, RED = 0xFF0000;
constexpr double BELOW_TABS = 164;

bool isWorldBoss(const PartyInstanceDto& entry) { return entry.type == PartyInstanceDto::InstanceType_WorldBoss; }

// An ordinary entry needs only the level here, the boss must also be running. The VIP level is
// asked in isUnlocked(), which decides whether the bar with the fight button shows at all.
bool isAvailable(const PartyInstanceDto& entry) {
    return PlayerInfo::level() >= entry.openGrade && (!isWorldBoss(entry) || entry.flag == WorldBossState::RUNNING);
}

/// Until the boss comes, or until he goes.
int secondsLeft(const PartyInstanceDto& boss) {
    // Can be zero or less once the time has run out, so the callers test for that.
    return toWhole(double(boss.countDown) - InstanceData::getBossDelayTime());
}

// Zero for the boss and for an entry that carries no instance.
int staminaOf(const PartyInstanceDto& entry) {
    return entry.instance && !isWorldBoss(entry) ? entry.instance->needStrength : 0;
}

// Decides only about the add button, and wants a readable buff price besides the price of the
// attempt. offerAttempt() itself looks at the latter alone.
bool sellsAttempt(const PartyInstanceDto& entry) {
    return !isWorldBoss(entry) && SpecialBuff::of(entry) && entry.count <= 0 &&
           (entry.depleteMoney > 0 || entry.depletePoint > 0);
}

} // namespace

void SpecialInstanceScene::build() {
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::DOWNTOWNBG_MUSIC);
    page(this, {Counter::power, Counter::diamonds, Counter::gold},
         {.gap = 15, .notices = true, .noticesAt = BELOW_TABS, .clearScene = true});
    // No index is passed, so a window opened this way starts at the first entry.
    comeBack([](Done done) { openWindow<SpecialInstanceScene>()->whenShown(std::move(done)); });

    // Must exist before the handler below is set, which runs at once and uses it.
    picker_.emplace(view, firstIndex_, [this] { fill(); });
    nowAndOn(scope(), {InstanceData::UPDATE_SPECIAL_INSTANCE}, [this] {
        picker_->show(InstanceData::specialList());
        // The picker's show() doesn't report through the `picked` callback, so the panel has to be
        // filled here.
        fill();
    });
    on(scope(), StrengthAddWin::EVENT_SUCCEED, [this] { staminaCame(); });

    // The handlers use the selection without a test for null: fill() hides the bar and both boss
    // buttons while nothing is selected.
    tap(view->mc_bottom->btn_fight, [this] { fight(); });
    tap(view->mc_bottom->addBtn, [this] { offerAttempt(*picker_->selected()); });
    tap(view->mc_bottom->btn_inspire, [this] { offerBuff(*picker_->selected()); });
    tap(view->btn_tip, [this] { openWindow<SpecialInstanceTipWin>(picker_->selected()); });
    tap(view->btn_worldBoss, [this] {
        // The attempts are copied when the request goes out, so turning to another entry before
        // the reply doesn't change the number shown.
        ask(PartyAction::getWorldBossRank(), gettext("取得世界Boss排行榜数据"))
            .then(scope(), [attempts = picker_->selected()->count](WorldBossRankListDto& ranks) {
                openWindow<WorldBossRankWin>(Ref(&ranks), attempts);
            });
    });
}

void SpecialInstanceScene::fill() {
    const auto entry = picker_->selected();
    const auto& bar = view->mc_bottom;
    const bool boss = entry && isWorldBoss(*entry);
    // Stopped before anything can return, or the clock of a boss the player has turned away from
    // would go on writing into lbl_time.
    bossClock_.stop();
    bar->visible(entry && isUnlocked(*entry));
    // One of the two panels always shows; with an empty list it is the locked one.
    view->mc_locked->visible(!bar->visible());
    view->btn_tip->visible(boss);
    view->btn_worldBoss->visible(boss);
    view->mc_gift->visible(entry && !boss);
    if (!entry) return;

    view->mc_locked->lbl_name->text(entry->name);
    view->mc_locked->lbl_closeTip->text(entry->closeTip);
    view->mc_gift->lbl_des->text(entry->rewardItemStr);
    bar->lbl_times->text(gettext("挑战次数：") + StringUtils::format("{0}/{1}", entry->count, entry->maxCount));
    bar->addBtn->visible(sellsAttempt(*entry));
    bar->lbl_CostStren->text(staminaOf(*entry));
    bar->lbl_time->text("");
    showBuff(*entry);
    if (boss) showBossClock(*entry);
}

void SpecialInstanceScene::showBuff(const PartyInstanceDto& entry) {
    const auto& bar = view->mc_bottom;
    const auto buff = SpecialBuff::of(entry);
    auto labels = split(entry.buttonName, ';');
    // The name holds both labels, as in "a;b". The resize makes both indexes valid when a label is
    // missing, and that one is then empty.
    labels.resize(2);
    bar->btn_inspire->label(labels[0]);
    bar->btn_inspired->label(labels[1]);
    // The first shows while the buff can be bought, the second once it is, and neither for an
    // entry without a buff.
    bar->btn_inspire->visible(buff && !buff->bought);
    bar->btn_inspired->visible(buff && buff->bought);
    bar->lbl_CostPoint->text(buff ? std::to_string(buff->price) : "-");
}

void SpecialInstanceScene::showBossClock(const PartyInstanceDto& boss) {
    const auto& line = view->mc_bottom->lbl_time;
    line->color(GREEN);
    line->text(boss.day <= 0 ? gettext("活动未开启！") : gettext("剩余：{0}日", boss.day));
    // Later texts overwrite earlier ones, so a killed boss with 3 days left reads as killed and
    // not as 3 days.
    if (boss.flag == WorldBossState::KILLED) line->text(gettext("Boss已被击杀"));
    if (boss.flag == WorldBossState::OVER) line->text(gettext("今日活动已结束"));

    const int seconds = secondsLeft(boss);
    // With no time left, or in another state than these two, the text set above stays.
    if (seconds <= 0 || (boss.flag != WorldBossState::RUNNING && boss.flag != WorldBossState::COMING)) return;
    if (boss.flag == WorldBossState::COMING) line->color(RED);
    // The capture refers to the view's own label and not to the local name, so the clock can use
    // it after this method has returned. At zero nothing is written, and the last text stays until
    // the next fill().
    const auto show = [&line,
                       caption = gettext(boss.flag == WorldBossState::COMING ? "开启倒数：" : "结束倒数：")](int left) {
        if (left > 0) line->text(caption + countDownFormat(left));
    };
    bossClock_.start(scope(), {seconds}, show);
}

void SpecialInstanceScene::fight() {
    // A new press ends an older wait, so that one press can't leave two fights pending.
    waitsForStamina_ = false;
    const auto entry = picker_->selected();
    if (isWorldBoss(*entry)) return fightWorldBoss(*entry);
    if (!isAvailable(*entry)) return red("活动未开启，请稍后!");
    // With no attempts left the way goes on from the purchase, and stops here if nothing is
    // bought.
    if (entry->count <= 0) return offerAttempt(*entry, {scope(), [this] { goOnWithStamina(); }});
    goOnWithStamina();
}

void SpecialInstanceScene::fightWorldBoss(const PartyInstanceDto& boss) {
    const int wait = secondsLeft(boss);
    // Comes before isAvailable(), which refuses a coming boss too, but would then tell the player
    // that he has fled.
    if (boss.flag == WorldBossState::COMING && wait > 0) return red("世界首领{0}后到来", countDownFormat(wait));
    if (!isAvailable(boss)) return red("世界boss已负伤逃走，请等待下一次挑战");
    if (boss.count <= 0) return red("次数已用完，无法挑战！");
    // Takes only the id, and runs under the session's scope, so that confirming the formation
    // doesn't depend on this window still being open.
    const auto enter = [id = boss.id] {
        ask(PveBattleAction::enterWorldBossInstance(id), gettext("世界boss开始战斗")).apply([](auto& battle) {
            openBattle(&battle);
        });
    };
    openFormation({.type = FormationType::worldBoss, .confirmed = {Session::scope(), enter}});
}

void SpecialInstanceScene::goOnWithStamina() {
    const auto entry = picker_->selected();
    // The selection is read again, for it may have changed or gone while an attempt was being
    // bought. If the stamina doesn't suffice the way ends here, and staminaCame() takes it up.
    waitsForStamina_ = entry && !ValidateUtil::validateStrength(staminaOf(*entry));
    if (!waitsForStamina_) chooseDifficulty();
}

void SpecialInstanceScene::staminaCame() {
    // Reads and clears the flag in one step: a wait is used up once, and stamina bought without a
    // waiting fight opens nothing.
    if (!std::exchange(waitsForStamina_, false)) return;
    if (const auto window = openedWindow<StrengthAddWin>()) window->close();
    chooseDifficulty();
}

void SpecialInstanceScene::chooseDifficulty() {
    // The player may have turned to another entry while the fight waited.
    const auto entry = picker_->selected();
    if (!entry || isWorldBoss(*entry) || !isUnlocked(*entry)) return;
    // This window steps aside only when the next one is shown.
    openWindow<SpecialDifficultyChoseWin>(entry)->whenShown(Callback<>(scope(), [this] { stepAside(); }));
}

} // namespace zizod
