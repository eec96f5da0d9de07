/*
 * Declares the calls that save the tutorial's step, run its battle and track opened features.
 */
#pragma once

#include "connector/request.h"
#include "messages/player.h"
#include "messages/round.h"

namespace zizod {

/// The tutorial and the unlocking of features.
REQUEST_FAMILY(NewbieAction, "/newbie/") {
    REPEATABLE(GeneralResponse, saveNewbieStep, (std::string, step));
    REPEATABLE(ListDto, newbieBattle);
    // The only call here not marked repeatable; it takes the reward.
    REQUEST(PveRewardResult, newbieBattleReward);
    REPEATABLE(OpenFunctionStateDto, openFunctionEffectState);
    REPEATABLE(GeneralResponse, clickOpenFunction, (int32_t, index));
};

} // namespace zizod
