#pragma once

#include "features/tutorial/guides/battle_guide.h"
#include "messages/round.h"

namespace zizod {

/// The battle with which a new player begins. The server gives only the two sides and, at the end, the reward: every
/// card, cell and blow of its three rounds is written here. While it runs, no other scene can be opened.
class NbBattle1 : public BattleGuide {
public:
    NbBattle1();

    /// The player is in it, or on the way.
    static bool running();

private:
    bool begin();
    void requestBattle();
    /// To the city, where he may play without this lesson until the next login.
    void giveWay();
    void build(const ListDto& members);
    bool load();
    bool deal();
    /// Both cards lie on the table. Until then the hand helps who hesitates.
    bool moved(int round);
    bool playRound(int round, Ref<RewardResult> reward = {});
    bool openLines(int round);
    bool explainStraight();
    /// Marks the card that is missing. If the laid one is wrong, none is: then it goes back.
    bool promptMissingCard();
    bool requestReward();
    void giveUp(const std::string& message);

    Ref<PveBattleDto> record_;
    Task hold_; // On the scene.
    bool shown_ = false, over_ = false;
};

} // namespace zizod
