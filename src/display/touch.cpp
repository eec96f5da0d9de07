/*
 * Turns pointer input from the window, and touches sent in stage units, into bubbling touch and
 * wheel events. hitAt() picks the target, asking the stage's front before the stage. A finger that
 * goes down is recorded with its target in the shared fingers(); follow() sends its moves and its
 * end there without a new hit test, and the end removes the record. The hovering mouse is recorded
 * apart, so that the object it leaves can be told.
 */
#include "display/touch.h"

#include "display/first_touch.h"
#include "display/pointers.h"
#include "display/stage.h"
#include "platform/loop.h"

#include <map>

namespace zizod {
namespace {

/// One spot in the units of both roots.
struct Spot {
    Point stage, window;

    static Spot onStage(Point at) { return {at, Stage::get().toWindow().apply(at)}; }
    static Spot inWindow(Point at) { return {Stage::get().toWindow().inverted().apply(at), at}; }
    Point seenBy(const DisplayObject& object) const { return object.isInside(Stage::get().front()) ? window : stage; }
};

// The references are weak, so a finger that stays down doesn't keep a removed object alive.
struct Finger {
    Weak<DisplayObject> target, holder;
    Spot spot;
    bool ending = false; // Its last event is being delivered.
};

struct Fingers {
    std::map<int, Finger> down;
    Finger hovering;
};

Fingers& fingers() {
    static Fingers all;
    return all;
}

// The front can be hit even while the stage is stopped or takes no touches. Outside its own bounds
// the stage isn't searched, but it is still the target itself.
Ref<DisplayObject> hitAt(const Spot& spot) {
    const auto open = [](const Container& root) { return root.visible() && root.touchable(); };
    Stage& stage = Stage::get();
    if (open(stage.front()))
        if (auto found = stage.front().hit(spot.window)) return found;
    if (!open(stage) || !stage.running()) return {};
    const auto found = stage.ownBounds().contains(spot.stage) ? stage.hit(spot.stage) : nullptr;
    return found ? found : Ref<DisplayObject>(&stage);
}

void tell(const Ref<DisplayObject>& target, Phase phase, int id, Spot spot, Spot before, bool cancelled = false) {
    TouchEvent touch("touch", true);
    touch.phase = phase;
    touch.id = id;
    touch.at = spot.seenBy(*target);
    touch.before = before.seenBy(*target);
    touch.cancelled = cancelled;
    Loop::get().event([&] { target->dispatchEvent(touch); });
}

/// Tells what the mouse was over that it has left, unless that is still the same object.
void hoverOver(const Ref<DisplayObject>& target, const Spot& spot) {
    // The record changes before the former object is told, so a listener that sends another touch
    // meets the new state.
    const Finger former = std::exchange(fingers().hovering, {target, {}, spot});
    const auto left = former.target.lock();
    if (left && left != target) tell(left, Phase::left, 0, spot, former.spot);
}

void follow(Phase phase, int id, const Spot& spot, bool cancelled = false) {
    const auto finger = fingers().down.find(id);
    // Drops moves and ends of a finger that never went down here, and whatever a listener sends
    // for it while its end is being delivered.
    if (finger == fingers().down.end() || finger->second.ending) return;
    finger->second.ending = phase == Phase::ended;
    Ref<DisplayObject> target = finger->second.target.lock();
    if (!target || !target->onStage()) finger->second.target = target = &Stage::get();
    tell(target, phase, id, spot, std::exchange(finger->second.spot, spot), cancelled);
    // Removed only after delivery, so claim(), holder() and over() still find the finger during
    // its last event. The lookup is repeated by id because a listener may have changed the map.
    if (phase == Phase::ended) fingers().down.erase(id);
}

void cancel(int id) {
    if (const auto finger = fingers().down.find(id); finger != fingers().down.end())
        follow(Phase::ended, id, Spot(finger->second.spot), true);
}

void touch(Phase phase, const Spot& spot, int id) {
    if (phase == Phase::moved || phase == Phase::ended) return follow(phase, id, spot);
    if (phase == Phase::left) return hoverOver(nullptr, spot);
    // If the same id goes down again without an end, the earlier touch ends as cancelled first.
    if (phase == Phase::began) cancel(id);

    const Ref<DisplayObject> target = hitAt(spot);
    // Must be read before hoverOver() overwrites the hovering spot. Without a former hover target,
    // before equals the present spot, so no movement is reported.
    const Spot before = phase == Phase::hover && fingers().hovering.target.lock() ? fingers().hovering.spot : spot;
    if (id == 0) hoverOver(target, spot);
    if (!target) return;
    // Recorded before the event goes out, so a listener can claim the finger at once.
    if (phase == Phase::began) fingers().down[id] = {target, {}, spot};
    tell(target, phase, id, spot, before);
}

void wheel(const Spot& spot, double dx, double dy) {
    const auto target = hitAt(spot);
    if (!target) return;
    WheelEvent event("wheel", true);
    event.at = spot.seenBy(*target);
    event.dx = dx;
    event.dy = dy;
    Loop::get().event([&] { target->dispatchEvent(event); });
}

} // namespace

Ref<DisplayObject> TouchEvent::object() const { return dynamic_cast<DisplayObject*>(target); }

bool TouchEvent::over(Ref<DisplayObject> object) const {
    if (!object || phase == Phase::left) return false;
    const auto finger = fingers().down.find(id);
    // A finger that isn't down can only be hovering, so the last hover spot stands in.
    const Spot spot = finger != fingers().down.end() ? finger->second.spot : fingers().hovering.spot;
    const auto found = hitAt(spot);
    if (!found) return false;
    if (found->isInside(*object)) return true;
    // When the hit stops at a touch group around the object, the object is tested by itself, in
    // its own coordinates.
    const auto group = as<Container>(found);
    return group && group->touchGroup() && object->isInside(*group) &&
           object->hit(object->fromStage(spot.seenBy(*object)));
}

bool TouchEvent::claim(Ref<DisplayObject> by) {
    const auto finger = fingers().down.find(id);
    if (finger == fingers().down.end() || !by) return false;
    // A holder that no longer exists gives way to the next claim, and the present holder may claim
    // again and still gets true.
    if (!finger->second.holder.lock()) finger->second.holder = by;
    return holder() == by;
}

Ref<DisplayObject> TouchEvent::holder() const {
    const auto finger = fingers().down.find(id);
    return finger == fingers().down.end() ? nullptr : finger->second.holder.lock();
}

void sendTouch(Phase phase, Point at, int id) { touch(phase, Spot::onStage(at), id); }

void sendWheel(Point at, double dx, double dy) { wheel(Spot::onStage(at), dx, dy); }

void cancelTouches() {
    // Walks over a copy, since each cancel erases from the map and listeners may change it too.
    for (const auto& [id, finger] : std::map(fingers().down)) cancel(id);
}

Ref<DisplayObject> objectAt(Point at) { return hitAt(Spot::onStage(at)); }

void takePointer(const PointerInput& input) {
    const Spot spot = Spot::inWindow({input.x, input.y});
    switch (input.kind) {
    case PointerInput::hover: return touch(Phase::hover, spot, input.id);
    case PointerInput::left: return touch(Phase::left, spot, input.id);
    case PointerInput::down:
        // A press held back here leaves no record, so follow() drops the moves and the release
        // that belong to it.
        if (!isResting(hitAt(spot))) touch(Phase::began, spot, input.id);
        return;
    case PointerInput::moved: return touch(Phase::moved, spot, input.id);
    case PointerInput::up: return touch(Phase::ended, spot, input.id);
    case PointerInput::lost: return cancelTouches();
    case PointerInput::wheel: return wheel(spot, input.wheelX, input.wheelY);
    }
}

void forgetPointers() { fingers() = {}; }

} // namespace zizod
