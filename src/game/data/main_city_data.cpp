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
    UnlockFlags() { on(Session::scope(), Scenes::CITY_FORGOTTEN, MainCityData::clearLockState); }

    std::optional<std::vector<bool>> due;
};

UnlockFlags& flags() { return Session::get<UnlockFlags>(); }

std::vector<bool> readDue(const std::string& states) {
    std::vector<bool> due;
    for (const auto& state : split(states, ';')) due.push_back(state.empty() || state == "0");
    return due;
}

std::function<void()> orNothing(std::function<void()> step) {
    return step ? std::move(step) : [] {};
}

} // namespace

void MainCityData::requestStateList(bool isClear, std::function<void()> done) {
    done = orNothing(std::move(done));
    if (isClear) clearLockState();
    if (flags().due) return done();
    ask(NewbieAction::openFunctionEffectState(), loadingText)
        .apply([](OpenFunctionStateDto& reply) { flags().due = readDue(reply.stateStr); })
        .then(Session::scope(), done)
        .failed(Session::scope(), done);
}

void MainCityData::requestSaveState(int index, std::function<void()> saved, std::function<void()> failed) {
    ask(NewbieAction::clickOpenFunction(index), loadingText)
        .apply([index] {
            if (showEffect(index)) (*flags().due)[index] = false;
        })
        .then(Session::scope(), orNothing(std::move(saved)))
        .failed(Session::scope(), orNothing(std::move(failed)));
}

bool MainCityData::showEffect(int index) {
    const auto& due = flags().due;
    return due && index >= 0 && index < std::ssize(*due) && (*due)[index];
}

void MainCityData::clearLockState() { flags().due.reset(); }

} // namespace zizod
