#pragma once

#include "controls/kept_list.h"
#include "features/battle/hud/min_chat_data.h"
#include "features/common/face_list.h"
#include "ui/window.h"
#include "views/ui10011.h"

namespace zizod {

/// One line of the battle's chat: who said what, over a divider.
class ChatItem : public UI10011_L_MinChatItemPanel {
public:
    static constexpr uint32_t ACTIONER_COLOR = 0x9D6E36, ANOTHER_COLOR = 0xADADAD;

    explicit ChatItem(const Ref<BattleChatNotify>& line);
};

/// The chat of a real-time battle: all that has been said, a field to type in, and two pages of emoticons.
class MinChatWin : public WindowBase {
public:
    explicit MinChatWin(Ref<MinChatData> history);

private:
    enum Page { CHAT, EMOTICON };
    enum Tab { COMMON, VIP };

    void build() override;
    void showLines();
    void showPage();
    void showEmoticons();
    void sendTyped();
    void send(const std::string& text);

    Ref<MinChatData> history_;
    Ref<UI10011_L_MinChatWinPanel> view_;
    KeptList<BattleChatNotify, ChatItem> lines_;
    std::optional<FaceList> faces_;
};

} // namespace zizod
