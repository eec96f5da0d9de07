#pragma once

#include "practice/battle/opponent.h"

namespace zizod::practice {

/// Decides one battle and writes the records that a client plays back. It knows no connection, no account and no
/// reward. A refused step throws a `Refusal` and changes nothing; the same seed and the same steps give the same
/// battle.
class Referee {
public:
    /// Deals. The cards of `table` and those that the members hold already stay where they are.
    Referee(Ref<Lineup> my, Ref<Lineup> anti, const Terms& terms, uint32_t seed, Seat first = MY, Cards table = {});

    Ref<ActiveSkillResult2> cast(Seat seat, const std::string& heroId, const Targets& targets);

    /// A battle by rounds: the player's move and the enemy's answer.
    Ref<PveRoundResult> round(const Move& move);
    /// The first turn of an enemy who begins.
    Ref<PveRoundResult> enemyOpens();
    /// All rounds that are left, the player's side by auto-play.
    std::vector<Ref<PveRoundResult>> playOut();

    /// A real-time battle: one turn of one side.
    Ref<PvpRoundResult> turn(Seat seat, const Move& move);
    /// What the referee would do for the side whose turn it is.
    std::optional<BattleSkillAI::Choice> chooseCast();
    Move chooseMove();

    /// Ends the battle as lost for that side.
    void giveUp(Seat seat);

    /// For the console: see orders.h. An ordered active skill comes with the enemy's next turn, with the player's next
    /// pass, or when `castOrders` is called.
    void order(Seat seat, const std::string& resultName);
    std::vector<Ref<ActiveSkillResult2>> castOrders(Seat seat);

    /// Writes the round, the table and both members into a record of any kind. It stays so when the battle goes on.
    void describe(AbstractBattleDto& record);

    const Side& side(Seat seat) const { return fight_.sides[seat]; }
    int32_t roundIndex() const { return fight_.record.roundIndex; }
    Seat toMove() const { return toMove_; }
    bool isOver() const { return fight_.isOver(); }
    bool hasWon(Seat seat) const { return fight_.winner == &side(seat); }

private:
    Side& mover(Seat seat);
    Many<Ref<ActiveSkillResult2>> castAll(Side& side, Strength strength);
    void enemyTurn(PveRoundResult& round);
    void decideAtLimit(PvpRoundResult& turn, Side& mover);

    Fight fight_;
    const Seat first_;
    Seat toMove_;
};

/// Puts the reward where the client looks for it in the record that ends a battle.
void attachReward(PveRoundResult& round, const Ref<RewardResult>& reward);
void attachReward(PvpRoundResult& turn, const Ref<RewardResult>& reward);

} // namespace zizod::practice
