/*
 * Throws 50 sprites from the middle of the stage to random places across its width, then sends
 * each to the target. `flying_` counts those still under way, and the last one to land reports the
 * arrival and ends the effect. With the longest delay this takes 0.5 + 1.3 + 0.2 = 2 seconds.
 */
#include "features/common/drop_effect.h"

#include "base/math_util.h"
#include "display/quad.h"
#include "display/stage.h"
#include "display/tween.h"
#include "shell/sound_manager.h"
#include "ui/builder/common_uis.h"
#include "ui/popups.h"

#include <cmath>

namespace zizod {
namespace {

constexpr int SPRITES = 50;
constexpr double LONGEST_DELAY = 0.5, SCATTER_SECONDS = 1.3, FLIGHT_SECONDS = 0.2;
constexpr double SCATTER_RISE = 100;

} // namespace

Ref<DropEffect> DropEffect::openDropEffect(Point target, Type type, Callback<> arrived) {
    const auto effect = make<DropEffect>(target, type, std::move(arrived));
    Popups::instance().addPopUp(effect, false, false);
    return effect;
}

DropEffect::DropEffect(Point target, Type type, Callback<> arrived) : arrived_(std::move(arrived)) {
    // Invisible, but as large as the stage, so that it catches the touches.
    const auto background = make<Quad>(Stage::get().width(), Stage::get().height());
    background->alpha(0);
    add(background);
    const bool coins = type == TYPE_MONEY;
    for (int i = 0; i < SPRITES; ++i) {
        const auto sprite = CommonUIs::createUI(coins ? "common_moneyDropEffect" : "common_pointDropEffect");
        // An empty container replaces a sprite that can't be made: it flies and is counted like
        // the others, so the arrival is still reported.
        launch(sprite ? sprite : Ref<DisplayObject>(make<Container>()), target);
    }
    SoundManager::addEffectMusic(coins ? SoundStaticFinal::GET_GOLD2 : SoundStaticFinal::GET_GEM);
}

void DropEffect::launch(Ref<DisplayObject> sprite, Point target) {
    const Point middle{std::trunc(Stage::get().width() / 2), std::trunc(Stage::get().height() / 2)};
    sprite->place(middle.x, middle.y);
    sprite->scale(0.8);
    add(sprite);
    ++flying_;

    // The flight is only prepared here; `next` below starts it when the scattering ends.
    const auto flight = makeTween(scope(), sprite, FLIGHT_SECONDS, Ease::easeOut);
    flight->moveTo(target.x, target.y).onEnd([this, own = sprite.get()] {
        own->dispose();
        if (--flying_ > 0) return;
        arrived_.once();
        dispose();
    });
    tween(scope(), sprite, SCATTER_SECONDS, Ease::easeOutElastic)
        .delay(MathUtil::intervalRandom(0, LONGEST_DELAY))
        .moveTo(MathUtil::intervalRandom(0, 2 * middle.x), middle.y - SCATTER_RISE)
        .next(flight);
}

} // namespace zizod
