/*
 * Plays a lesson's animation once, then repeats it and listens for the touch that ends it. The
 * lesson's number gives the animation its name, and leave() closes the window at once or shrinks
 * it into a control first.
 */
#include "features/tutorial/lesson_video.h"

#include "base/log.h"
#include "controls/parts.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/tween.h"
#include "features/battle/hud/help_info_win.h"
#include "shell/gettext.h"
#include "ui/animation/animation_utils.h"
#include "ui/popups.h"

#include <cmath>

namespace zizod {
namespace {

constexpr double shrinkSeconds = 0.5;

} // namespace

LessonVideo::LessonVideo(int number, Weak<DisplayObject> shrinksInto)
    : WindowBase({.centred = false, .alsoLoads = {TeachingVideoWin::LESSONS}}), number_(number),
      shrinksInto_(std::move(shrinksInto)) {}

void LessonVideo::build() {
    name("TeachingVideo" + std::to_string(number_));
    video_ = AnimationUtils::getAnimation(name());
    // The touch listener comes only after the first run, so without an animation nothing would
    // ever close the window.
    if (!video_) {
        logLine("There is no " + name());
        return close();
    }
    add(video_);
    AnimationUtils::playAnimation(video_, false, [this] {
        AnimationUtils::playAnimation(video_, true);
        Popups::instance().addTip(gettext("点击屏幕关闭"), this, true);
        // The handler must cancel its own listener, which exists only after addEventListener
        // returns; hence the shared Task.
        const auto listening = std::make_shared<Task>();
        *listening = Stage::get().addEventListener(scope(), "touch", [this, listening](TouchEvent& touch) {
            if (touch.phase != zizod::Phase::ended || touch.cancelled) return;
            // A second touch during the shrinking would start leave() again.
            listening->cancel();
            leave();
        });
    });
}

// Kept to whole units: a stage 1135 wide gives 567.
void LessonVideo::resize() { place(std::floor(Stage::get().width() / 2), std::floor(Stage::get().height() / 2)); }

void LessonVideo::leave() {
    const auto target = shrinksInto_.lock();
    if (!target) return close();
    AnimationUtils::stopAnimation(video_);
    const Point goal = target->toStage(middleOf(target->ownBounds()));
    tween(scope(), this, shrinkSeconds).moveTo(goal.x, goal.y).fadeTo(0).scaleTo(0, 0).onEnd([this] { close(); });
}

} // namespace zizod
