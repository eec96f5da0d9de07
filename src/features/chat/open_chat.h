#pragma once

#include "features/common/door.h"
#include "messages/battle.h"
#include "messages/friends.h"

namespace zizod {

enum class WhisperButton { hidden, shown };

/// Slides the chat in over the city. False when nothing opens; otherwise `ChatEvent::CHATWIN_HIDE` tells of its end.
bool openChat();
/// Takes it away at once, if it is there.
void closeChat();

/// The popup about another player: heroes, achievements, and the buttons of friendship.
void openPlayerInfo(Ref<TargetInfoDto> player, WhisperButton whisper = WhisperButton::shown);
void openPlayerInfo(Ref<FriendPlayerDto> player, WhisperButton whisper = WhisperButton::shown);

} // namespace zizod
