#pragma once

#include "ui/animation/frame_tween.h"
#include "ui/animation/particle_animation.h"

namespace zizod {

/// A tween that carries a particle emitter along, so that what it has emitted stays behind as a trail.
class ParticleFrameTween : public FrameTween {
public:
    ParticleFrameTween(Ref<ParticleAnimation> particle, int frameCount, std::shared_ptr<FrameTable> frameDatas,
                       double fps);

    Ref<ParticleAnimation> particle() const { return as<ParticleAnimation>(tweenObject()); }

protected:
    void moveTo(double x, double y) override;
};

} // namespace zizod
