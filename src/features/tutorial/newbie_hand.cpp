/*
 * Draws the pointing hand from ready-made pieces: one hand rests on a circle and can flip at the
 * edges, a second one slides to show a drag. All is laid out around the container's origin, where
 * the finger tip points, so the owner need only place the container. ringUntilTouched() stands
 * apart and puts up a circle that removes itself.
 */
#include "features/tutorial/newbie_hand.h"

#include "controls/parts.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/tween.h"
#include "shell/layers.h"
#include "ui/animation/animation_utils.h"
#include "ui/builder/common_uis.h"

namespace zizod {
namespace {

constexpr double slideSeconds = 1;

/// The hand is drawn with its finger tip left of and above its own origin.
Point besideTip(const DisplayObject& hand, Point tip) { return {tip.x + hand.width() / 2, tip.y + hand.height() / 2}; }

} // namespace

NewbieHand::NewbieHand() {
    touchable(false);
    add(CommonUIs::createUI("common_nbEffect"));
    const auto hand = CommonUIs::createUI("common_nbHand");
    if (!hand) return;
    // With the tip at the origin, a hand of 80 by 60 is placed at 40, 30.
    const Point at = besideTip(*hand, {});
    hand->place(at.x, at.y);
    add(hand);
    const Rect picture = hand->bounds(this);
    reach_ = {picture.right(), picture.bottom()};
}

// Place the hand first, as its position is read here. At x 900 with a reach of 80, a room that
// ends at 960 flips it, since 980 lies beyond.
void NewbieHand::leanInto(const Rect& room) {
    scaleX(x() + reach_.x > room.right() ? -1 : 1);
    scaleY(y() + reach_.y > room.bottom() ? -1 : 1);
}

void NewbieHand::slideTo(Point there) {
    // The pointer calls this each time it follows its control; an unchanged goal must not start
    // the slide over.
    if (sliding_ && there.x == there_.x && there.y == there_.y) return;
    there_ = there;
    if (!sliding_) {
        add(circleThere_ = CommonUIs::createUI("common_nbEffect"));
        add(sliding_ = CommonUIs::createUI("common_nbHand"));
        AnimationUtils::stopAnimation(sliding_);
    }
    if (!circleThere_ || !sliding_) return;
    circleThere_->place(there.x, there.y);
    const auto slide = [this] {
        const Point from = besideTip(*sliding_, {}), to = besideTip(*sliding_, there_);
        // A tween still under way would pull the hand along with the new one.
        FrameClock::get().removeTweens(sliding_);
        sliding_->place(from.x, from.y);
        tween(scope(), sliding_, slideSeconds).moveTo(to.x, to.y);
    };
    slide();
    slide_.cancel();
    // The first slide has begun already; this repeats it as soon as one has had its second.
    slide_ = every(scope(), slideSeconds, slide);
}

void ringUntilTouched(const Ref<DisplayObject>& control) {
    const auto circle = control ? CommonUIs::createUI("common_nbEffect") : nullptr;
    if (!circle) return;
    const Point middle = middleOf(control->bounds(&Stage::get()));
    circle->name("newbieRing");
    circle->touchable(false);
    circle->place(middle.x, middle.y);
    Layers::topLayer()->add(circle);
    // A plain pointer will do, as the listeners below belong to the circle's scope and end with
    // it.
    const auto end = [own = circle.get()] { own->dispose(); };
    Stage::get().addEventListener(circle->scope(), "touch", [end](TouchEvent& touch) {
        if (touch.phase == Phase::began) end();
    });
    Stage::get().addEventListener(circle->scope(), "resize", end);
    control->addEventListener(circle->scope(), "removedFromStage", end);
}

} // namespace zizod
