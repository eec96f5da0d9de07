/*
 * Brings the window's rows in one at a time. A row slides in from the right, its goods then
 * appear, and when they have finished they call for the next fight's row. The index passed along
 * this chain of callbacks is its only progress, since fights_ is not changed on the way.
 */
#include "features/campaign/expedition/sweep_win.h"

#include "controls/list.h"
#include "features/common/reward_icons.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/records/rows.h"
#include "ui/effects/tween_manager.h"

namespace zizod {
namespace {

constexpr double ROW_GAP = 12, SLIDE_SECONDS = 0.12, SCROLL_SECONDS = 0.1;

} // namespace

void SweepWin::build() {
    rows_->size(design(900), design(1050));
    rows_->scrollsX(false);
    rows_->elastic(false);
    view->rowsPos->add(rows_);
    whenShown([this] { reveal(0); });
}

void SweepWin::reveal(size_t fight) {
    // Ends the chain. With no fights, 0 equals the size at the first call, so no row is made.
    if (fight == fights_.size()) return;
    const auto row = make<UI10063_L_sweepItem>();
    row->y(fight * (row->height() + ROW_GAP));
    row->lbl_name->text(gettext("第{0}战", fight + 1));
    row->alpha(0);
    rows_->content().add(row);
    rows_->scrollToEnd(SCROLL_SECONDS);

    const auto showGoods = [this, fight,
                            icons = RewardIcons::over(row->itemList, {.gap = 3, .centred = true, .follows = true})] {
        icons->show(present(fights_[fight]->addPackUnit), Callback<>(scope(), [this, fight] { reveal(fight + 1); }));
    };
    TweenManager::moveTo(scope(), row, {.alpha = 1, .fromOffset = Point{rows_->width(), 0}, .onComplete = showGoods},
                         SLIDE_SECONDS);
}

} // namespace zizod
