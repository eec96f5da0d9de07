/*
 * Ties each notification's name to the type of its record, so that those who post and those who
 * listen agree on the data when compiled. `TitleMatchData` posts the tournament and contest
 * changes, on which `PkWin` redraws its times.
 */
#pragma once

#include "messages/battle_room.h"
#include "messages/contest.h"
#include "messages/qualifying.h"
#include "messages/tournament.h"
#include "shell/notification.h"

namespace zizod {

/// The notifications under which the pushes of the PvP modes are passed on, each with its record as data.
struct PvpEvents {
    static constexpr Notification<Ref<MonsterMatchNotify>> TITLE_MATCH_MONSTER{"TITLE_MATCH_MONSTER"};
    static constexpr Notification<Ref<RandomBattleTimeoutNotify>> RANDOM_BATTLE_TIMEOUT{"randomBattleTimeout"};
    static constexpr Notification<Ref<BattleRoomNotify>> BATTLE_ROOM_CHANGE{"battleRoomChange"};
    static constexpr Notification<Ref<MoraResultNotify>> MORA_RESULT{"moraResult"};
    static constexpr Notification<Ref<BattleStartNotify>> BATTLE_START_NOTIFY{"BATTLE_START_NOTIFY"};
    static constexpr Notification<Ref<RefuseInviteBattleNotify>> INVITATION_REFUSED{"INVITATION_REFUSED"};
    static constexpr Notification<Ref<ContestRoomDto>> ROOM_NOTIFY{"ROOM_NOTIFY"};
    // `TitleMatchData::forget` drops the tournament and the contest without posting their
    // notifications.
    static constexpr Notification<Ref<MatchDto>> TOURNAMENT_CHANGE{"TOURNAMENT_CHANGE"};
    static constexpr Notification<Ref<ContestDto>> CONTEST_DATA_CHANGE{"CONTEST_DATA_CHANGE"};
};

} // namespace zizod
