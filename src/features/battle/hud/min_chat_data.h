#pragma once

#include "base/event.h"
#include "features/battle/data/battle_events.h"

namespace zizod {

/// What has been said in a real-time battle. It hears both players' lines by itself and posts "change" for each. They
/// are kept in the local store until it is disposed, so that they outlast a program that is killed in mid-battle.
class MinChatData : public EventDispatcher {
public:
    static constexpr auto STORE_KEY = "MinChatWin_Chat_History";

    explicit MinChatData(std::string battleId);

    /// Oldest first.
    const std::vector<Ref<BattleChatNotify>>& lines() const { return lines_; }

private:
    void addData(const Ref<BattleChatNotify>& line);
    void load();
    void save() const;
    void onDispose() override;

    std::string battleId_;
    std::vector<Ref<BattleChatNotify>> lines_;
};

} // namespace zizod
