#pragma once

#include <cstdint>

/// What the numbers in a record's field mean, where its class doesn't name them.
namespace zizod {

/// `TreasureStoreDto::state`
struct TreasureState {
    static constexpr int32_t LOCKED = 0, OPEN = 1, BOUGHT = 2;
};

/// `PartyInstanceDto::flag` of the world boss
struct WorldBossState {
    static constexpr int32_t RUNNING = 0, KILLED = 1, OVER = 2, COMING = 3;
};

/// `StaticExpedition::landType`; any other is a battle.
struct LandType {
    static constexpr int32_t CHEST = 3, SCENERY = 4;
};

/// `BonfireInfoDto::flag`.
struct MealState {
    static constexpr int32_t READY = 0, LATER = 1, TAKEN = 2;
};

/// `PartyTypeDto::logicId`, beside the kinds that `PartyDto` names.
struct ActivityLogic {
    static constexpr int32_t DOUBLE_DIAMONDS = 100;
};

/// `FristPayPackDto::fristPayStatus`
struct FirstPackState {
    static constexpr int32_t UNPAID = 0, READY = 1, CLAIMED = 2;
};

/// How a claim names the two lists of the server fund.
struct FundList {
    static constexpr int32_t BY_LEVEL = 1, BY_BUYERS = 2;
};

/// `PartyUnitDto::rewardType`; any other gives all rewards.
struct TaskReward {
    static constexpr int32_t PICK_ONE = 2;
};

} // namespace zizod
