/*
 * Runs a particle system by the animation clock: each control call goes to both base classes, so
 * that the clock and the emitter start, halt and end together.
 */
#include "ui/animation/particle_animation.h"

namespace zizod {

ParticleAnimation::ParticleAnimation(Ref<Xml> description, Ref<Texture> texture, int frameCount, double fps,
                                     const std::string& name)
    : ParticleSystem(std::move(description), std::move(texture), name), IAnimation(*this, frameCount, fps, true) {}

void ParticleAnimation::play() {
    IAnimation::play();
    start();
}

void ParticleAnimation::pause() {
    IAnimation::pause();
    ParticleSystem::pause();
}

void ParticleAnimation::resume() {
    IAnimation::resume();
    ParticleSystem::resume();
}

void ParticleAnimation::stop() {
    IAnimation::stop();
    ParticleSystem::stop();
}

// False as soon as either side has stopped; a running clock alone isn't enough.
bool ParticleAnimation::isPlaying() const { return IAnimation::isPlaying() && emitting(); }

bool ParticleAnimation::isComplete() const { return IAnimation::isComplete() && complete(); }

// The frame index is ignored: particles move on by the elapsed seconds alone.
void ParticleAnimation::showFrame(double passedTime, int) {
    visible(true);
    advance(passedTime);
}

} // namespace zizod
