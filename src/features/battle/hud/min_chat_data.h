#pragma once

#include "base/event.h"
#include "features/battle/data/battle_events.h"

namespace zizod {

/// What has been said in a real-time battle. It hears both players' lines by itself and posts "change" for each. The
/// local store keeps them until the battle has ended, so that they outlast a lost link and a program that is killed.
class MinChatData : public EventDispatcher {
public:
    static constexpr auto STORE_KEY = "MinChatWin_Chat_History";

    explicit MinChatData(std::string battleId);
    /// Empties the store.
    static void forget();

    /// Oldest first.
    const std::vector<Ref<BattleChatNotify>>& lines() const { return lines_; }

private:
    void addData(const Ref<BattleChatNotify>& line);
    void load();
    void save() const;

    std::string battleId_;
    std::vector<Ref<BattleChatNotify>> lines_;
};

} // namespace zizod
