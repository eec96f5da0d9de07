/*
 * Small sound and motion helpers that the result windows share. They leave alone what doesn't fit:
 * `enterOnce` an effect that isn't composite, `reveal` a button that is already visible.
 */
#include "features/battle/results/result_effects.h"

#include "controls/display_group.h"
#include "display/tween.h"
#include "shell/sound_manager.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/combine_animation.h"

namespace zizod {

void soundOutcome(bool won) {
    SoundManager::stopBackGroundMusic();
    SoundManager::addEffectMusic(won ? SoundStaticFinal::WIN : SoundStaticFinal::LOST);
}

void enterOnce(const Ref<DisplayObject>& effect) {
    const auto whole = as<CombineAnimation>(effect);
    if (!whole) return;
    AnimationUtils::playAnimation(whole, true, [&layers = whole->getAnimations()] {
        for (const auto& layer : layers) {
            IAnimation* const clock = animationOf(layer);
            // Looping layers are skipped and so keep running; a layer without an animation has
            // nothing to stop.
            if (!clock || clock->loop()) continue;
            // A paused layer shows its last frame, which a flash must not.
            clock->invisibleAtStop() ? layer->dispose() : clock->pause();
        }
    });
}

void reveal(const Ref<DisplayObject>& button) {
    // Keeps a repeated call from making a visible button blink.
    if (button->visible()) return;
    button->visible(true);
    button->alpha(0);
    tween(button->scope(), button, 0.15).fadeTo(1);
}

} // namespace zizod
