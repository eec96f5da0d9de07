/*
 * Carries out what the stage window offers: fighting, sweeping and buying attempts. A tap first
 * checks the attempts, then tries the action. An action that lacks stamina is remembered in
 * fightWaits_ or sweepWaits_, and staminaBought() and resume() take it up again after a purchase.
 * Replies that change the records are applied even if the window has gone, while the display is
 * touched only as long as it lives.
 */
#include "features/campaign/map/instance_info_win.h"

#include "base/text.h"
#include "connector/actions/pve_battle_action.h"
#include "features/campaign/map/common_sweep_win.h"
#include "features/common/strength_add_win.h"
#include "features/heroes/open_heroes.h"
#include "game/gates.h"
#include "game/price.h"
#include "game/validate_util.h"
#include "rules/stages.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"
#include "ui/throttle.h"

namespace zizod {

namespace {

constexpr double sweepPause = 2;

int stamina() { return held(ZizodItemDto::VirtualItem_Strength); }

int attemptPrice(const Ref<InstanceDto>& stage) {
    const auto elite = as<BossInstanceNodeDto>(stage);
    // 0 means that no attempt is for sale, which is what the callers test for. Stages other than
    // elite ones thus never offer any.
    return elite ? elite->depletePoint : 0;
}

const Short noDiamonds{.text = "钻石不足，无法购买", .open = true};

// Counts at least one run, so a stage that costs 6 needs 6 for 0 runs and 60 for 10.
int staminaFor(const InstanceDto& stage, int runs) { return toWhole(double(stage.needStrength) * std::max(runs, 1)); }

} // namespace

std::optional<int> InstanceInfoWin::attemptsLeft() const {
    // No value is not the same as 0. outOfAttempts() compares with 0, so the main map never runs
    // out.
    if (map_ == COMMON_MAP) return {};
    if (map_ == EQUIP_MAP) return InstanceData::equipAttemptsLeft();
    const auto elite = as<BossInstanceNodeDto>(stage_);
    return elite ? std::max(elite->remainCount, 0) : 0;
}

int InstanceInfoWin::runsOf(Sweep kind) const {
    if (kind == Sweep::once) return 1;
    const int most = longestSeries(*stage_, attemptsLeft());
    // On the elite map the stamina doesn't shorten the series, and sweep() checks it for the full
    // length instead. A stage that costs nothing also returns here, before the division.
    if (map_ == BOSS_MAP || stage_->needStrength <= 0) return most;
    // With a longest series of 10, a cost of 6 and 45 stamina, 7 runs remain.
    return std::min(most, stamina() / stage_->needStrength);
}

void InstanceInfoWin::fightTapped() {
    // A new tap replaces an earlier fight that still waits for stamina.
    fightWaits_ = false;
    outOfAttempts() ? offerAttempt([this] { fightOrWait(); }) : fightOrWait();
}

void InstanceInfoWin::fightOrWait() { fightWaits_ = !fight(); }

bool InstanceInfoWin::fight() {
    if (!ValidateUtil::validateStrength(stage_->needStrength)) return false;
    openFormation({.instanceId = stage_->id, .suggestCapability = stage_->suggestCapability});
    close();
    return true;
}

void InstanceInfoWin::sweepTapped(Sweep kind) {
    // Forgotten before the other checks, so that a tap they refuse doesn't leave an old sweep
    // waiting.
    sweepWaits_.reset();
    const bool series = kind == Sweep::series;
    if (!Throttle::passes(series ? Throttle::SWEEP_SERIES : Throttle::SWEEP, sweepPause)) return;
    if (series && !vipReached(GameInfo::config().VIP_LV_CONTIOUE_CLEAR_INSTANCE, "VIP{0}开启此功能")) return;
    if (!outOfAttempts()) return sweepOrWait(kind);
    if (attemptPrice(stage_) <= 0) return red("剩余次数不足无法扫荡！");
    confirmAttempt([this, kind] { sweepOrWait(kind); });
}

void InstanceInfoWin::sweepOrWait(Sweep kind) {
    if (!sweep(kind)) sweepWaits_ = kind;
}

bool InstanceInfoWin::sweep(Sweep kind) {
    const int runs = runsOf(kind);
    // No run is possible. Stamina for a single one is checked, and if that is lacking the false
    // result lets the sweep wait for a purchase.
    if (runs <= 0) return ValidateUtil::validateStrength(stage_->needStrength);
    if (stage_->type == COMMON_MAP && stage_->star < GameInfo::CLEAR_INSTANCE_STAR_CONDITION) {
        red("副本必须一星通关才能扫荡");
        // True although nothing was swept: false is kept for a lack of stamina, the one obstacle
        // that sweepOrWait() waits out.
        return true;
    }
    if (!levelReached(GameInfo::config().CLEAR_INSTANCE_GRADE, "扫荡{0}级开放")) return true;
    if (!ValidateUtil::validateStrength(staminaFor(*stage_, runs))) return false;
    // The first step has no scope and captures no window, so the attempts are counted and the
    // gains stowed even after closing. It comes before refresh(), which shows the attempts that
    // are left.
    ask(PveBattleAction::clearInstance(stage_->id, runs))
        .apply([elite = as<BossInstanceNodeDto>(stage_), map = map_, runs](InstanceClearResult& result) {
            if (elite) InstanceData::useEliteAttempts(*elite, runs);
            if (map == EQUIP_MAP) InstanceData::useEquipAttempts(runs);
            CommonSweepWin::collect(result);
        })
        .then(scope(), [this](InstanceClearResult& result) {
            refresh();
            CommonSweepWin::openSweep(&result);
        });
    return true;
}

/// The new stamina comes by a push of its own, which may follow the reply that has told of the purchase.
void InstanceInfoWin::staminaBought() {
    if (!fightWaits_ && !sweepWaits_) return;
    staminaOnItsWay_.cancel();
    // A waiting fight counts as one run. If the stamina is already here there is no push to wait
    // for.
    if (stamina() >= staminaFor(*stage_, sweepWaits_ ? runsOf(*sweepWaits_) : 1)) return resume();
    staminaOnItsWay_ = on(scope(), PlayerInfo::STRENGTH_NOTIFY, [this] { resume(); });
}

void InstanceInfoWin::resume() {
    // Ends the subscription, so later changes of stamina don't start the action again.
    staminaOnItsWay_.cancel();
    if (!fightWaits_ && !sweepWaits_) return;
    if (const auto shop = openedWindow<StrengthAddWin>()) shop->close();
    // The wish is cleared before the sweep starts. It is dropped without a sweep if no run is
    // possible even now.
    if (const auto kind = std::exchange(sweepWaits_, std::nullopt); kind && runsOf(Sweep::series) > 0) sweep(*kind);
    // Comes last, because a fight that starts closes the window.
    if (std::exchange(fightWaits_, false)) fight();
}

void InstanceInfoWin::offerAttempt(Step then) {
    if (map_ == EQUIP_MAP) return red("装备副本挑战次数已用完！");
    if (attemptPrice(stage_) <= 0) return red("购买次数已用完！");
    if (canPay(diamonds(attemptPrice(stage_)), noDiamonds)) confirmAttempt(std::move(then));
}

void InstanceInfoWin::confirmAttempt(Step then) {
    const int price = attemptPrice(stage_);
    confirmPrice(gettext("消费{0}钻石购买1次挑战次数", price), diamonds(price),
                 Callback<>(scope(), [this, then] { buyAttempt(then); }), noDiamonds);
}

void InstanceInfoWin::buyAttempt(Step then) {
    // Wrapped in a callback so that a failed request can cancel the step, even if a reply still
    // comes later.
    const Callback<> goOn(scope(), std::move(then));
    ask(PveBattleAction::buyBossInsttanceTimes(stage_->id), "购买精英副本次数")
        .apply([id = stage_->id](BossInstanceDto& map) {
            InstanceData::saveBossAreaList(&map);
            // With the stored detail forgotten, reload() can't be answered with the record from
            // before the purchase.
            InstanceData::forgetDetail(id);
        })
        .apply(scope(),
               [this, goOn] {
                   // Shows the new count at once, without waiting for the record that reload() may
                   // have to fetch.
                   showBought();
                   reload([goOn] { goOn.once(); });
               })
        // An attempt that comes after the time-out is only shown.
        .failed(scope(), [goOn] { goOn.cancel(); });
}

/// The map that the purchase has brought tells of the attempts. The stage's own record may come later, or not at all.
void InstanceInfoWin::showBought() {
    const auto shown = as<BossInstanceNodeDto>(stage_);
    const auto now = as<BossInstanceNodeDto>(InstanceData::getInstanceByTypeAndId(BOSS_MAP, stage_->id));
    if (!shown || !now) return;
    // shown is stage_ itself under its elite type, so these two lines change what attemptsLeft()
    // and attemptPrice() return.
    shown->remainCount = now->remainCount;
    shown->depletePoint = now->depletePoint;
    refresh();
}

} // namespace zizod
