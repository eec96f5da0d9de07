/*
 * Turns an action into a swing, a glow, projectiles and a hit, timed by the frame events of the
 * effect templates. The constructor works out launch and flight times, so that appendToTimeLine()
 * can reserve the seconds before begin() runs on the battle's time line. begin() sets timers for
 * launch(), whose projectiles end in hit(). These paths share the callbacks in action_, which are
 * emptied as they are called, so a timer and the time line may both reach for the same one.
 * Waiting steps hold a Ref to the strike, which keeps it alive for them.
 */
#include "features/battle/playback/strike.h"

#include "display/tween.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/layers.h"
#include "shell/sound_manager.h"
#include "ui/animation/animation_utils.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace zizod {

using namespace BattleSF;

namespace {

// The stages of attackSwing add up to 0.24 + 0.08 + 0.16 = 0.48 s, so an attack's least time lets
// its swing end.
constexpr double leastAttackSeconds = 0.48, leastSkillSeconds = 0.84, usualSpeed = 3000;
constexpr double mostProjectiles = 32;

/// One stage of a swing: the scale and the angle that it ends with, and how far it sinks, in design units.
struct SwingStage {
    double seconds, scale, degrees, sinks;
};
constexpr double rest = BattlePetIconPanel::SCALE;
constexpr SwingStage attackSwing[] = {{0.24, 1.17, 25, 0}, {0.08, 1.014, -30, 0}, {0.16, rest, 0, 0}};
constexpr SwingStage skillSwing[] = {{0.24, 1.17, 0, 0}, {0.2, 1.17, 0, 5}, {0.2, 1.17, 0, -5}, {0.4, rest, 0, 0}};

void swing(const Ref<BattlePetIconPanel>& hero, std::span<const SwingStage> stages) {
    if (const auto parent = hero->parent()) parent->add(hero);
    double delay = 0;
    for (const auto& [seconds, scale, degrees, sinks] : stages) {
        // exchange() yields the old delay, so a stage starts when the one before it ends: those of
        // an attack at 0, 0.24 and 0.32 s.
        Tween& stage = tween(hero->scope(), hero, seconds).delay(std::exchange(delay, delay + seconds));
        stage.scaleTo(scale, scale).turnTo(radians(degrees));
        if (sinks != 0) stage.moveBy(0, design(sinks));
    }
}

Point scatter(double spread) {
    // Only for looks, so it may outlive a login.
    static std::minstd_rand chance;
    // The distribution needs a spread of 0 or more; 0 gives no offset, as for a single projectile.
    std::uniform_real_distribution<double> offset(-spread, spread);
    return {offset(chance), offset(chance)};
}

void once(Action::Done& step) {
    // The slot is emptied before the call, so a callback that leads back here does not run twice.
    if (const auto taken = std::exchange(step, nullptr)) taken();
}

} // namespace

Strike::Strike(BattleScene& scene, Container& layer, Ref<BattlePetIconPanel> hero, Action action)
    : scene_(scene), layer_(layer), hero_(std::move(hero)), action_(std::move(action)),
      glow_(nameOf(ATTACK_ACTION, SKILL_ACTION)) {
    const EffectTiming& glow = scene.effects().timingOf(glow_);
    const auto* launch = glow.event(BULLET_LAUNCH);
    // ACTIONED_SHOW outranks the launch event, whose own seconds count just where the glow has no
    // such event.
    launchTime_ = launch && !glow.event(ACTIONED_SHOW) ? launch->seconds : glow.until(ACTIONED_SHOW);
    if (!action_.target) return;

    hurt_ = nameOf(ATTACK_HURT, SKILL_HURT);
    const EffectTiming& bullet = scene.effects().timingOf(nameOf(ATTACK_BULLET, SKILL_BULLET));
    // Without a bullet template the count stays 1 and the flight 0, so no flying time is reserved.
    if (!bullet.exists) return;
    bullet_ = nameOf(ATTACK_BULLET, SKILL_BULLET);
    if (launch) readLaunch(*launch);
    const auto* config = bullet.event(BULLET_CONFIG);
    const Point from = scene.side(hero_->target()).heroes().frontPlace(*hero_);
    // Distance over speed: 600 units at the usual 3000 a second take 0.2 s. A configured speed of
    // 0 or less is passed over, which also keeps the division sound.
    flight_ = std::hypot(action_.target->x - from.x, action_.target->y - from.y) /
              (config && config->value(0) > 0 ? config->value(0) : usualSpeed);
}

std::string Strike::nameOf(const char* attackFamily, const char* skillFamily) const {
    return numbered(action_.common ? attackFamily : skillFamily, action_.effectId);
}

