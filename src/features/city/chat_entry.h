#pragma once

#include "views/ui1004.h"

namespace zizod {

/// The tab at the city's left edge. It slides away while the chat is open, and has a dot for whatever waits there.
class ChatEntry : public UI1004_L_chat_ChatShowBtn {
public:
    ChatEntry();

private:
    void slideTo(double x);
};

} // namespace zizod
