#pragma once

#include "features/battle/results/battle_result_data.h"
#include "messages/backpack.h"

#include <functional>

namespace zizod {

/// The ways out of a battle. One table tells for each kind of battle its result window, the screen that it leads back
/// to, and how it is left before its end.
struct BattleResultManager {
    /// Takes the rewards into the player's data and opens the window. Once for each finished battle.
    static void openResult(const BattleResultData& result);
    /// What OK does in that window.
    static void goBack(const BattleResultData& result);

    /// What to ask a player who wants to give up, untranslated; null where that isn't offered.
    static const char* leaveQuestion(const BattleResultData& battle);
    /// Leads away from a battle that the server has agreed to end, with what it pays for that in `rewardResult`.
    static void goBackEarly(const BattleResultData& battle);

    /// Calls a door of another screen and sees to it that the battle goes: where nothing opens, the city does.
    static void leaveThrough(const std::function<void()>& door);
    /// The things among the rewards; none where the battle gives none.
    static Ref<PetOrItemDto> lootOf(const BattleResultData& result);
};

} // namespace zizod
