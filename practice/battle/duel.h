#pragma once

#include "messages/battle_room.h"
#include "practice/battle/battles.h"
#include "practice/battle/last_answer.h"
#include "practice/battle/referee.h"

namespace zizod::practice {

/// A real-time battle, with its clock. Each side is an account or one of the world's people, whom the referee plays.
/// It outlives a lost link, but not the gateway.
class Duel : public Counted {
public:
    /// The last that an account was in, running or ended; empty for none.
    static Ref<Duel>& of(Visit& player);
    /// Takes the accounts out of any other battle. Whoever begins it tells them.
    static Ref<Duel> begin(Realm& realm, const Ref<Challenge>& challenge, Seat first);

    Duel(Realm& realm, const Ref<Challenge>& challenge, Seat first);

    bool isRunning() const { return !referee_.isOver(); }
    Ref<Pvp2BattleDto> state();

    /// His client has played all back. The turn's clock starts when all have.
    void ready(Visit& player);
    Ref<PvpRoundResult> move(Visit& player, const Move& move);
    Ref<ActiveSkillResult2> cast(Visit& player, const std::string& heroId, const Value& targets);
    Ref<BattleChatNotify> say(Visit& player, const std::string& text);
    void leave(Visit& player);

    /// The clock stands still while one of them is away, and he has a minute to come back.
    void linkLost(Visit& player);
    void cameBack(Visit& player);

    /// For the console; `seat` is seen from the player. Active skills are cast at once.
    void order(Visit& player, Seat seat, const std::string& resultName);

private:
    struct Player {
        Visit* visit;
        bool ready = false;
        int timeOuts = 0;
        Task comingBack; ///< Active while he is away.
        Ref<BattleMemberExitNotify> missedEnd;
        LastAnswer lastAnswer;
    };

    Seat seatOf(const Visit& player) const { return players_[MY].visit == &player ? MY : ANTI; }
    Task after(Ms delay, std::function<void()> step);
    void pushToBoth(const Ref<Record>& message);

    void awaitPlayback();
    void startClock();
    void stopClock();
    Ms timeLeft() const;
    Ref<CountdownNotify> countdown() const;
    void timeOver();

    /// Returns the turn as its mover is to see it; the other is told.
    Ref<PvpRoundResult> play(const Move& move, bool late = false);
    void playFor(const Move& move, bool late);
    void tell(Seat to, Seat caster, const Ref<ActiveSkillResult2>& cast);
    void letPersonThink();
    void letPersonTalk(Seat seat, double percent);

    void forfeit(Seat seat, int32_t exitType);
    std::array<Ref<RewardResult>, 2> end();
    Ref<BattleMemberExitNotify> exitNotice(const Ref<RewardResult>& reward, int32_t exitType) const;

    Realm& realm_;
    const Ref<Challenge> challenge_;
    Referee referee_;
    std::array<Player, 2> players_;
    Task clock_, patience_, thinking_;
    Ms turnLeft_{}, clockStarted_{};
    Scope scope_;
};

} // namespace zizod::practice
