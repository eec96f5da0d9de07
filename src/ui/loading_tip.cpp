#include "ui/loading_tip.h"

#include "display/frame_clock.h"
#include "display/quad.h"
#include "display/stage.h"
#include "platform/app.h"
#include "shell/params.h"
#include "ui/animation/i_animation.h"
#include "ui/common_uis.h"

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
        blocker->alpha(0);
        add(blocker);
        fitStage();
        Stage::get().addEventListener(scope(), "resize", [this] { fitStage(); });
        App::get().addEventListener(scope(), "deactivate", [this] {
            if (Params::isIOS()) hide();
        });
    }

    void show(int delay) {
        dueToGo = false;
        if (visible() && !(waiting.active() && delay < awaitedDelay)) return;
        visible(true);
        Stage::get().add(this);
        waiting.cancel();
        awaitedDelay = delay;
        waiting = after(scope(), delay / 1000.0, [this] { startAnimation(); });
    }

    void hide() {
        dueToGo = false;
        visible(false);
        waiting.cancel();
        remove(animation);
    }

    /// Something that was counted has ended; `broughtMask` tells whether the mask is there for its sake.
    void countDown(int& count, bool broughtMask) {
        count = std::max(count - 1, 0);
        dueToGo |= broughtMask;
        if (dueToGo && requests == 0 && builds == 0) hide();
    }

private:
    void startAnimation() {
        if (!animation) animation = CommonUIs::createUI("common.LoadingTip");
        if (!animation) return;
        animation->name("loadingTip");
        add(animation);
        fitStage();
        if (const auto clock = animationOf(animation)) {
            clock->play();
            clock->schedule();
        }
    }

    void fitStage() {
        const Stage& stage = Stage::get();
        blocker->width(stage.width());
        blocker->height(stage.height());
        if (animation) animation->place(std::floor(stage.width() / 2), stage.height() - 200);
    }

    Ref<Quad> blocker = make<Quad>(0, 0);
    Ref<DisplayObject> animation;
    Task waiting;
    int awaitedDelay = 0;
    bool dueToGo = false;
};

Mask& mask() {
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
    return owner.atEnd([counter = Ref(&mask())] { counter->countDown(counter->builds, true); });
}

int LoadingTip::requestsInFlight() { return mask().requests; }

int LoadingTip::buildsInProgress() { return mask().builds; }

} // namespace zizod
