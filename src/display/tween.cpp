/*
 * Moves values along easing curves, driven by the FrameClock. start() only registers the tween and
 * resets its time; the start values are read in the first advanceTime() after the delay, so lines
 * can still be added to a tween that already runs. Each step then turns the time into a round and
 * a ratio within it, and show() writes the eased values. When the last round is over, finish()
 * stops the tween, calls onEnd and passes the leftover time to the next one.
 */
#include "display/tween.h"

#include "display/cover.h"
#include "platform/loop.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace zizod {
namespace {

double cubic(double ratio) { return ratio * ratio * ratio; }

// Dips below 0 before it rises: 0.5 gives about -0.088. Reversed, it therefore passes the goal and
// comes back, with about 1.088 at 0.5.
double overshooting(double ratio) {
    constexpr double reach = 1.70158;
    return ratio * ratio * ((reach + 1) * ratio - reach);
}

double reversed(double (*curve)(double), double ratio) { return 1 - curve(1 - ratio); }

double bothEnds(double (*curve)(double), double ratio) {
    return ratio < 0.5 ? curve(2 * ratio) / 2 : 1 - curve(2 - 2 * ratio) / 2;
}

/// A fall and three ever lower hops, each a parabola.
double bouncing(double ratio) {
    struct Hop {
        double end, middle, height;
    };
    // Each height is the square of half its hop's length, so neighbouring parabolas meet at 1. The
    // second hop runs from 1 to 2 and is 0.25 high: it falls back to 0.75 at 1.5.
    const double time = ratio * 2.75;
    for (const Hop hop : {Hop{1, 0, 1}, Hop{2, 1.5, 0.25}, Hop{2.5, 2.25, 0.0625}, Hop{2.75, 2.625, 0.015625}})
        if (time < hop.end) return 1 - hop.height + (time - hop.middle) * (time - hop.middle);
    return 1;
}

} // namespace

double eased(Ease ease, double ratio) {
    // The ends are exact, whatever the curve: the elastic one alone would stop at about 1.0005.
    if (ratio <= 0 || ratio >= 1) return std::clamp(ratio, 0.0, 1.0);
    switch (ease) {
    case Ease::linear: break;
    case Ease::easeIn: return cubic(ratio);
    case Ease::easeOut: return reversed(cubic, ratio);
    case Ease::easeInOut: return bothEnds(cubic, ratio);
    case Ease::easeOutBack: return reversed(overshooting, ratio);
    case Ease::easeInOutBack: return bothEnds(overshooting, ratio);
    case Ease::easeOutBounce: return bouncing(ratio);
    case Ease::easeOutElastic: return 1 - std::exp2(-10 * ratio) * std::cos(ratio * 2 * std::numbers::pi / 0.3);
    }
    return ratio;
}

Tween::Tween(Scope& owner, Ref<DisplayObject> target, double seconds, Ease ease)
    : owner_(&owner), ownerLives_(owner.atEnd({})), target_(target), hasTarget_(target),
      seconds_(std::max(0.0, seconds)), ease_(ease) {}

Tween::~Tween() { ownerLives_.finish(); }

Tween& Tween::line(Getter get, Setter set, double goal, bool relative) {
    // Lines that read a target exist only where one was given; begin() relies on this when it
    // dereferences the target.
    if (!hasTarget_) return *this;
    lines_.push_back({[get](DisplayObject& target) { return (target.*get)(); },
                      [set](DisplayObject* target, double value) { (target->*set)(value); }, goal, relative});
    return *this;
}

Tween& Tween::xTo(double x) { return line(&DisplayObject::x, &DisplayObject::x, x); }

Tween& Tween::yTo(double y) { return line(&DisplayObject::y, &DisplayObject::y, y); }

Tween& Tween::moveTo(double x, double y) { return xTo(x).yTo(y); }

Tween& Tween::moveBy(double x, double y) {
    return line(&DisplayObject::x, &DisplayObject::x, x, true).line(&DisplayObject::y, &DisplayObject::y, y, true);
}

Tween& Tween::sizeTo(double width, double height) {
    line(&DisplayObject::width, &DisplayObject::width, width);
    return line(&DisplayObject::height, &DisplayObject::height, height);
}

Tween& Tween::scaleTo(double x, double y) {
    line(&DisplayObject::scaleX, &DisplayObject::scaleX, x);
    return line(&DisplayObject::scaleY, &DisplayObject::scaleY, y);
}

Tween& Tween::fadeTo(double alpha) { return line(&DisplayObject::alpha, &DisplayObject::alpha, alpha); }

Tween& Tween::turnTo(double rotation) { return line(&DisplayObject::rotation, &DisplayObject::rotation, rotation); }

