#pragma once

#include "features/battle/handles/battle_handle.h"

namespace zizod {

class GoalPane;
struct InstanceDto;

/// A battle that the server plays: each move of the player is answered with the whole round, the enemy's move included.
class PveHandle : public BattleHandle {
public:
    explicit PveHandle(BattleScene& scene);

    void timerLineStart() override;

private:
    void awaitTurn() override;
    bool mayMove() const override;
    void appendRound(const Ref<RoundResult>& round) override;
    void openResult() override;
    void onDispose() override;

    void getInstanceDto(const Ref<InstanceDto>& stage);
    /// These two are true when the battle ends in them.
    bool appendMyTurn(const PveRoundResult& round);
    bool appendEnemyTurn(const PveRoundResult& round);
    void appendCasts(Who who, const std::vector<Ref<ActiveSkillResult2>>& casts);
    void proofreadData(const AbstractBattleDto& state);

    void onSkip();
    void skipReceive(const std::vector<Ref<PveRoundResult>>& rounds);
    /// The same for what a skip has left out; the outcome is taken, and nothing is appended.
    bool endsIn(const Ref<BattleResult>& result, Who who);
    bool endsIn(const Ref<SkillStatusResult>& status);
    bool endsIn(const Ref<ActiveSkillResult>& skill);

    Ref<GoalPane> goal_;
    Ref<InstanceDto> stage_;
};

} // namespace zizod
