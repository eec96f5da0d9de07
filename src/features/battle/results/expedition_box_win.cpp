/*
 * Presents a closed chest, and shows the rewards and the OK button once its burst is over. Tapping
 * the chest starts this chain, and `showRewards` ends it.
 */
#include "features/battle/results/expedition_box_win.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "features/battle/results/chests_win.h"
#include "features/battle/results/result_effects.h"
#include "features/common/reward_icons.h"

namespace zizod {

ExpeditionBoxWin::ExpeditionBoxWin(std::vector<Ref<PackUnitDto>> rewards)
    : Window({.centred = false, .alsoLoads = {ChestsWin::LAYOUT_ID}}), rewards_(std::move(rewards)) {}

void ExpeditionBoxWin::build() {
    const auto chest = make<ChestsWin>();
    view->boxPos0->add(chest);
    press(chest, [this, &touched = *chest] {
        view->hintTxt->visible(false);
        touched.start([this] { showRewards(); });
    });
    // Must be hidden here: `reveal` does nothing for a button that is already visible.
    view->okBtn->visible(false);
    wayOut(view->okBtn, [this] { close(); });
}

void ExpeditionBoxWin::showRewards() {
    reveal(view->okBtn);
    RewardIcons::over(view->loot->rewardContainer, {.columns = 5})->show(rewards_);
}

} // namespace zizod
