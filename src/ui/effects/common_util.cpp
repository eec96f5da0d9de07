/*
 * Counts numbers up, pulses objects, answers presses and holds back repeated actions. The session
 * keeps the running counts by field and the waits by key. Other state sits on the objects: a
 * `pivotY` other than 0 marks a swelling or breathing one, a release listener a pressed one.
 * `playAdd` and `playAddStrength` give `countUp` their wording; it clears the former effect before
 * starting a new one.
 */
#include "ui/effects/common_util.h"

#include "controls/color_matrix.h"
#include "controls/display_group.h"
#include "controls/zizod_button.h"
#include "display/stage.h"
#include "display/tween.h"
#include "shell/gettext.h"
#include "shell/session.h"
#include "ui/builder/common_uis.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace zizod::CommonUtil {
namespace {

constexpr int mostCountSteps = 10000;
constexpr double pressGrowth = 0.03, leastSwell = 1.2, mostSwell = 2;
constexpr auto releaseEvent = "CommonUtil.release";

struct Throttles {
    std::map<std::string, Task> waits;
};

struct Counts {
    std::map<const UITextField*, Task> byField;
};

/// Moves the pivot, and the object with it, so that at scale 1 it stays where it is.
void movePivot(DisplayObject& object, double x, double y) {
    // This reads the old pivot, so it comes before the pivot changes. At x 10 with pivot 0, a new
    // pivot of 50 gives x 60, and the left edge stays at 10.
    object.place(object.x() + x - object.pivotX(), object.y() + y - object.pivotY());
    object.pivotX(x);
    object.pivotY(y);
}

// The swell is the field's width over that of its words, held between 1.2 and 2: 100 over 60 gives
// 1.67, 100 over 90 is raised to 1.2. Half the time goes to growing, half to shrinking.
void pop(const Ref<UITextField>& field, double time) {
    // It swells from the side that its words stand on, or they would run out of their place.
    const Side side = field->format().align;
    const double anchor = side == Side::start ? 0 : side == Side::middle ? 0.5 : 1;
    movePivot(*field, std::floor(field->width() * anchor), std::floor(field->height() / 2));
    // Not beyond its place, where the icon of what it counts stands.
    const double most = std::clamp(field->width() / std::max(1.0, field->textBounds().width), leastSwell, mostSwell);
    const auto shrink = makeTween(field->scope(), field, time / 2);
    shrink->scaleTo(1, 1).onEnd([own = field.get()] { movePivot(*own, 0, 0); });
    tween(field->scope(), field, time / 2).scaleTo(most, most).next(shrink);
}

// With `add` 3 and `time` 0.6 a step comes every 0.2 seconds: two show 1 and 2 added, the third
// shows the end value and runs `done`. An `add` of 0 or less does that at once, without a swell.
void countUp(const Ref<UITextField>& field, int add, double time, std::function<std::string(int added)> words,
             std::function<void()> done) {
    clearEffect(field);
    const auto finish = [own = field.get(), words, add, done] {
        own->text(words(add));
        if (done) done();
    };
    if (add <= 0) return finish();
    pop(field, time);
    const int steps = std::min(add, mostCountSteps);
    auto& counts = Session::get<Counts>().byField;
    // Drops the entries of finished counts, which would otherwise pile up under pointers to fields
    // long gone.
    std::erase_if(counts, [](const auto& count) { return !count.second.active(); });
    counts[field.get()] =
        repeat(field->scope(), time / steps, steps, [own = field.get(), words, finish, steps, step = 0]() mutable {
            ++step < steps ? own->text(words(step)) : finish();
        });
}

/// The object's own listener remembers how it stood, so a second finger or a lost end can't make it drift.
void pressDown(DisplayObject& object, Point shift) {
    // A press that is still on keeps its remembered place and scale; taking them again would store
    // the grown state as the normal one.
    if (object.hasEventListener(releaseEvent)) return;
    const Point place = {object.x(), object.y()}, scale = {object.scaleX(), object.scaleY()};
    const Point pressed = {place.x + shift.x, place.y + shift.y};
    const Task leaving = object.addEventListener(object.scope(), "removedFromStage",
                                                 [&object] { object.dispatchEventWith(releaseEvent); });
    object.addEventListener(object.scope(), releaseEvent, [&object, place, pressed, scale, leaving] {
        leaving.cancel();
        object.removeEventListeners(releaseEvent);
        // Its row may have been laid out anew meanwhile.
        if (Point{object.x(), object.y()} == pressed) object.place(place.x, place.y);
        object.scaleX(scale.x);
        object.scaleY(scale.y);
    });
    object.place(pressed.x, pressed.y);
    object.scaleX(scale.x + pressGrowth);
    object.scaleY(scale.y + pressGrowth);
}

} // namespace

