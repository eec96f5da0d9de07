#pragma once

#include "display/touch.h"

namespace zizod {

/// Press and hold: a step at once, and ten a second while the finger stays down. No list scrolls under that finger.
class LongTouchControl : public Disposable {
public:
    struct Steps {
        std::function<bool()> began; ///< Whether this press counts; without it none does.
        std::function<void()> touching;
        std::function<void()> ended = {}; ///< The finger has gone, also when its target went first.
    };

    explicit LongTouchControl(Steps steps) : steps_(std::move(steps)) {}

    /// Several may share the control; one is held at a time.
    void addTouchTarget(Ref<DisplayObject> target);
    /// The one that was pressed last.
    Ref<DisplayObject> touchTarget() const { return target_.lock(); }
    bool holding() const { return finger_.has_value(); }

    /// No more steps; the lifted finger still runs `ended`.
    void stop() { repeating_.cancel(); }
    /// No more steps and no `ended`; the next touch begins anew.
    void forget();

private:
    void touched(DisplayObject& target, TouchEvent& touch);
    void hold(TouchEvent& touch);
    void follow(TouchEvent& touch);
    void onDispose() override { forget(); }

    const Steps steps_;
    Weak<DisplayObject> target_;
    std::optional<int> finger_;
    Scope press_;
    Task repeating_;
};

} // namespace zizod
