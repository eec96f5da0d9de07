/*
 * Keeps for the session which unlock animations are still due. requestStateList fills the flags
 * from the server's reply, showEffect reads them, and requestSaveState turns one off after the
 * server has been told. Clearing them makes the next requestStateList ask again.
 */
#include "game/data/main_city_data.h"

#include "base/text.h"
#include "connector/actions/newbie_action.h"
#include "connector/ask.h"
#include "shell/on.h"
#include "shell/session.h"
#include "ui/scenes.h"

#include <optional>

namespace zizod {

namespace {

constexpr auto loadingText = "获得功能开启状态";

struct UnlockFlags {
    // The subscription begins with the first use of the flags in a session.
    UnlockFlags() { on(Session::scope(), Scenes::CITY_FORGOTTEN, MainCityData::clearLockState); }

    // Empty means not fetched, which differs from a fetched list without entries.
    std::optional<std::vector<bool>> due;
};

UnlockFlags& flags() { return Session::get<UnlockFlags>(); }

std::vector<bool> readDue(const std::string& states) {
    std::vector<bool> due;
    // A flag of 0 means not yet seen: "0;1;0" gives due, not due, due.
    for (const auto& state : split(states, ';')) due.push_back(state.empty() || state == "0");
    return due;
}

} // namespace

void MainCityData::requestStateList(bool isClear, Callback<> done) {
    if (isClear) clearLockState();
    if (flags().due) return done.once();
    ask(NewbieAction::openFunctionEffectState(), loadingText)
        .apply([](OpenFunctionStateDto& reply) { flags().due = readDue(reply.stateStr); })
        .then(Session::scope(), [done] { done.once(); })
        .failed(Session::scope(), [done] { done.once(); });
}

void MainCityData::requestSaveState(int index, Callback<> saved, Callback<> failed) {
    ask(NewbieAction::clickOpenFunction(index), loadingText)
        .apply([index] {
            // showEffect also checks that flags are held and the index lies within them, so the
            // write cannot go astray.
            if (showEffect(index)) (*flags().due)[index] = false;
            post(STATE_SAVED);
        })
        .then(Session::scope(), [saved] { saved.once(); })
        .failed(Session::scope(), [failed] { failed.once(); });
}

bool MainCityData::showEffect(int index) {
    const auto& due = flags().due;
    return due && index >= 0 && index < std::ssize(*due) && (*due)[index];
}

void MainCityData::clearLockState() { flags().due.reset(); }

} // namespace zizod
