#pragma once

#include "display/tween.h"

#include <optional>

namespace zizod {

/// A small motion, told in one place: `{.alpha = 1, .fromOffset = Point{0, 80}}`.
struct Motion {
    /// Any other value, such as a bar's. It starts from what `get` gives when the motion begins.
    struct Number {
        std::function<double()> get;
        std::function<void(double)> set;
        double to = 0;
    };

    std::optional<double> alpha = {}, scale = {};
    /// The first of these that is given counts. `from` and `fromOffset` jump at once, and lead back to the old place.
    std::optional<Point> by = {}, from = {}, fromOffset = {}, to = {};
    std::optional<Number> number = {};
    std::function<void()> onUpdate = {}, onComplete = {};
};

/// Makes tweens of motions.
struct TweenManager {
    static Ref<Tween> moveTo(Scope& owner, Ref<DisplayObject> target, const Motion& motion, double seconds = 0.5,
                             Ease ease = Ease::easeOut, bool start = true);
    /// One after the other, the first after one interval. Targets beyond the last motion take that one.
    static void movesTo(Scope& owner, const std::vector<Ref<DisplayObject>>& targets,
                        const std::vector<Motion>& motions, double interval = 0.2, double seconds = 0.5,
                        Ease ease = Ease::easeOut);
};

/// Motions of which each starts when the one before it has ended. They all end with the chain.
class TweenChain {
public:
    /// `done` runs only if this motion is still the last when it ends; it takes the place of `onComplete`.
    void pushToConcatenate(Ref<DisplayObject> target, const Motion& motion, double seconds = 0.5,
                           Ease ease = Ease::easeOut, std::function<void()> done = {});
    /// Cuts it short, in silence: the running motion goes on, the last starts at once, those between never run.
    void clear();

private:
    std::vector<Ref<Tween>> waiting_;
    Scope scope_;
};

} // namespace zizod
