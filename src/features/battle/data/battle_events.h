#pragma once

#include "messages/battle_room.h"
#include "shell/notification.h"

namespace zizod {

/// The notifications under which the pushes of a real-time battle are passed on, each with its record as data.
struct BattleEvents {
    static constexpr Notification<Ref<PvpRoundResultNotify>> PVP_ROUND_RESULT{"pvpRoundResul"};
    static constexpr Notification<Ref<CountdownNotify>> COUNTDOWN{"countdown"};
    static constexpr Notification<Ref<BattleMembeInOutNotify>> MEMBER_IN_OUT{"battleMembeInOut"};
    static constexpr Notification<Ref<BattleMemberExitNotify>> MEMBER_EXIT{"battleMemberExit"};
    static constexpr Notification<Ref<ActiveSkillResult2Notify>> ACTIVE_SKILL{"activeSkill"};
    static constexpr Notification<Ref<BattleChatNotify>> ANOTHER_BATTLE_CHAT{"Another_BattleChat"};
    /// The player's own line, which is no push but the reply to sending it.
    static constexpr Notification<Ref<BattleChatNotify>> ACTIONER_BATTLE_CHAT{"Actioner_BattleChat"};
    /// No push either, and without data: the time for a turn has run out.
    static constexpr auto ROUND_START = "roundStart";
};

/// Whether the opponent has lost the link, or left. It is kept in the session, since it may come before the battle is
/// shown.
struct OpponentPresence {
    Ref<BattleMembeInOutNotify> battleMemberInOutNotify;
    Ref<BattleMemberExitNotify> exit;
};

} // namespace zizod
