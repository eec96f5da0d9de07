#pragma once

#include "base/scope.h"

namespace zizod {

/// The functions that the city unlocks with an animation. The numbers are the places of their flags on the server.
struct OpenFunction {
    enum Index {
        rivalLadder = 0,
        expedition = 1,
        limitedStores = 2,
        activityInstances = 3,
        pvpHub = 4,
        godSoul = 5,
        enchanting = 6,
        guild = 9,
        teamBattle = 10,
        fateWeapon = 11,
        pantheon = 12,
        runes = 13,
        heroes = 14,
        rankedPlay = 15,
        betRooms = 16,
        contest = 17,
    };
};

/// Which unlock animations the player has still to see. The server keeps a flag for each `OpenFunction`.
class MainCityData {
public:
    /// Posted when the server has heard of an animation, also after the time-out.
    static constexpr auto STATE_SAVED = "MainCityData.STATE_SAVED";

    /// Fetches the flags unless they are held, then calls `done`. It is called after a failure too: without flags no
    /// animation is due, and the next call fetches them again.
    static void requestStateList(bool isClear = false, Callback<> done = {});
    /// Tells the server that an animation has been played. While the link is up, `saved` or `failed` follows.
    static void requestSaveState(int index, Callback<> saved = {}, Callback<> failed = {});
    /// Whether the animation is still due.
    static bool showEffect(int index);
    static void clearLockState();
};

} // namespace zizod
