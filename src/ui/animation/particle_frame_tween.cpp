/*
 * Lets a tween move the emitter's origin instead of the particle object, which is first placed at
 * 0, 0.
 */
#include "ui/animation/particle_frame_tween.h"

namespace zizod {

ParticleFrameTween::ParticleFrameTween(Ref<ParticleAnimation> particle, int frameCount,
                                       std::shared_ptr<FrameTable> frameDatas, double fps)
    : FrameTween(particle, frameCount, std::move(frameDatas), fps) {
    if (particle) particle->place(0, 0);
    // Calls from the base constructor can't reach this class's `moveTo`, so frame 0 is shown here.
    renderFrame(0, 0);
}

void ParticleFrameTween::moveTo(double x, double y) {
    const Ref<ParticleAnimation> emitter = particle();
    if (!emitter) return FrameTween::moveTo(x, y);
    emitter->emitterX(x);
    emitter->emitterY(y);
}

} // namespace zizod
