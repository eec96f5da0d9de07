/*
 * Simulates particles and draws them as tinted, turned and scaled copies of one texture. `start`
 * opens the emission, and `advance` then moves the living, removes the dead and lets `emitDuring`
 * work out how many are born and how old they already are. `emit` picks their random values and
 * flies them to that age. `render` derives size, colour and alpha from the share of life that has
 * passed, so these aren't stored per step.
 */
#include "display/particle_system.h"

#include "base/log.h"
#include "display/painter.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

// Mixes each channel by itself, so none spills into the next. A quarter of the way from black to
// white is 63.75, rounded to 64, which gives 0x404040.
uint32_t mixed(uint32_t from, uint32_t to, double share) {
    uint32_t colour = 0;
    for (const int shift : {0, 8, 16})
        colour |= static_cast<uint32_t>(std::lround(std::lerp(from >> shift & 0xFF, to >> shift & 0xFF, share)))
                  << shift;
    return colour;
}

} // namespace

// Takes the pull as constant during the step. At speed 100 with a pull of 50 along it, 0.1 seconds
// move the particle by 10.25 and leave speed 105. The place is worked out first because it needs
// the old velocity.
void ParticleSystem::Particle::fly(double seconds, Point gravity) {
    Point outward = {place.x - origin.x, place.y - origin.y};
    // At the origin there is no direction, so the vector stays zero and gravity alone pulls.
    if (const double distance = std::hypot(outward.x, outward.y); distance > 0)
        outward = {outward.x / distance, outward.y / distance};
    // The tangential part uses the outward direction turned by a quarter, (-y, x).
    const Point pull = {gravity.x + outward.x * radial - outward.y * tangential,
                        gravity.y + outward.y * radial + outward.x * tangential};
    place = {place.x + (velocity.x + pull.x * seconds / 2) * seconds,
             place.y + (velocity.y + pull.y * seconds / 2) * seconds};
    velocity = {velocity.x + pull.x * seconds, velocity.y + pull.y * seconds};
    age += seconds;
}

ParticleSystem::ParticleSystem(Ref<Xml> description, Ref<Texture> texture, const std::string& name)
    : texture_(std::move(texture)) {
    static unsigned made = 0; // Two systems of one kind must not move in step.
    random_.seed(++made * 2654435761U);
    touchable(false);
    try {
        if (description && texture_) settings_ = ParticleSettings::read(*description);
    } catch (const std::runtime_error& error) {
        // `read` throws before the assignment, so `settings_` stays as it was.
        logLine(name + ": " + error.what());
    }
}

// Particles still in flight stay; `stop` is what clears them.
void ParticleSystem::start() {
    emitting_ = !disposed();
    paused_ = false;
    time_ = owed_ = 0;
}

void ParticleSystem::stop() {
    emitting_ = false;
    particles_.clear();
    changed();
}

void ParticleSystem::advance(double seconds) {
    // Written this way round, the test turns away NaN as well as 0 and less.
    if (paused_ || complete() || !(seconds > 0)) return;
    for (Particle& particle : particles_) particle.fly(seconds, settings_.gravity);
    // The dead go before the births, since they would count against the limit in `emit`. Newborns
    // come last because they have already flown their part of the step.
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
    if (emitting_) emitDuring(seconds);
    changed();
}

/// Each particle is born at its own moment within the step, so that a slow frame leaves no clumps.
void ParticleSystem::emitDuring(double seconds) {
    // A negative duration never runs out.
    const double left = settings_.duration < 0 ? INFINITY : settings_.duration - time_;
    // `span` is the part of the step in which there is emission. At this rate about `count`
    // particles are alive at once: 50 with a life of 2 seconds makes 25 a second.
    const double span = std::min(seconds, left), rate = settings_.count / settings_.life.value;
    time_ += seconds;
    emitting_ = left > seconds;
    // Duration 0 is a single burst at the start of the step; `emitting_` is already false by now.
    if (settings_.duration == 0) {
        for (int i = 0; i < settings_.count; ++i) emit(seconds);
        return;
    }
    // The fraction left over waits for the next step. The cap keeps a very long step from looping
    // for births that the limit would refuse.
    owed_ = std::min(owed_ + span * rate, settings_.count + 1.0);
    // The oldest comes first. At rate 50, a step of 0.1 from nothing owed gives ages 0.08, 0.06,
    // 0.04, 0.02 and 0. If emission ends after 0.06, three are born, aged 0.08, 0.06 and 0.04.
    for (; owed_ >= 1; --owed_) emit((owed_ - 1) / rate + seconds - span);
}

void ParticleSystem::emit(double age) {
    if (particleCount() >= settings_.count) return;
    const auto pick = [this](ParticleSettings::Range range) {
        return range.value + range.spread * std::uniform_real_distribution(-1.0, 1.0)(random_);
    };
    const double angle = radians(pick(settings_.angle)), speed = pick(settings_.speed);
    const double size = settings_.startSize ? pick(*settings_.startSize) : texture_->width();
    Particle particle = {.origin = emitter_,
                         .place = {emitter_.x + pick(settings_.x), emitter_.y + pick(settings_.y)},
                         .velocity = {speed * std::cos(angle), speed * std::sin(angle)},
                         .life = pick(settings_.life),
                         .radial = pick(settings_.radial),
                         .tangential = pick(settings_.tangential),
                         .startSize = size,
                         .endSize = settings_.endSize ? pick(*settings_.endSize) : size,
                         .rotation = radians(pick(settings_.rotation)),
                         .spin = radians(pick(settings_.spin))};
    particle.fly(age, settings_.gravity);
    // The spread can push a life to 0 or below; such a particle is dropped here and doesn't reach
    // the division in `render`.
    if (particle.age < particle.life) particles_.push_back(particle);
}

void ParticleSystem::render(Painter& painter) {
    if (particles_.empty()) return;
    // The quad is one unit wide and centred, so the size is the width in units. A 64 by 32 texture
    // at size 40 is drawn 40 by 20.
    const double height = texture_->height() / texture_->width();
    const Corners corners = cornersOf({-0.5, -height / 2, 1, height});
    for (const Particle& particle : particles_) {
        const double share = particle.age / particle.life;
        // A spread wider than its value can make a size negative, which would mirror the picture.
        const double size = std::max(0.0, std::lerp(particle.startSize, particle.endSize, share));
        painter.push(Matrix::placing(particle.place, particle.rotation + particle.spin * particle.age, size, size),
                     std::lerp(settings_.startTint.alpha, settings_.endTint.alpha, share), settings_.blend);
        painter.quad(texture_.get(), corners, mixed(settings_.startTint.colour, settings_.endTint.colour, share));
        painter.pop();
    }
}

} // namespace zizod
