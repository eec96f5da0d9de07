#pragma once

#include "features/battle/handles/battle_handle.h"
#include "features/battle/handles/turn_clock.h"
#include "messages/battle_room.h"

namespace zizod {

/// A battle against another player. A result holds one turn of one of them. After each playback the client says that
/// it is ready, and when both are, the server tells whose turn it is.
class PvpHandle : public BattleHandle {
public:
    explicit PvpHandle(BattleScene& scene);

    void timerLineStart() override;

private:
    void awaitTurn() override { sendReady(); }
    bool mayMove() const override { return turn_ == Who::my; }
    void appendRound(const Ref<RoundResult>& round) override;
    void onDispose() override;

    void sendReady();
    void expectNewsWithin(int seconds);
    std::optional<Who> sideOf(const std::string& playerId) const;
    void endTurn();
    /// Veils the hand of that side, or of neither.
    void showHandBans(std::optional<Who> side);
    bool appendAction(Who actor, const PvpRoundResult& round);

    void turnBegan(const CountdownNotify& notice);
    void presenceChanged(const BattleMembeInOutNotify& notice);
    void skillUsed(const ActiveSkillResult2Notify& notice);
    void memberLeft(const BattleMemberExitNotify& notice);

    TurnClock clock_;
    std::optional<Who> turn_;
    Task silence_;
};

} // namespace zizod
