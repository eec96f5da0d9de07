#pragma once

#include "display/particle_system.h"
#include "ui/animation/i_animation.h"

namespace zizod {

/// A particle system on the clock of the layout animations. Without its description or texture it shows nothing.
class ParticleAnimation : public ParticleSystem, public IAnimation {
public:
    ParticleAnimation(Ref<Xml> description, Ref<Texture> texture, int frameCount, double fps,
                      const std::string& name = "particles");

    void play() override;
    void pause() override;
    void resume() override;

    /// Also clears what is in the air.
    void stop() override;
    bool isPlaying() const override;
    bool isComplete() const override;

protected:
    void showFrame(double passedTime, int index) override;
};

} // namespace zizod
