#pragma once

#include "practice/battle/battles.h"
#include "practice/battle/last_answer.h"
#include "practice/battle/referee.h"

namespace zizod::practice {

struct SavedBattle;

/// A player's battle by rounds, wave after wave. Its seed and his steps are saved with the account, so that it is there
/// again after the gateway was off. An ended one stays until he leaves it or begins another.
class RoundBattle {
public:
    static RoundBattle& of(Visit& player) { return player.live<RoundBattle>(); }
    /// The challenge of the battle that he is in; else empty.
    static Ref<Challenge> challengeOf(const Visit& player);
    explicit RoundBattle(Visit& player);
    ~RoundBattle();

    bool isRunning() const { return referee_ && !referee_->isOver(); }
    /// Whether he stands before his first move in this stage.
    bool hasJustEntered(int stageId) const;
    /// The challenge of a battle in which he hasn't made a step yet; else empty.
    Ref<Challenge> untouched() const;

    Ref<AbstractBattleDto> begin(const Ref<Challenge>& challenge);
    Ref<PveRoundResult> move(const Move& move);
    Ref<ActiveSkillResult2> cast(const std::string& heroId, const Value& targets);
    /// The rest of this wave.
    Ref<ListDto> skip();
    /// The present record with the last round, whose answer may have been lost.
    Ref<AbstractBattleDto> state();
    /// A running battle is lost.
    Ref<RewardResult> leave();
    void order(Seat seat, const std::string& resultName);

private:
    void restore();
    void beginWave();
    Ref<PveRoundResult> playRound(const Move& move);
    Ref<ActiveSkillResult2> playCast(const std::string& heroId, const Value& targets);
    void note(const Value& step);
    void conclude(PveRoundResult& last);
    Ref<RewardResult> nextWave();
    Ref<RewardResult> end();
    Outcome outcome() const;
    Ref<AbstractBattleDto> picture();

    Visit& player_;
    Ref<SavedBattle> battle_;
    std::optional<Referee> referee_;
    Ref<AbstractBattleDto> roundBegan_, lastRoundBegan_;
    Ref<PveRoundResult> lastRound_;
    std::vector<Ref<ActiveSkillResult2>> casts_; ///< Of the present round.
    LastAnswer lastAnswer_;
};

} // namespace zizod::practice
