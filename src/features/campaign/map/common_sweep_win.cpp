/*
 * Shows a sweep's gains in a window that pops up, lets the rows fly in and closes with an
 * animation. The end of the pop-up starts playRows(), each row reports to rowFinished() once its
 * own animation is over, and the last report leads to showEnding(). The rows lie on sheet_, which
 * grows with them inside the scrolling area_. Stowing the gains is a separate step, so the window
 * can close early without losing them.
 */
#include "features/campaign/map/common_sweep_win.h"

#include "controls/tap.h"
#include "display/tween.h"
#include "features/activities/open_activities.h"
#include "features/campaign/map/sweep_item_panel.h"
#include "game/gain.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"
#include "ui/animation/i_animation.h"
#include "ui/builder/common_uis.h"

namespace zizod {

namespace {

constexpr Rect rowArea{32, 88, 590, 890};
constexpr double rowGap = 46, rowStart = 924, rowOvershoot = 10, rowInterval = 0.09375, rowScrollSeconds = 0.1;

} // namespace

void CommonSweepWin::collect(const InstanceClearResult& result) {
    // Fight by fight: what one of them deletes, a later one may bring back.
    std::ranges::for_each(result.petOrItems, stow);
}

CommonSweepWin::CommonSweepWin(Ref<InstanceClearResult> result) : Window({.closeOutside = true}) {
    if (result) fights_ = present(result->petOrItems);
}

void CommonSweepWin::build() {
    whenShown(raiseAchievementCards);
    area_->place(rowArea.x, rowArea.y);
    area_->size(rowArea.width, rowArea.height);
    area_->scrollsX(false);
    area_->elastic(false);
    area_->content().add(sheet_);
    view->add(area_);

    view->alignPivot(true);
    view->scale(0.5);
    view->alpha(0);
    const auto settle = makeTween(scope(), view, 0.3, Ease::easeOut);
    settle->scaleTo(1, 1).onEnd([this] { playRows(); });
    // The view grows from half size to 1.2 while it appears, then settles at 1. The rows wait for
    // the second tween.
    tween(scope(), view, 0.4, Ease::easeOut).scaleTo(1.2, 1.2).fadeTo(1).next(settle);
}

void CommonSweepWin::playRows() {
    for (int i = 0; i < std::ssize(fights_); ++i) {
        const auto row = make<SweepItemPanel>(i + 1, *fights_[i]);
        // The first row's height serves for all, both for their places here and for the scrolling
        // later.
        if (i == 0) rowHeight_ = row->height();
        row->place(rowStart, i * (rowHeight_ + rowGap));
        row->alpha(0);
        sheet_->add(row);
        sheet_->size(rowArea.width, row->y() + rowHeight_);
        const auto settle = makeTween(scope(), row, 0.010375);
        settle->xTo(0).onEnd([this, &arrived = *row] { arrived.playTween([this] { rowFinished(); }); });
        // The delays are staggered, so the third row starts after 0.1875 seconds. It flies 10 past
        // its place, and settle brings it back to 0.
        tween(scope(), row, 0.015625).delay(i * rowInterval).xTo(-rowOvershoot).fadeTo(1).next(settle);
    }
    area_->relayout();
}

void CommonSweepWin::rowFinished() {
    // Counts the reports and not the row numbers, so the ending waits for as many reports as there
    // are fights.
    if (++finished_ == std::ssize(fights_)) return showEnding();
    // How far to scroll until the next row's bottom is in sight. With rows 200 high and three
    // finished, 3 * 246 + 200 - 890 gives 48.
    const double hidden = finished_ * (rowHeight_ + rowGap) + rowHeight_ - rowArea.height;
    if (hidden > area_->position().y) area_->scrollToPosition(0, hidden, rowScrollSeconds);
}

void CommonSweepWin::showEnding() {
    const double below = sheet_->height();
    // Makes room for one more row below the last, where the ending is placed.
    sheet_->height(below + rowHeight_ + rowGap);
    area_->relayout();
    area_->scrollToEnd(rowScrollSeconds);
    // The ending waits for the scrolling only if the sheet is higher than the area.
    after(scope(), sheet_->height() > rowArea.height ? rowScrollSeconds : 0, [this, below] {
        SoundManager::addEffectMusic(SoundStaticFinal::MOP_UP);
        const auto ending = CommonUIs::createUI(UI10068::Sweep__CombineAnimation);
        if (!animationOf(ending)) return;
        animationOf(ending)->loop(false);
        ending->touchable(false);
        ending->y(below);
        sheet_->add(ending);
        tap(view, [ending] { ending->dispose(); });
    });
}

} // namespace zizod
