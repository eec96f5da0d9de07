/*
 * Small helpers that give pictures the behaviour of controls: pictureButton() wires touch and tap,
 * while showLocked() and showPlaying() switch a state on or off and can be called again with the
 * other value.
 */
#include "features/common/picture_button.h"

#include "controls/tap.h"
#include "display/touch.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/animation/i_animation.h"
#include "ui/effects/disable.h"
#include "ui/effects/press.h"

namespace zizod {

void pictureButton(Ref<Container> picture, std::function<void()> step, Click click) {
    picture->touchable(true);
    picture->touchGroup(true);
    picture->addEventListener(picture->scope(), "touch", [](TouchEvent& touch) { growWhileHeld(touch); });
    tap(picture, [step = std::move(step), click] {
        // The click comes before the step, and `silent` drops the sound but still runs the step.
        if (click == Click::heard) SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
        step();
    });
}

void showLocked(Ref<DisplayObject> picture, bool locked) {
    locked ? disableControl(picture, -12, -100, -14) : clearDisable(picture);
}

void showPlaying(Ref<DisplayObject> animation, bool shown) {
    animation->visible(shown);
    shown ? animationOf(animation)->play() : animationOf(animation)->pause();
}

} // namespace zizod
