#pragma once

#include "display/container.h"
#include "ui/animation/i_animation.h"

namespace zizod {

/// The base of the layout animations that hold what they move.
class AnimationHelper : public Container, public IAnimation {
protected:
    AnimationHelper(int frameCount, double fps) : IAnimation(*this, frameCount, fps) {}
};

} // namespace zizod
