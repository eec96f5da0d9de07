#pragma once

#include "features/battle/handles/battle_handle.h"

namespace zizod {

class GoalPane;
struct InstanceDto;

/// A battle that the server plays: each move of the player is answered with the whole round, the enemy's move included.
class PveHandle : public BattleHandle {
public:
    /// The group of the tutorial whose battle no server knows of.
    static constexpr int SCRIPTED_GROUP = 10;

    explicit PveHandle(BattleScene& scene);

    void timerLineStart() override;
    void putZizod(int tableIndex1, int zizodIndex1, int tableIndex2, int zizodIndex2) override;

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
    bool endsIn(const Ref<BattleResult>& result, Who who);
    bool endsIn(const Ref<SkillStatusResult>& status);
    bool endsIn(const Ref<ActiveSkillResult>& skill);

    Ref<GoalPane> goal_;
    Ref<InstanceDto> stage_;
    bool skiped_ = false;
    bool idling_ = false; // The round that is awaited is one in which the player may not act.
};

} // namespace zizod
