#pragma once

#include <functional>

#include "ui/animation/i_animation.h"

/// Fetches and plays effects by the names of their templates. Whatever is missing or no animation is passed over, and
/// its `complete` never runs.
namespace zizod::AnimationUtils {

/// A new, untouchable object of that template; none when no prepared layout has it.
Ref<DisplayObject> getAnimation(const std::string& linkName, bool stop = true);

/// Plays from frame 0. `complete` runs once, at the end of the first run, unless the animation is disposed before.
void playAnimation(const Ref<DisplayObject>& animation, bool loop = false, std::function<void()> complete = {});

/// Plays once and disposes the animation; then `complete` runs.
void playEndDisposeAnimation(const Ref<DisplayObject>& animation, std::function<void()> complete = {});

void stopAnimation(const Ref<DisplayObject>& animation);

} // namespace zizod::AnimationUtils
