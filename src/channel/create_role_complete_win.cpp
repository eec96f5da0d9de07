#include "channel/create_role_complete_win.h"

#include "display/frame_clock.h"
#include "game/link/default_connector_listener.h"
#include "ui/animation/i_animation.h"
#include "ui/builder/common_uis.h"

namespace zizod {

void CreateRoleCompleteWin::build() {
    // It stays until the first scene takes all popups away, so that the stage is never bare.
    const Callback<> begin(scope(), openFirstScene);
    const auto effect = CommonUIs::createUI(UI100992::CreateEffect);
    IAnimation* const clock = animationOf(effect);
    if (!clock) {
        after(scope(), 0, begin);
        return;
    }
    view->addAt(effect, 0);
    clock->loop(false);
    effect->addEventListener(scope(), "complete", [begin] { begin.once(); });
}

} // namespace zizod
