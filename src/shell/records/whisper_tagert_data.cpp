/*
 * Makes a chat partner from a friend's record or a battle member's, so that the chat handles both
 * alike. A friend brings a role id, a battle member a finished icon, and `icon` settles which is
 * shown.
 */
#include "shell/records/whisper_tagert_data.h"

#include "base/text.h"
#include "shell/records/game_info.h"

namespace zizod {

Ref<WhisperTagertData> WhisperTagertData::toTallker(const FriendPlayerDto& player) {
    auto partner = make<WhisperTagertData>();
    partner->id = player.id;
    partner->nickname = player.nickname;
    partner->lv = std::to_string(player.grade);
    partner->roleId = std::to_string(player.roleId);
    return partner;
}

Ref<WhisperTagertData> WhisperTagertData::toTallkerBybt(const BattleMemberDto& player) {
    auto partner = make<WhisperTagertData>();
    partner->id = player.id;
    partner->nickname = player.name;
    partner->lv = std::to_string(player.grade);
    // The icon is taken directly, as no role id is copied here.
    partner->head = player.icon;
    return partner;
}

int WhisperTagertData::icon() const {
    const auto role = GameInfo::instance().getFashionById(toWhole(roleId));
    // A role found in the table goes before `head`.
    return role ? role->icon : head;
}

} // namespace zizod
