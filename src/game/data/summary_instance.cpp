/*
 * Asks for the summary when the date changes and hands it to RedDots, where dots that it doesn't
 * mention stay as they are.
 */
#include "game/data/summary_instance.h"

#include "connector/actions/login_action.h"
#include "connector/ask.h"
#include "game/data/red_dots.h"
#include "shell/on.h"
#include "shell/server_time.h"
#include "ui/scenes.h"

namespace zizod {

void SummaryInstance::refresh() {
    ask(LoginAction::playerSummary(false), "概要信息").apply([](auto& summary) { RedDots::keep(summary, false); });
}

void SummaryInstance::init(Scope& owner) {
    on(owner, ServerTimeManager::DATE_CHANGE, [] {
        // A change of date during a battle is passed over, not made up for later.
        if (!Scenes::inBattle()) refresh();
    });
}

} // namespace zizod