Tween& Tween::number(double from, double to, std::function<void(double)> set) {
    lines_.push_back({.set = [set](DisplayObject*, double value) { set(value); }, .from = from, .to = to});
    return *this;
}

Tween& Tween::delay(double seconds) {
    delay_ = std::max(0.0, seconds);
    return *this;
}

Tween& Tween::rounds(int times, bool back) {
    // A negative count becomes 0 and so runs without end.
    rounds_ = std::max(0, times);
    back_ = back;
    return *this;
}

Tween& Tween::onStart(std::function<void()> step) {
    onStart_ = std::move(step);
    return *this;
}

Tween& Tween::onStep(std::function<void()> step) {
    onStep_ = std::move(step);
    return *this;
}

Tween& Tween::onEnd(std::function<void()> step) {
    onEnd_ = std::move(step);
    return *this;
}

void Tween::start() {
    if (running() || !ownerLives_.active()) return;
    time_ = 0;
    begun_ = false;
    FrameClock::get().keep(*owner_, *this, this);
}

void Tween::stop() { FrameClock::get().remove(*this); }

bool Tween::running() const { return FrameClock::get().contains(*this); }

void Tween::advanceTime(double seconds) {
    // Stopping may drop the last other reference to this tween while its code still runs.
    const Ref<Tween> keep = this;
    const Ref<DisplayObject> target = target_.lock();
    // Each call of the owner's code may stop the tween, end its scope or dispose its target.
    const auto goesOn = [&] {
        if (hasTarget_ && (!target || target->disposed())) stop();
        return running();
    };
    // An endless tween stands still while its target is covered and goes on later from the same
    // point. One with an end keeps counting, so its onEnd isn't held up.
    if (rounds_ == 0 && begun_ && target && cover::lies(*target)) return;
    time_ += seconds;
    const double time = time_ - delay_;
    if (!goesOn() || time < -FrameClock::TOLERANCE) return;
    if (!std::exchange(begun_, true)) begin(target.get());
    if (!goesOn()) return;

    const bool over = rounds_ > 0 && time >= rounds_ * seconds_ - FrameClock::TOLERANCE;
    const double progress = over ? rounds_ : seconds_ > 0 ? std::max(0.0, time) / seconds_ : 1;
    // A round's last moment belongs to that round, so its goal is shown before the next begins:
    // progress 1 gives round 0 and ratio 1, progress 1.5 gives round 1 and ratio 0.5. With `back`,
    // two rounds end at progress 2 in round 1, backwards, at ratio 0: where they started.
    const double round = std::max(0.0, std::ceil(progress) - 1);
    const bool backwards = back_ && std::fmod(round, 2) == 1;
    // An event of its own: a step that fails must not keep the tween from ending.
    Loop::get().event([&] {
        show(target.get(), backwards ? 1 - (progress - round) : progress - round);
        if (onStep_ && goesOn()) onStep_();
    });
    if (over && goesOn()) finish(std::max(0.0, time - rounds_ * seconds_));
}

void Tween::begin(DisplayObject* target) {
    // Runs before the start values are read, so that it can still put the target in its first
    // place.
    if (onStart_) onStart_();
    for (Line& line : lines_) {
        if (!line.get) continue;
        line.from = line.get(*target);
        line.to = line.relative ? line.from + line.goal : line.goal;
    }
}

void Tween::show(DisplayObject* target, double ratio) {
    const double share = eased(ease_, ratio);
    // A setter may stop the tween, and then the remaining lines aren't written.
    for (size_t i = 0; i < lines_.size() && running(); ++i)
        lines_[i].set(target, std::lerp(lines_[i].from, lines_[i].to, share));
}

void Tween::finish(double surplus) {
    // Stopped first, so that onEnd can start the tween again. onEnd is called through a copy, as
    // it may replace itself, and next_ is read after it, so that it can still choose the
    // successor.
    stop();
    if (const auto end = onEnd_) end();
    const Ref<Tween> next = next_;
    if (!next || next->running()) return;
    next->start();
    if (surplus > 0) next->advanceTime(surplus);
}

Ref<Tween> makeTween(Scope& owner, Ref<DisplayObject> target, double seconds, Ease ease) {
    return make<Tween>(owner, std::move(target), seconds, ease);
}

Tween& tween(Scope& owner, Ref<DisplayObject> target, double seconds, Ease ease) {
    const Ref<Tween> made = makeTween(owner, std::move(target), seconds, ease);
    made->start();
    // Under an ended scope the clock doesn't take it, yet the caller goes on to fill it in.
    if (!made->running()) Loop::get().handOver([made] {});
    return *made;
}

} // namespace zizod
