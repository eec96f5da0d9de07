#pragma once

#include "features/chat/open_chat.h"
#include "views/ui1004.h"

namespace zizod {

/// The tab at the city's left edge. It slides away while the chat is open, and has a dot for whatever waits there.
class ChatEntry : public UI1004_L_chat_ChatShowBtn {
public:
    ChatEntry();

    /// Slides the chat in, unless it is there. `show` is the door of what is to stand in front.
    void open(void (*show)() = openChat);

private:
    void slideTo(double x);

    bool chatIsOpen_ = false;
};

} // namespace zizod
