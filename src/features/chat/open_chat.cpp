#include "features/chat/open_chat.h"

namespace zizod {

bool openChat() {
    notOpenYet();
    return false;
}

void closeChat() {}

void openPlayerInfo(Ref<TargetInfoDto>, WhisperButton) { notOpenYet(); }

void openPlayerInfo(Ref<FriendPlayerDto>, WhisperButton) { notOpenYet(); }

} // namespace zizod
