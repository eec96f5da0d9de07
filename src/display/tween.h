#pragma once

#include "display/display_object.h"
#include "display/frame_clock.h"

namespace zizod {

enum class Ease { linear, easeOut, easeInOut, easeInOutBack, easeOutBounce, easeOutElastic, easeIn, easeOutBack };

/// How far a movement has come, from 0 to 1, when that share of its time is over.
double eased(Ease ease, double ratio);

/// Moves values of an object over time: `tween(scope(), panel, 0.5).moveTo(0, 90).onEnd(…)`.
/// It takes its start values when its delay is over, and ends in silence with its scope or its target.
class Tween : public Counted, public Animated {
public:
    /// A tween of numbers alone needs no target.
    Tween(Scope& owner, Ref<DisplayObject> target, double seconds, Ease ease);
    ~Tween() override;

    Tween& moveTo(double x, double y);
    Tween& moveBy(double x, double y);
    /// One axis alone, so that another tween may move the other.
    Tween& xTo(double x);
    Tween& yTo(double y);
    Tween& sizeTo(double width, double height);
    Tween& scaleTo(double x, double y);
    Tween& fadeTo(double alpha);
    Tween& turnTo(double rotation);
    Tween& number(double from, double to, std::function<void(double)> set);

    Tween& delay(double seconds);
    /// 0 times is endless. With `back` every second round runs backwards.
    Tween& rounds(int times, bool back = false);
    Tween& onStart(std::function<void()> step);
    Tween& onStep(std::function<void()> step);
    Tween& onEnd(std::function<void()> step);
    /// Starts after `onEnd`, with the time that was left of the frame.
    Ref<Tween> next() const { return next_; }
    void next(Ref<Tween> value) { next_ = std::move(value); }

    /// Starts from the beginning; does nothing while it runs.
    void start();
    void stop();
    bool running() const;
    Ref<DisplayObject> target() const { return target_.lock(); }
    void advanceTime(double seconds) override;

private:
    struct Line {
        std::function<double(DisplayObject&)> get; // Empty for a plain number.
        std::function<void(DisplayObject*, double)> set;
        double goal = 0;
        bool relative = false;
        double from = 0, to = 0;
    };
    using Getter = double (DisplayObject::*)() const;
    using Setter = void (DisplayObject::*)(double);

    Tween& line(Getter get, Setter set, double goal, bool relative = false);
    void begin(DisplayObject* target);
    void show(DisplayObject* target, double ratio);
    void finish(double surplus);

    Scope* owner_;
    Task ownerLives_; // Active for as long as `owner_` may be used.
    Weak<DisplayObject> target_;
    bool hasTarget_, back_ = false, begun_ = false;
    double seconds_, delay_ = 0, time_ = 0;
    Ease ease_;
    int rounds_ = 1;
    std::vector<Line> lines_;
    std::function<void()> onStart_, onStep_, onEnd_;
    Ref<Tween> next_;
};

/// Made, not yet started.
Ref<Tween> makeTween(Scope& owner, Ref<DisplayObject> target, double seconds, Ease ease = Ease::linear);
/// Made and started.
Tween& tween(Scope& owner, Ref<DisplayObject> target, double seconds, Ease ease = Ease::linear);

} // namespace zizod
