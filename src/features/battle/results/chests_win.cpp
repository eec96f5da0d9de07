/*
 * Shows what a chest costs and plays its opening. Two tweens swap the closed chest for the open
 * one, while the caller's `end` hangs on the fire animation instead.
 */
#include "features/battle/results/chests_win.h"

#include "display/tween.h"
#include "shell/gettext.h"
#include "shell/sound_manager.h"
#include "ui/animation/animation_utils.h"
#include "ui/builder/common_uis.h"
#include "ui/icon.h"

namespace zizod {

ChestsWin::ChestsWin() {
    name("chest");
    touchGroup(true);
}

std::string ChestsWin::showPrice(const Ref<PackUnitDto>& price) {
    const auto shown = showIcon(icon, price, {.scale = 0.5, .number = false, .name = false, .money = true});
    // Read back from the icon's control, so `showIcon` must have run first.
    const std::string amount = price ? std::to_string(shown->control()->getNum()) : "";
    txt->text(price ? gettext("宝箱打开：") + amount : "");
    return price ? amount + shown->control()->getTxt() : "";
}

void ChestsWin::start(std::function<void()> end) {
    // Comes first, so that a second tap can't start the opening again.
    touchable(false);
    showPrice(nullptr);
    SoundManager::addEffectMusic(SoundStaticFinal::OPEN_BOX);
    closeBoxEffect->stop();
    tween(scope(), closeBoxEffect, 0.25).fadeTo(0.5).onEnd([this] {
        closeBoxEffect->visible(false);
        // Starts at the opacity where the closed chest stopped, which hides the swap.
        openBoxEffect->alpha(0.5);
        openBoxEffect->play();
        add(CommonUIs::createUI(ChestSparks));
        tween(scope(), openBoxEffect, 0.3).fadeTo(1);
    });
    AnimationUtils::playEndDisposeAnimation(fireEffect, std::move(end));
}

} // namespace zizod
