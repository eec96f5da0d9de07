/*
 * Turns Motion records into tweens, singly, staggered or chained. moveTo does the translating for
 * all of them; movesTo calls it from timers, and TweenChain calls it unstarted when another motion
 * still runs. The chain's list holds the running tween in front and the waiting ones behind, and a
 * tween takes itself out when it ends.
 */
#include "ui/effects/tween_manager.h"

#include <cmath>

namespace zizod {

Ref<Tween> TweenManager::moveTo(Scope& owner, Ref<DisplayObject> target, const Motion& motion, double seconds,
                                Ease ease, bool start) {
    const auto made = makeTween(owner, target, seconds, ease);
    if (motion.alpha) made->fadeTo(*motion.alpha);
    if (motion.scale) made->scaleTo(*motion.scale, *motion.scale);
    if (motion.by) {
        made->moveBy(motion.by->x, motion.by->y);
    } else if (target && (motion.from || motion.fromOffset)) {
        // The goal has to be read before the jump. An object at (100, 200) with a fromOffset of
        // (0, 80) gets (100, 200) as its goal and is then put at (100, 280).
        made->moveTo(target->x(), target->y());
        const Point jump =
            motion.from ? *motion.from : Point{target->x() + motion.fromOffset->x, target->y() + motion.fromOffset->y};
        target->place(jump.x, jump.y);
    } else if (motion.to) {
        made->moveTo(motion.to->x, motion.to->y);
    }
    if (motion.number)
        made->number(0, 1, [number = *motion.number, first = std::optional<double>()](double share) mutable {
            // Read at the first step and not when the tween is made, so a motion that waited in a
            // chain starts from the value of that moment. From 20 to 80, a share of 0.5 sets 50.
            if (!first) first = number.get();
            number.set(std::lerp(*first, number.to, share));
        });
    made->onStep(motion.onUpdate).onEnd(motion.onComplete);
    if (start) made->start();
    return made;
}

void TweenManager::movesTo(Scope& owner, const std::vector<Ref<DisplayObject>>& targets,
                           const std::vector<Motion>& motions, double interval, double seconds, Ease ease) {
    for (size_t i = 0; i < targets.size() && !motions.empty(); ++i) {
        // Five targets with two motions use motion 0 once and motion 1 four times.
        const Motion& motion = motions[std::min(i, motions.size() - 1)];
        // The motion is captured as a copy, as the caller's list may be gone when the timer fires.
        // The target is held weakly, so waiting doesn't keep it alive.
        after(owner, interval * static_cast<double>(i + 1), [=, &owner, target = Weak<DisplayObject>(targets[i])] {
            if (const auto living = target.lock()) moveTo(owner, living, motion, seconds, ease);
        });
    }
}

void TweenChain::pushToConcatenate(Ref<DisplayObject> target, const Motion& motion, double seconds, Ease ease,
                                   std::function<void()> done) {
    // A tween whose target was disposed has ended in silence, and starts no other.
    if (!waiting_.empty() && !waiting_.front()->running()) waiting_.clear();
    const auto made = TweenManager::moveTo(scope_, target, motion, seconds, ease, waiting_.empty());
    if (!waiting_.empty()) waiting_.back()->next(made);
    waiting_.push_back(made);
    // Replaces the handler that moveTo set from `onComplete`. A tween cut off by clear is no
    // longer in the list, so erase finds nothing and `done` stays silent.
    made->onEnd([this, own = made.get(), done = std::move(done)] {
        if (std::erase(waiting_, own) && waiting_.empty() && done) done();
    });
}

void TweenChain::clear() {
    if (waiting_.empty()) return;
    // Emptied before the last tween starts, so that none of the cut tweens can report to the
    // chain.
    const auto cut = std::exchange(waiting_, {});
    cut.front()->next(nullptr);
    cut.back()->start();
}

} // namespace zizod
