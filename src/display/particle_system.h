#pragma once

#include <random>

#include "display/display_object.h"
#include "display/particle_settings.h"
#include "display/texture.h"
#include "platform/xml.h"

namespace zizod {

/// Sparks, smoke and snow, from a description (docs/formats.md) and a picture. It takes no touches, has no size and is
/// never on the frame clock by itself: its owner advances it.
class ParticleSystem : public DisplayObject {
public:
    /// Without a picture, or with a missing or faulty description (which is logged under `name`), it shows nothing.
    ParticleSystem(Ref<Xml> description, Ref<Texture> texture, const std::string& name = "particles");

    /// Where new particles are born; those in the air stay behind.
    double emitterX() const { return emitter_.x; }
    void emitterX(double value) { emitter_.x = value; }
    double emitterY() const { return emitter_.y; }
    void emitterY(double value) { emitter_.y = value; }

    void start();
    /// Also clears what flies.
    void stop();
    void pause() { paused_ = true; }
    void resume() { paused_ = false; }
    void advance(double seconds);

    bool emitting() const { return emitting_ && !paused_; }
    /// It emits no more and the last particle has gone.
    bool complete() const { return !emitting_ && particles_.empty(); }
    int particleCount() const { return static_cast<int>(particles_.size()); }

    void render(Painter& painter) override;

private:
    struct Particle {
        Point origin, place, velocity;
        double life, radial, tangential, startSize, endSize, rotation, spin, age = 0;

        void fly(double seconds, Point gravity);
    };

    void emitDuring(double seconds);
    void emit(double age);

    ParticleSettings settings_ = {.count = 0};
    Ref<Texture> texture_;
    std::vector<Particle> particles_;
    std::minstd_rand random_;
    Point emitter_;
    double time_ = 0, owed_ = 0;
    bool emitting_ = false, paused_ = false;
};

} // namespace zizod
