#pragma once

#include "messages/battle.h"
#include "messages/friends.h"
#include "shell/records/whisper_target_data.h"

namespace zizod {

enum class WhisperButton { hidden, shown };

/// Slides the chat in over the city.
void openChat();
/// The same, with the friends in front.
void openFriends();
/// Takes it away at once, if it is there.
void closeChat();
/// Lets the player write to somebody in private: now if the city is in front, else as soon as it is.
void whisperTo(Ref<WhisperTargetData> partner);

/// The popup about another player: heroes, achievements, and the buttons of friendship.
void openPlayerInfo(Ref<TargetInfoDto> player, WhisperButton whisper = WhisperButton::shown);
/// Asks for his card first, with that team of his: 0 is the main one, 2 the ladder's defence.
void openPlayerInfo(const std::string& playerId, WhisperButton whisper = WhisperButton::shown, int teamIndex = 0,
                    const std::string& loadingText = "请求玩家信息");
/// With the button that deletes him. His card is asked for if the record has none.
void openPlayerInfo(Ref<FriendPlayerDto> player);

} // namespace zizod
