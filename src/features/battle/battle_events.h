#pragma once

#include "messages/battle_room.h"

namespace zizod {

/// The notifications under which the pushes of a real-time battle are passed on, each with its record as data.
struct BattleEvents {
    static constexpr auto PVP_ROUND_RESULT = "pvpRoundResul";
    static constexpr auto COUNTDOWN = "countdown";
    static constexpr auto MEMBER_IN_OUT = "battleMembeInOut";
    static constexpr auto MEMBER_EXIT = "battleMemberExit";
    static constexpr auto ACTIVE_SKILL = "activeSkill";
    static constexpr auto ANOTHER_BATTLE_CHAT = "Another_BattleChat";
};

/// Whether the opponent has lost the link. It is kept in the session, since it may come before the battle is shown.
struct OpponentPresence {
    Ref<BattleMembeInOutNotify> battleMembeInOutNotify;
};

} // namespace zizod
