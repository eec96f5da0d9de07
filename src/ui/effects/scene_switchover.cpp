/*
 * Runs the curtain between two scenes in two halves. play closes it and reports through `covered`;
 * the owner then calls resume, which opens it after a delay and ends in finish. A transparent quad
 * as large as the stage lies beneath the curtain and follows its size. Without an animation both
 * halves still report, so the flow never hangs on a missing layout.
 */
#include "ui/effects/scene_switchover.h"

#include "display/frame_clock.h"
#include "display/quad.h"
#include "display/stage.h"
#include "shell/on.h"
#include "ui/animation/i_animation.h"
#include "ui/builder/common_uis.h"
#include "ui/scenes.h"

namespace zizod {

// clock_ is read from curtain_, so curtain_ has to stay declared before it.
SceneSwitchover::SceneSwitchover()
    : blocker_(make<Quad>(0, 0)), curtain_(CommonUIs::createUI("common.SceneSwitchover")),
      clock_(animationOf(curtain_)) {
    name("sceneSwitchover");
    blocker_->alpha(0);
    add(blocker_);
    add(curtain_);
    fitStage();
    Stage::get().addEventListener(scope(), "resize", [this] { fitStage(); });
}

void SceneSwitchover::play(std::function<void()> covered) {
    if (!clock_) return covered();
    // Both listeners below share this one callback, so whichever event comes first uses it up.
    const Callback<> whenCovered(scope(), std::move(covered));
    curtain_->addEventListener(scope(), "paused", [this, whenCovered] {
        // Holds the curtain shut until resume is called.
        clock_->pause();
        whenCovered.once();
    });
    // A curtain without a pause must not keep the battle from opening. With one, a slow frame may bring both events.
    curtain_->addEventListener(scope(), "complete", [whenCovered] { whenCovered.once(); });
    clock_->loop(false);
    clock_->play();
}

void SceneSwitchover::resume(double delay) {
    after(scope(), delay, [this] {
        // An animation that already ran to its end sends no further "complete", so waiting for one
        // would leave the blocker up.
        if (!clock_ || clock_->isComplete()) return finish();
        curtain_->addEventListener(scope(), "complete", [this] { finish(); });
        clock_->resume();
    });
}

void SceneSwitchover::fitStage() {
    const Stage& stage = Stage::get();
    blocker_->width(stage.width());
    blocker_->height(stage.height());
}

void SceneSwitchover::finish() {
    // Disposed first, so those who hear the event find the curtain already gone.
    dispose();
    post(Scenes::SWITCHOVER_COMPLETE);
}

} // namespace zizod
