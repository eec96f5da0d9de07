#pragma once

#include "shell/records/whisper_tagert_data.h"

#include <vector>

namespace zizod {

/// The last three partners of private chats on this device, whoever played. They are kept in the local store.
namespace RecentPartners {

/// The oldest first.
std::vector<Ref<WhisperTagertData>> friquentFriends();
/// One who is listed keeps his place.
void pushFriquentFriend(const Ref<WhisperTagertData>& partner);
void changeFashion(const std::string& id, int roleId);

} // namespace RecentPartners

} // namespace zizod
