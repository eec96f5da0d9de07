#pragma once

#include "connector/request.h"
#include "messages/player.h"
#include "messages/round.h"

namespace zizod {

/// The tutorial and the unlocking of features.
REQUEST_FAMILY(NewbieAction, "/newbie/") {
    REQUEST(GeneralResponse, saveNewbieStep, (std::string, step));
    REQUEST(ListDto, newbieBattle);
    REQUEST(PveRewardResult, newbieBattleReward);
    REQUEST(OpenFunctionStateDto, openFunctionEffectState);
    REQUEST(GeneralResponse, clickOpenFunction, (int32_t, index));
};

} // namespace zizod
