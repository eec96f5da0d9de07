/*
 * Keeps one pointer on the top layer and lets it follow its control. The static calls make a
 * pointer and hand it to show(), which disposes of the one before; the session holds it only
 * weakly. follow() moves mask and hand, hides them while the control can't be reached, and fills
 * places_, from which leads() and places() answer.
 */
#include "features/tutorial/newbie_pointer.h"

#include "controls/control.h"
#include "controls/parts.h"
#include "display/frame_clock.h"
#include "display/search.h"
#include "display/stage.h"
#include "display/touch.h"
#include "shell/layers.h"
#include "shell/session.h"

namespace zizod {
namespace {

struct ShownPointer {
    static void onSessionEnd() { NewbiePointer::clear(); }

    Weak<NewbiePointer> pointer;
};

Point middleOnStage(const DisplayObject& object) { return object.toStage(middleOf(object.ownBounds())); }

} // namespace

void NewbiePointer::pointAt(Ref<DisplayObject> control, std::optional<Rect> part) {
    show(make<NewbiePointer>(control, part, nullptr));
}

void NewbiePointer::showDrag(Ref<DisplayObject> from, Ref<DisplayObject> to) {
    show(make<NewbiePointer>(from, std::nullopt, to));
}

void NewbiePointer::clear() {
    if (const auto shown = Session::get<ShownPointer>().pointer.lock()) shown->dispose();
}

bool NewbiePointer::leads() { return !places().empty(); }

std::vector<Point> NewbiePointer::places() {
    const auto shown = Session::get<ShownPointer>().pointer.lock();
    return shown && shown->onStage() ? shown->places_ : std::vector<Point>();
}

void NewbiePointer::show(Ref<NewbiePointer> pointer) {
    clear();
    Session::get<ShownPointer>().pointer = pointer;
    Layers::topLayer()->add(pointer);
    // Called at once, so that places() is right before the first tick.
    pointer->follow();
}

NewbiePointer::NewbiePointer(Ref<DisplayObject> control, std::optional<Rect> part, Ref<DisplayObject> dragTo)
    : control_(control), dragTo_(dragTo), part_(part), drags_(bool(dragTo)) {
    name("newbiePointer");
    add(mask_);
    add(hand_);
    every(scope(), 0, [this] { follow(); });
    // A drag isn't ended by a tap. Without one, the control must exist here, since its touches are
    // listened to.
    if (drags_) return;
    control->addEventListener(scope(), "touch", [this](TouchEvent& touch) {
        const auto touched = control_.lock();
        const bool tapped = touch.phase == Phase::ended && !touch.cancelled;
        // If the tap has asked the server, the loading mask lies over the control already.
        if (tapped && touched && openPart(*touched).contains(touch.at)) dispose();
    });
}

Rect NewbiePointer::openPart(const DisplayObject& control) const {
    return control.matrixTo(&Stage::get()).apply(part_.value_or(control.ownBounds()));
}

// For a given part only its middle is tried: one of 100 by 40 is tested at 50, 20 from its corner.
// What lies there must be the control or something inside it, or it counts as covered.
std::optional<Point> NewbiePointer::spotIn(const Ref<DisplayObject>& control) const {
    if (const auto button = as<Control>(control); button && !button->isEnabled()) return {};
    if (!part_) return search::spotOn(control);
    const Point middle = middleOf(openPart(*control));
    const auto touched = Stage::get().ownBounds().contains(middle) ? objectAt(middle) : nullptr;
    return touched && touched->isInside(*control) ? std::optional(middle) : std::nullopt;
}

void NewbiePointer::follow() {
    const auto control = control_.lock(), dragTo = dragTo_.lock();
    // Both ends are held weakly, so the pointer goes by itself when its control has left the
    // stage.
    if (!control || !control->onStage() || (drags_ && !dragTo)) return dispose();
    if (drags_) {
        const Point from = middleOnStage(*control), to = middleOnStage(*dragTo);
        hand_->place(from.x, from.y);
        visible(search::spotOn(dragTo).has_value());
        places_.clear();
        if (visible()) places_ = {from, to};
        // The goal is counted from the hand's own place: from 100, 400 to 300, 250 it is 200,
        // -150.
        return hand_->slideTo({to.x - from.x, to.y - from.y});
    }
    const std::pair masked{Stage::get().ownBounds(), openPart(*control)};
    // The mask is laid anew only when the stage or the hole has changed, and the hand is then
    // added again to stay above it.
    if (masked != masked_) {
        masked_ = masked;
        mask_->show(this, masked.first, masked.second);
        add(hand_);
    }
    const auto spot = spotIn(control);
    visible(spot.has_value());
    // Emptied before the early return, so that a hidden pointer doesn't count as leading.
    places_.clear();
    if (!spot) return;
    hand_->place(spot->x, spot->y);
    hand_->leanInto(Stage::get().ownBounds());
    places_ = {*spot};
}

} // namespace zizod