// A new key has an inactive task and so passes. The timer does nothing when it ends; its being
// active is the refusal. A refused call doesn't prolong the wait.
bool isDelayPass(const std::string& key, double delay) {
    Task& wait = Session::get<Throttles>().waits[key];
    if (wait.active()) return false;
    wait = after(Session::scope(), delay, [] {});
    return true;
}

std::string getValueByW(int64_t value) {
    // The division rounds down: 1139999 gives 113, while 999999 is still written in full.
    return value < 1000000 ? std::to_string(value) : std::to_string(value / 10000) + gettext("万");
}

void playAdd(int oldValue, Ref<UITextField> field, int add, double time, std::function<void()> done) {
    // Widened before the addition, so that a sum beyond the range of `int` still comes out right.
    countUp(
        field, add, time, [oldValue](int added) { return getValueByW(int64_t{oldValue} + added); }, std::move(done));
}

void playAddStrength(int oldValue, int maxValue, Ref<UITextField> field, int add, double time) {
    countUp(field, add, time, [=](int added) { return StringUtils::format("{0}/{1}", oldValue + added, maxValue); },
            {});
}

void clearEffect(Ref<UITextField> field) {
    FrameClock::get().removeTweens(field);
    if (const auto count = Session::get<Counts>().byField.extract(field.get())) count.mapped().cancel();
    if (field->pivotY() == 0) return;
    // The scale goes back first, as `movePivot` holds the place only at scale 1.
    field->scale(1);
    movePivot(*field, 0, 0);
}

void playTouchEffect(TouchEvent& touch) {
    const auto target = touch.object();
    if (touch.phase == Phase::ended) target->dispatchEventWith(releaseEvent);
    if (touch.phase != Phase::began) return;
    const Rect own = target->ownBounds();
    // Growth spreads from the pivot, so half of it is taken back. With the pivot at the left edge
    // and a width of 100, the object gets 3 wider and moves 1.5 to the left.
    pressDown(*target, {(target->pivotX() - own.x - own.width / 2) * pressGrowth,
                        (target->pivotY() - own.y - own.height / 2) * pressGrowth});
}

void playTouchEffectWithParticale(TouchEvent& touch, double off) {
    if (touch.phase == Phase::ended) touch.object()->dispatchEventWith(releaseEvent);
    if (touch.phase == Phase::began) pressDown(*touch.object(), {-off, -off});
}

void leaveAtTouch(Ref<DisplayObject> notice, double readSeconds) {
    // The timer and the stage listener both belong to the notice's scope, so the bare pointer is
    // used only within it.
    after(notice->scope(), readSeconds, [shown = notice.get()] {
        Stage::get().addEventListener(shown->scope(), "touch", [shown](TouchEvent& touch) {
            if (touch.phase == Phase::began) shown->dispose();
        });
    });
}

void addEffect(Ref<DisplayObject> object) {
    // Already breathing: it must stand at scale 1 again before its pivot is moved.
    if (object->pivotY() != 0) {
        FrameClock::get().removeTweens(object);
        object->scale(1);
    }
    movePivot(*object, std::floor(object->width() / 2), std::floor(object->height() / 2));
    const auto breathing = makeTween(object->scope(), object, 0.5);
    // After one growth to 1.1 this swings between there and 0.95.
    breathing->scaleTo(0.95, 0.95).rounds(0, true);
    tween(object->scope(), object, 0.5).scaleTo(1.1, 1.1).next(breathing);
}

Ref<UISprite> getVipNumDisplay(int rank, double off) {
    const auto row = make<UISprite>();
    const std::string digits = std::to_string(rank);
    for (const char digit : digits) {
        const auto group = as<DisplayGroup>(CommonUIs::createUI("Common.vipNum"));
        if (!group) break;
        group->select(digit == '-' ? 0 : digit - '0');
        // `count` is read before the digit is added, so it is the digit's index. Digits overlap by
        // 5: at a width of 30 they stand at -5, 20 and 45.
        group->x(digits.size() == 1 ? off : -5 + row->count() * (group->width() - 5));
        row->add(group);
    }
    return row;
}

} // namespace zizod::CommonUtil
