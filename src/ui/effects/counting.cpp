/*
 * Counts a text field up to a new value while it swells and shrinks. Both public counts supply
 * their wording to `count`, which first calls `endCount`, so a field has one count at a time.
 * Running tasks are kept per session under the field's address, and a `pivotY` other than 0 marks
 * a swell that still has to be undone.
 */
#include "ui/effects/counting.h"

#include "display/tween.h"
#include "shell/gettext.h"
#include "shell/session.h"
#include "ui/effects/pulse.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace zizod {
namespace {

constexpr int mostCountSteps = 10000;
constexpr double leastSwell = 1.2, mostSwell = 2;

struct Counts {
    std::map<const UITextField*, Task> byField;
};

void pop(const Ref<UITextField>& field, double time) {
    // It swells from the side that its words stand on, or they would run out of their place.
    const Side side = field->format().align;
    // As a share of the width: a field 80 wide with its words in the middle swells about 40.
    const double anchor = side == Side::start ? 0 : side == Side::middle ? 0.5 : 1;
    movePivot(*field, std::floor(field->width() * anchor), std::floor(field->height() / 2));
    // Not beyond its place, where the icon of what it counts stands.
    const double most = std::clamp(field->width() / std::max(1.0, field->textBounds().width), leastSwell, mostSwell);
    const auto shrink = makeTween(field->scope(), field, time / 2);
    // Pivot 0 tells `endCount` that there is no swell to undo.
    shrink->scaleTo(1, 1).onEnd([own = field.get()] { movePivot(*own, 0, 0); });
    tween(field->scope(), field, time / 2).scaleTo(most, most).next(shrink);
}

void count(const Ref<UITextField>& field, int add, double time, std::function<std::string(int added)> words,
           std::function<void()> done) {
    endCount(field);
    const auto finish = [own = field.get(), words, add, done] {
        own->text(words(add));
        if (done) done();
    };
    // Nothing to count: the end value shows and `done` runs before this call returns.
    if (add <= 0) return finish();
    field->text(words(0)); // The first step comes later, and the field may show the end value already.
    pop(field, time);
    // No more steps than units to add: for 4 in 0.5 seconds, one each 0.125 seconds, the last of
    // them through `finish`.
    const int steps = std::min(add, mostCountSteps);
    auto& counts = Session::get<Counts>().byField;
    std::erase_if(counts, [](const auto& count) { return !count.second.active(); });
    counts[field.get()] =
        repeat(field->scope(), time / steps, steps, [own = field.get(), words, finish, steps, step = 0]() mutable {
            ++step < steps ? own->text(words(step)) : finish();
        });
}

} // namespace

std::string amountText(int64_t value) {
    return value < 1000000 ? std::to_string(value) : std::to_string(value / 10000) + gettext("万");
}

void countUp(int oldValue, Ref<UITextField> field, int add, double time, std::function<void()> done) {
    count(
        field, add, time, [oldValue](int added) { return amountText(int64_t{oldValue} + added); }, std::move(done));
}

void countUpOf(int oldValue, int maxValue, Ref<UITextField> field, int add, double time) {
    count(field, add, time, [=](int added) { return StringUtils::format("{0}/{1}", oldValue + added, maxValue); }, {});
}

void endCount(Ref<UITextField> field) {
    FrameClock::get().removeTweens(field);
    // Taking the entry out and cancelling its task means the former `done` doesn't run.
    if (const auto count = Session::get<Counts>().byField.extract(field.get())) count.mapped().cancel();
    if (field->pivotY() == 0) return;
    // The scale is set back before the pivot, since a pivot moved on a swollen field would shift
    // it.
    field->scale(1);
    movePivot(*field, 0, 0);
}

} // namespace zizod
