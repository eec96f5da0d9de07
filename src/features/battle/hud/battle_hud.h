#pragma once

#include "features/battle/hud/min_chat_data.h"
#include "features/battle/scene/battle_sf.h"

namespace zizod {

class BattleScene;
class ChatBubble;

/// What the battle's screen offers besides moves: the help, each side's team behind its leader, and in a real-time
/// battle the chat with its two bubbles.
class BattleHud {
public:
    explicit BattleHud(BattleScene& scene);

    /// For a new record. What was said stays as long as it is the same battle.
    void show();

private:
    void showTeam(Who who);
    void openChat();
    void say(Who who, const std::string& text);

    BattleScene& scene_;
    std::array<Ref<ChatBubble>, 2> bubbles_;
    Ref<MinChatData> chat_;
    std::string battleId_;
};

} // namespace zizod
