/*
 * Plays the sounds, lights and rising numbers when a hero grows. A level gets a light and a sound
 * here; a star or quality step also floats the gains and, when its light ends, opens the
 * comparison. playing_ holds one flag per kind, so that quick repeated steps don't stack lights or
 * windows.
 */
#include "features/heroes/scene/growth_effects.h"

#include "features/common/number_up_eff.h"
#include "shell/layers.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"

namespace zizod {
namespace {

struct Light {
    const char* effect;
    double y;
    const char* sound;
};

const Light LEVEL{UI10081::hero_LevelUpEff, 500, SoundStaticFinal::Hero_UP};
// Indexed by HeroComparerWin::Kind, so the quality light must stay first and the star light
// second.
const Light BY_KIND[] = {{UI10081::hero_UpQualitytEff, 620, SoundStaticFinal::LEVELUP1},
                         {UI10081::hero_UpStarEff, 620, SoundStaticFinal::LEVELUP2}};

/// The figure stands on the lower part of the screen, and so sinks on a high stage.
Point placeOf(const Light& light) {
    // On a stage 100 higher than the design, a light at 620 goes to 720.
    return {Layers::SCENE_DESIGN_WIDTH / 2.0, light.y + Layers::screenHeight() - Layers::SCENE_DESIGN_HEIGHT};
}

} // namespace

void GrowthEffects::floatGains(const PetDto& before, const PetDto& now) {
    if (gains_) gains_->dispose();
    gains_ = NumberUpEff::hero(before, now);
    gains_->x(-NumberUpEff::MIDDLE);
    panel_->paramAlteration->add(gains_);
    panel_->add(panel_->paramAlteration); // Above the lights.
}

void GrowthEffects::levelUp() {
    playOnce(LEVEL.effect, panel_, placeOf(LEVEL));
    SoundManager::addEffectMusic(LEVEL.sound);
}

void GrowthEffects::celebrate(HeroComparerWin::Kind kind, const Ref<PetDto>& before, const Ref<PetDto>& now) {
    const Light& light = BY_KIND[kind];
    SoundManager::addEffectMusic(light.sound);
    if (!std::exchange(playing_[kind], true))
        playOnce(light.effect, panel_, placeOf(light), [=, this] {
            playing_[kind] = false;
            openWindow<HeroCompareAppear>(before, now, kind);
        });
    floatGains(*before, *now);
}

Point GrowthEffects::qualityLight() const { return panel_->toStage(placeOf(BY_KIND[HeroComparerWin::QUALITY])); }

} // namespace zizod