void Strike::readLaunch(const EffectTiming::FrameEvent& launch) {
    const auto pattern = Pattern(launch.value(0, 1));
    // An unknown pattern or fewer than two projectiles leaves the defaults: one projectile, no
    // gap, no spread.
    if ((pattern != Pattern::converging && pattern != Pattern::parallel) || launch.value(1, 1) < 2) return;
    pattern_ = pattern;
    // Capped before the cast, so a huge number in the template still fits an int.
    count_ = int(std::min(launch.value(1), mostProjectiles));
    gap_ = launch.value(2);
    spread_ = launch.value(3);
}

void Strike::appendToTimeLine() {
    // The last projectile leaves gap_ * (count_ - 1) after the first. With launch 0.3, gap 0.1,
    // three projectiles, flight 0.2 and 0.1 until NEXT_ACTION this is 0.8 s: enough for an attack,
    // but raised to 0.84 for a skill.
    const double seconds =
        launchTime_ + gap_ * (count_ - 1) + flight_ + scene_.effects().timingOf(hurt_).until(NEXT_ACTION);
    TimerLine& line = scene_.timerLine();
    line.addFunc(std::max(seconds, action_.common ? leastAttackSeconds : leastSkillSeconds),
                 [self = Ref(this)] { self->begin(); });
    // With slow frames a projectile falls behind the schedule. Hits must count in their order all the same.
    line.addFunc(0, [self = Ref(this)] { self->applyHit(); });
}

void Strike::later(double seconds, std::function<void(Strike&)> step) {
    after(scene_.showing(), seconds, [self = Ref(this), step = std::move(step)] { step(*self); });
}

void Strike::playSound(const char* family) const { SoundManager::addEffectMusic(numbered(family, action_.effectId)); }

void Strike::begin() {
    action_.common ? swing(hero_, attackSwing) : swing(hero_, skillSwing);
    if (const auto glow = AnimationUtils::getAnimation(glow_, false)) {
        glow->scale(hero_->target() == Who::my ? 1 : -1);
        glow->place(hero_->x(), hero_->y());
        layer_.add(glow);
        AnimationUtils::playEndDisposeAnimation(glow);
        playSound(SoundStaticFinal::ACTION);
    }
    // Without this event onShown is not lost: applyHit() calls it just before onHit.
    if (const auto* shown = scene_.effects().timingOf(glow_).event(ACTIONED_SHOW))
        later(shown->seconds, [](Strike& self) { once(self.action_.onShown); });
    for (int index = 0; index < count_; ++index)
        later(launchTime_ + gap_ * index, [index](Strike& self) { self.launch(index); });
}

void Strike::launch(int index) {
    Point from{hero_->x(), hero_->y()}, to = action_.target.value_or(from);
    const auto bullet = AnimationUtils::getAnimation(bullet_, false);
    if (!bullet) return hit(index, to);

    const Point off = scatter(spread_);
    from = {from.x - off.x, from.y - off.y};
    // Moving both ends by the same offset keeps the paths parallel. With an offset of (4, -3) a
    // flight from (100, 200) to (400, 200) runs from (96, 203) to (396, 203); a converging one
    // still ends at (400, 200).
    if (pattern_ == Pattern::parallel) to = {to.x - off.x, to.y - off.y};
    bullet->place(from.x, from.y);
    // Projectiles are drawn pointing up.
    bullet->rotation(std::atan2(to.x - from.x, from.y - to.y));
    layer_.add(bullet);
    AnimationUtils::playAnimation(bullet, true);
    // The duration is the one reserved on the time line, whatever the distance from the scattered
    // start.
    tween(scene_.showing(), bullet, flight_).moveTo(to.x, to.y).onEnd([self = Ref(this), bullet, index, to] {
        bullet->dispose();
        self->hit(index, to);
    });
    if (index == 0) playSound(SoundStaticFinal::BULLET);
}

void Strike::hit(int index, Point at) {
    const auto hurt = AnimationUtils::getAnimation(hurt_, false);
    if (hurt) {
        hurt->scaleX(hero_->target() == Who::my ? 1 : -1);
        hurt->place(at.x, at.y);
        layer_.add(hurt);
        AnimationUtils::playEndDisposeAnimation(hurt);
    }
    // Later projectiles show their impact but do not count again.
    if (index > 0) return;
    applyHit();
    if (!hurt) return once(action_.onBuff);
    playSound(SoundStaticFinal::HURT);
    later(scene_.effects().timingOf(hurt_).until(PLAY_BUFF), [](Strike& self) { once(self.action_.onBuff); });
}

// Reached from the first hit and from the time line; whichever is later finds both slots empty.
// Calling onShown first keeps the promised order even if its timer is late.
void Strike::applyHit() {
    once(action_.onShown);
    once(action_.onHit);
}

} // namespace zizod
