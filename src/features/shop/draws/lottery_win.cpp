/*
 * Runs the window in which the player turns the pools and draws from the one in front. The
 * carousel holds the choice: `fill` and `draw` ask it for the front pool instead of keeping a
 * copy. `fill` runs once at opening and again when a turn ends, the draws' counters change or the
 * backpack is updated. A successful draw opens the result window.
 */
#include "features/shop/draws/lottery_win.h"

#include "controls/display_group.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "display/ui_text_field.h"
#include "features/common/day_counts.h"
#include "features/common/page.h"
#include "features/shop/draws/lottery_result_win.h"
#include "game/data/pack_list_event.h"
#include "game/validate_util.h"
#include "shell/on.h"
#include "shell/records/game_info.h"

#include <cmath>

namespace zizod {
namespace {

/// A finger that moves further than this in one step turns the pools.
constexpr double swipe = 20;
/// In the pictures of the single draw's price the tickets follow gold and diamonds. The last one is the word "free".
constexpr int firstTicketPicture = 2, freePicture = 4;

// Climbs through the parents, because a touch may hit a picture or text inside the button.
bool isOnButton(const TouchEvent& touch) {
    for (auto object = touch.object(); object; object = object->parent())
        if (as<ZizodButton>(object)) return true;
    return false;
}

} // namespace

void LotteryWin::build() {
    // Must come before `nowAndOn` below, which calls `fill` at once, and that reads the front
    // pool.
    pools_ = make<PoolCarousel>(firstInFront_);
    view->pools->add(pools_);
    pools_->addEventListener(scope(), "change", [this] {
        fill();
        // The pool is captured by value, so the window reopens on the pool that was in front after
        // this turn.
        comeBack([pool = pools_->front()](Done done) { openWindow<LotteryWin>(pool)->whenShown(std::move(done)); });
    });
    view->addEventListener(scope(), "touch", [this](TouchEvent& touch) { touched(touch); });
    tap(view->btn_left, [this] { pools_->turn(PoolCarousel::forwards); });
    tap(view->btn_right, [this] { pools_->turn(PoolCarousel::backwards); });
    tap(view->oneBtn, [this] { draw(false); });
    tap(view->tenBtn, [this] { draw(true); });
    bar_ = page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.notices = true});
    nowAndOn(scope(), {LotteryDataManager::LOTTERY_EVENT, PackListEvent::BACK_UPDATED}, [this] { fill(); });
    whenDayCountsChange(scope(), LotteryDataManager::getInfo);
    LotteryDataManager::getInfo();
}

void LotteryWin::touched(TouchEvent& touch) {
    // Pressing a button neither turns the pools nor sets off the figure.
    if (isOnButton(touch)) return;
    // Counts one step of the finger and not the whole way. From x = 300 to 270 gives -30, which is
    // beyond 20 and turns forwards.
    const double moved = touch.at.x - touch.before.x;
    if (touch.phase == zizod::Phase::moved && std::abs(moved) > swipe)
        pools_->turn(moved < 0 ? PoolCarousel::forwards : PoolCarousel::backwards);
    // After a swipe this does nothing as long as the turn is running, since `greet` tests `ready`.
    if (touch.phase == zizod::Phase::ended && !touch.cancelled) pools_->greet();
}

void LotteryWin::fill() {
    const DrawPool pool = pools_->front();
    const bool open = isPoolOpen(GameInfo::config(), pool);
    view->oneBtn->isEnabled(open);
    view->tenBtn->isEnabled(open);
    showAll({view->money1, view->txt1, view->bg1, view->money10, view->txt10, view->bg10}, open);

    // The plain prices go in first; for the single draw, the lines below write over them.
    showDrawPrice({pool, false}, *view->money1, *view->txt1);
    showDrawPrice({pool, true}, *view->money10, *view->txt10);
    // A free draw goes before tickets, and with neither the price stays. The draw of ten keeps its
    // price in each case.
    if (open && LotteryDataManager::isFree(pool)) {
        view->money1->select(freePicture);
        view->txt1->text("");
    } else if (const int tickets = LotteryDataManager::tickets(pool)) {
        view->money1->select(firstTicketPicture + int(pool));
        view->txt1->text(tickets);
    }
}

void LotteryWin::draw(bool ten) {
    // While the pools turn, the front pool is about to change or has already changed ahead of the
    // picture, so no draw starts then.
    if (!ValidateUtil::validatePack() || !pools_->ready()) return;
    LotteryDataManager::draw({pools_->front(), ten},
                             {scope(), [](const DrawResult& result) { openWindow<LotteryResultWin>(result); }});
}

} // namespace zizod
