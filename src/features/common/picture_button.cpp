#include "features/common/picture_button.h"

#include "controls/color_matrix.h"
#include "controls/tap.h"
#include "display/touch.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/animation/i_animation.h"
#include "ui/effects/press.h"

namespace zizod {

void pictureButton(Ref<Container> picture, std::function<void()> step) {
    picture->touchable(true);
    picture->touchGroup(true);
    picture->addEventListener(picture->scope(), "touch", [](TouchEvent& touch) { growWhileHeld(touch); });
    tap(picture, [step = std::move(step)] {
        SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
        step();
    });
}

void showLocked(Ref<DisplayObject> picture, bool locked) {
    if (!picture) return;
    const auto dusk = ColorMatrix().adjustBrightness(-24).adjustSaturation(-50).adjustContrast(-14);
    picture->filter(locked ? Filter::colours(dusk.to20Array()) : nullptr);
}

void showPlaying(Ref<DisplayObject> animation, bool shown) {
    animation->visible(shown);
    shown ? animationOf(animation)->play() : animationOf(animation)->pause();
}

} // namespace zizod
