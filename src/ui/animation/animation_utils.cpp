/*
 * Creates effects from templates and drives them through their IAnimation side, which animationOf
 * finds. Completion is a one-time listener on the animation's own scope.
 */
#include "ui/animation/animation_utils.h"

#include <memory>

#include "ui/builder/common_uis.h"

namespace zizod::AnimationUtils {

Ref<DisplayObject> getAnimation(const std::string& linkName, bool stop) {
    const Ref<DisplayObject> object = CommonUIs::createUI(linkName);
    if (!object) return {};
    object->touchable(false);
    if (stop) stopAnimation(object);
    return object;
}

void playAnimation(const Ref<DisplayObject>& animation, bool loop, std::function<void()> complete) {
    IAnimation* clock = animationOf(animation);
    if (!clock) return;
    clock->loop(loop);
    clock->play();
    if (!complete) return;
    const auto listener = std::make_shared<Task>();
    *listener = animation->addEventListener(animation->scope(), "complete", [listener, complete] {
        // Cancelling first keeps a looping animation, or a callback that plays it again, from
        // running this callback twice.
        listener->cancel();
        complete();
    });
}

void playEndDisposeAnimation(const Ref<DisplayObject>& animation, std::function<void()> complete) {
    // A raw pointer is enough because the listener lives in the object's scope; a Ref here would
    // make the object hold itself.
    playAnimation(animation, false, [object = animation.get(), complete] {
        object->dispose();
        if (complete) complete();
    });
}

void stopAnimation(const Ref<DisplayObject>& animation) {
    if (IAnimation* clock = animationOf(animation)) clock->stop();
}

} // namespace zizod::AnimationUtils
