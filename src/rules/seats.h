#pragma once

#include "messages/battle_room.h"
#include "messages/player.h"
#include "rules/membership.h"

namespace zizod {

/// A player as a waiting room shows him.
inline Ref<BattleRoomPlayerDto> seatOf(const ZizodPlayerDto& player) {
    const auto seat = make<BattleRoomPlayerDto>();
    seat->playerId = player.id;
    seat->nickname = player.nickname;
    seat->grade = player.grade;
    seat->capability = player.capability;
    seat->roleId = player.roleId;
    copyMembership(player, *seat);
    return seat;
}

} // namespace zizod
