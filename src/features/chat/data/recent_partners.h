#pragma once

#include "shell/records/whisper_target_data.h"

#include <vector>

namespace zizod {

/// The last three partners of private chats on this device, whoever played. They are kept in the local store.
namespace RecentPartners {

/// The oldest first.
std::vector<Ref<WhisperTargetData>> frequentFriends();
/// One who is listed keeps his place.
void pushFrequentFriend(const Ref<WhisperTargetData>& partner);
void changeFashion(const std::string& id, int roleId);

} // namespace RecentPartners

} // namespace zizod
