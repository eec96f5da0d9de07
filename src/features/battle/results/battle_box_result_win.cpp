/*
 * Runs the choice between two chests as a small state machine in next_. The first touch opens a
 * chest with the loot that came with the result and puts a price on the other; once the rewards
 * have been shown, a touch goes to buy(), which asks the server for more loot. Both ways end in
 * openChest().
 */
#include "features/battle/results/battle_box_result_win.h"

#include "connector/actions/pve_battle_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "features/battle/results/battle_result_manager.h"
#include "features/battle/results/result_effects.h"
#include "game/gain.h"
#include "messages/team_battle.h"
#include "shell/gettext.h"

namespace zizod {
namespace {

Ref<PackUnitDto> priceOfSecondChest(const BattleResultData& result) {
    const auto reward = as<PveTeamBattleRewardResult>(result.rewardResult);
    // Null for another kind of reward or an empty price list; the hint then stays blank if
    // showPrice() returns no text.
    return reward && !reward->battleResultTradeUse.empty() ? reward->battleResultTradeUse.front() : nullptr;
}

} // namespace

BattleBoxResultWin::BattleBoxResultWin(BattleResultData result)
    : Window({.centred = false, .alsoLoads = {ChestsWin::LAYOUT_ID}}), result_(std::move(result)) {}

void BattleBoxResultWin::build() {
    const auto left = make<ChestsWin>(), right = make<ChestsWin>();
    view->boxPos0->add(left);
    view->boxPos1->add(right);
    press(left, [this, &chest = *left, &other = *right] { touched(chest, other); });
    press(right, [this, &chest = *right, &other = *left] { touched(chest, other); });
    rewards_ = RewardIcons::over(view->loot->rewardContainer, {.follows = true});
    view->okBtn->visible(false);
    wayOut(view->okBtn, [this] { BattleResultManager::goBack(result_); });
    soundOutcome(true);
    enterOnce(view->effect);
}

void BattleBoxResultWin::touched(ChestsWin& chest, ChestsWin& other) {
    if (next_ == Next::paidChest) return buy(chest);
    if (next_ != Next::freeChest) return;
    openChest(chest, BattleResultManager::lootOf(result_));
    const std::string price = other.showPrice(priceOfSecondChest(result_));
    view->hintTxt->text(price.empty() ? "" : gettext("再花{0}，打开另一个宝箱", price));
}

void BattleBoxResultWin::buy(ChestsWin& chest) {
    // Stowing the loot is a step of its own, without the window's scope; the showing is tied to
    // that scope.
    ask(PveBattleAction::tradeBattleResult(), "获取组度信息")
        .apply([](PetOrItemDto& loot) { stow(&loot); })
        .apply(scope(), [this, &chest](PetOrItemDto& loot) {
            openChest(chest, &loot);
            view->hintTxt->visible(false);
        });
}

void BattleBoxResultWin::openChest(ChestsWin& chest, const Ref<PetOrItemDto>& loot) {
    // Touches are ignored from here until the rewards have been shown, so a chest cannot be opened
    // twice meanwhile.
    next_ = Next::nothing;
    // Missing loot becomes an empty list, so the way out is still revealed.
    chest.start([this, units = loot ? loot->addPackUnit : Many<Ref<PackUnitDto>>()] {
        reveal(view->okBtn);
        rewards_->show(units, [this] { next_ = Next::paidChest; });
    });
}

} // namespace zizod
