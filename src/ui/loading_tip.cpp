/*
 * Runs one mask on the stage for all waits. Requests and builds raise their counts and usually
 * show the mask; each ending goes through countDown, which hides it once both counts are 0 and
 * something that brought it has ended. The blocker is there from the start of a wait, and the
 * animation follows after the delay.
 */
#include "ui/loading_tip.h"

#include "controls/way_out.h"
#include "display/frame_clock.h"
#include "display/quad.h"
#include "display/stage.h"
#include "platform/app.h"
#include "shell/params.h"
#include "ui/animation/i_animation.h"
#include "ui/builder/common_uis.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

/// It stays on the stage, hidden while nothing is awaited. Its counts outlive a sign-in, as requests in flight do.
class Mask : public Container {
public:
    int requests = 0, builds = 0;

    Mask() {
        name("loadingMask");
        visible(false);
        blocker_->alpha(0);
        add(blocker_);
        fitStage();
        keysLeaveBy(this, [] {}); // Nor do the keys reach what lies below.
        Stage::get().addEventListener(scope(), "resize", [this] { fitStage(); });
        App::get().addEventListener(scope(), "deactivate", [this] {
            if (Params::isIOS()) hide();
        });
    }

    void show(int delay) {
        dueToGo_ = false;
        // A visible mask is left alone unless its animation is still pending and the new delay is
        // shorter: show(0) during a wait of 1000 ms restarts the timer, but show(2000) doesn't.
        if (visible() && !(waiting_.active() && delay < awaitedDelay_)) return;
        visible(true);
        Stage::get().add(this);
        waiting_.cancel();
        awaitedDelay_ = delay;
        waiting_ = after(scope(), delay / 1000.0, [this] { startAnimation(); });
    }

    void hide() {
        dueToGo_ = false;
        visible(false);
        waiting_.cancel();
        remove(animation_);
    }

    /// Something that was counted has ended; `broughtMask` tells whether the mask is there for its sake.
    void countDown(int& count, bool broughtMask) {
        count = std::max(count - 1, 0);
        // This stays set until the next show or hide. If a normal request ends while a quiet one
        // is in flight, the mask stays; when the quiet one ends, it hides, although that request
        // didn't bring it.
        dueToGo_ |= broughtMask;
        if (dueToGo_ && requests == 0 && builds == 0) hide();
    }

private:
    void startAnimation() {
        if (!animation_) animation_ = CommonUIs::createUI("common.LoadingTip");
        if (!animation_) return;
        animation_->name("loadingTip");
        add(animation_);
        // The stage was last measured without the animation, so it has to be placed now.
        fitStage();
        if (const auto clock = animationOf(animation_)) {
            clock->play();
            clock->schedule();
        }
    }

    void fitStage() {
        const Stage& stage = Stage::get();
        blocker_->width(stage.width());
        blocker_->height(stage.height());
        if (animation_) animation_->place(std::floor(stage.width() / 2), stage.height() - 200);
    }

    Ref<Quad> blocker_ = make<Quad>(0, 0);
    Ref<DisplayObject> animation_;
    Task waiting_;
    int awaitedDelay_ = 0;
    bool dueToGo_ = false;
};

Mask& mask() {
    // The weak reference leaves ownership to others. Once the mask is gone, the next call makes a
    // new one, with counts at 0.
    static Weak<Mask> known;
    if (!known.lock()) {
        const auto made = make<Mask>();
        Stage::get().add(made);
        known = made;
    }
    return *known.lock();
}

} // namespace

void LoadingTip::show(int delay) { mask().show(delay); }

void LoadingTip::hide() { mask().hide(); }

bool LoadingTip::showing() { return mask().visible(); }

void LoadingTip::requestSent(bool quiet) {
    ++mask().requests;
    if (!quiet) show();
}

void LoadingTip::requestEnded(bool quiet) { mask().countDown(mask().requests, !quiet); }

Task LoadingTip::holdForBuild(Scope& owner) {
    ++mask().builds;
    show(0);
    // The task holds the mask that counted the build, so the same object is counted down.
    return owner.atEnd([counter = Ref(&mask())] { counter->countDown(counter->builds, true); });
}

int LoadingTip::requestsInFlight() { return mask().requests; }

int LoadingTip::buildsInProgress() { return mask().builds; }

} // namespace zizod
