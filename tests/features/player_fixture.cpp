#include "features/player_fixture.h"

#include "connector/action_callback_manager.h"
#include "ui/popups.h"
#include "ui/scenes.h"

namespace zizod {

// Replies may start new actions, so gateway and screen settle in turn until no callback waits. A
// failure ends the loop too.
void PlayerFixture::comeToRest() {
    do {
        server.settle();
        settle();
    } while (ActionCallbackManager::count() > 0 && !HasFailure());
    pass(0.3);
}

void PlayerFixture::showCity() {
    Scenes::showCity();
    comeToRest();
    Popups::instance().clear();
    step();
}

} // namespace zizod
