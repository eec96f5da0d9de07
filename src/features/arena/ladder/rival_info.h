#pragma once

#include "features/chat/open_chat.h"
#include "messages/pet.h"

namespace zizod {

/// The card of somebody on the ladder, with the team that defends his place or another of his.
inline void openRivalInfo(const std::string& id, int teamIndex = PetTeamDto::TeamIndex_Rival) {
    openPlayerInfo(id, WhisperButton::hidden, teamIndex, "获取人物信息");
}

} // namespace zizod
