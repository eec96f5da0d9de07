/*
 * Shows the pools as panels on a ring, of which slot 0 is in front. `slots_` says which panel
 * stands where, and `ways_[i]` is the recorded path from slot i to the next one. A turn plays all
 * paths together, forwards or in reverse, and rotates `slots_` to match. `arrive` then restores
 * the resting state, and "change" tells the owner. `moving_` keeps a second turn from starting in
 * between.
 */
#include "features/shop/draws/pool_carousel.h"

#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "features/shop/data/lottery_data_manager.h"
#include "features/shop/draws/lottery_detail_win.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "ui/animation/frame_tween.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"
#include "ui/notice.h"
#include "views/ui10390.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

constexpr double poolFigureScale = 0.8;

struct Pool {
    int figure;
    const char *title, *prize; ///< Without a prize the server has a text of its own.
};
// Indexed by the value of `DrawPool`, so the rows must follow its order.
constexpr Pool pools[DRAW_POOLS] = {
    {50001, "符文召唤", "符文觉醒材料"}, {50003, "英雄召唤", "A级英雄或碎片"}, {50005, "活动召唤", nullptr}};

std::string pityLine(DrawPool pool) {
    const char* prize = pools[int(pool)].prize;
    if (!prize) return GameInfo::config().TEN_POINT_BUY_PARTY_PET_INFO;
    return gettext("再召唤<font color='#FFEAA3'>{0}</font>次，必得{1}", LotteryDataManager::drawCount(pool),
                   "<font color='#D55AFD'>" + gettext(prize) + "</font>");
}

void openContents(DrawPool pool) {
    // A closed pool gives a notice instead of the window.
    if (!isPoolOpen(GameInfo::config(), pool)) return red("活动尚未开启！");
    openWindow<LotteryDetailWin>(pool);
}

} // namespace

int figureOf(DrawPool pool) { return pools[int(pool)].figure; }

/// One pool: its figure, and in front also its title, its pity line and the way to its contents.
class PoolPanel : public UI10390_L_lotteryItemPanel {
public:
    explicit PoolPanel(DrawPool shown) : pool(shown) {
        alignPivot();
        title->titleTxt->text(gettext(pools[int(pool)].title));
        tap(title->detailBtn, [this] { openContents(pool); });
        title->pt->txt->isHtmlText(true);
        title->pt->txt->autoScale(true);
        nowAndOn(scope(), {LotteryDataManager::LOTTERY_EVENT}, [this] { title->pt->txt->text(pityLine(pool)); });

        centerPoint->add(figure);
        figure->scale(poolFigureScale);
        // Registered before `skeletonId` starts the loading. Until this event there is no
        // skeleton, which is why the methods below test for one.
        figure->addEventListener(scope(), "complete", [this] {
            figure->skeleton()->addEventListener(scope(), "animationEnd", [this](Event& end) {
                // `act` sets an animation to loop, so a "click" would repeat for ever if its end
                // did not lead back to "idle".
                if (std::any_cast<std::string>(end.data) != "idle") act("idle");
            });
            // Applies the state again that `inFront` could not give to a skeleton still loading;
            // the title's visibility remembers it.
            inFront(title->visible());
        });
        figure->skeletonId(figureOf(pool));
    }

    // Figures behind are paused, and just the front one moves.
    void inFront(bool on) {
        title->visible(on);
        if (const auto skeleton = figure->skeleton()) on ? skeleton->resume() : skeleton->pause();
    }

    void act(const char* animation) {
        if (const auto skeleton = figure->skeleton()) skeleton->setAnimationByName(0, animation, true);
    }

    const DrawPool pool;
    const Ref<SkeletalLoader> figure = make<SkeletalLoader>();
};

PoolCarousel::PoolCarousel(DrawPool front) {
    for (int i = 0; i < DRAW_POOLS; ++i) {
        // Starting from pool 2, the slots hold pools 2, 0 and 1.
        slots_[i] = make<PoolPanel>(DrawPool((int(front) + i) % DRAW_POOLS));
        ways_[i] = as<FrameTween>(CommonUIs::createUI("effect" + std::to_string(i)));
        // The paths are not added to the display, so they are disposed of together with the
        // carousel.
        scope().atEnd([way = ways_[i]] { way->dispose(); });
    }
    arrive();
}

DrawPool PoolCarousel::front() const { return slots_[0]->pool; }

// False too while the front figure is still loading.
bool PoolCarousel::ready() const { return !moving_ && slots_[0]->figure->skeleton(); }

void PoolCarousel::greet() {
    if (ready()) slots_[0]->act("click");
}

void PoolCarousel::turn(Direction direction) {
    // Tests and sets the mark in one step; a turn asked for during another is dropped.
    if (std::exchange(moving_, true)) return;
    slots_[0]->title->visible(false);
    // Backwards, each panel is at the end of the way from the slot that it goes to.
    if (direction == backwards) std::ranges::rotate(slots_, slots_.begin() + 1);
    // From A, B, C, a backwards turn has already made B, C, A, and B comes to the front. Forwards,
    // the order is still A, B, C, and C comes.
    const auto coming = direction == backwards ? slots_.front() : slots_.back();
    addAt(slots_[1], 0);
    // Halfway through, the coming panel is lifted over the others.
    after(scope(), ways_[0]->totalTime() / 2, [this, own = coming.get()] { add(own); });
    // The share runs from 0 to 1 forwards and from 1 to 0 backwards. The first path's length times
    // the whole turn.
    tween(scope(), nullptr, ways_[0]->totalTime())
        .number(direction == backwards, direction == forwards, [this](double share) { carry(share); })
        .onEnd([this, direction] {
            // Only now does C, A, B hold; during the turn each panel needed the path of the slot
            // it was leaving.
            if (direction == forwards) std::ranges::rotate(slots_, slots_.end() - 1);
            arrive();
            // Sent after `arrive`, so that listeners find the new front pool and no turn running.
            dispatchEventWith("change");
        });
}

void PoolCarousel::carry(double share) {
    for (int i = 0; i < DRAW_POOLS; ++i) {
        // Bound anew at each step, since a rotation gives the slot another panel.
        ways_[i]->tweenObject(slots_[i]);
        // With 31 frames, a share of 0.5 gives frame 15; a share of 1 gives the last one, 30.
        ways_[i]->gotoAndStop(std::lround(share * (ways_[i]->numFrames() - 1)));
    }
}

void PoolCarousel::arrive() {
    moving_ = false;
    carry(0);
    // Goes from the last slot to the first, so that the front panel is added last and lies on top.
    for (int i = DRAW_POOLS; i-- > 0;) {
        add(slots_[i]);
        slots_[i]->inFront(i == 0);
    }
}

} // namespace zizod
