/*
 * Brings friends and battle members into one form for private chats, with level and role id as
 * text. `icon` then resolves the picture through the static role table.
 */
#include "shell/records/whisper_target_data.h"

#include "base/text.h"
#include "shell/records/game_info.h"

namespace zizod {

Ref<WhisperTargetData> WhisperTargetData::toTalker(const FriendPlayerDto& player) {
    auto partner = make<WhisperTargetData>();
    partner->id = player.id;
    partner->nickname = player.nickname;
    partner->lv = std::to_string(player.grade);
    partner->roleId = std::to_string(player.roleId);
    return partner;
}

Ref<WhisperTargetData> WhisperTargetData::toTalkerFromBattle(const BattleMemberDto& player) {
    auto partner = make<WhisperTargetData>();
    partner->id = player.id;
    partner->nickname = player.name;
    partner->lv = std::to_string(player.grade);
    // No role id is set here, so this is the picture `icon` can fall back on.
    partner->head = player.icon;
    return partner;
}

int WhisperTargetData::icon() const {
    const auto role = GameInfo::instance().getFashionById(toWhole(roleId));
    // A friend whose role isn't in the table gets -1, since `toTalker` leaves `head` alone.
    return role ? role->icon : head;
}

} // namespace zizod
