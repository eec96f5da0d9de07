#pragma once

#include "base/disposable.h"
#include "connector/request.h"
#include "messages/battle.h"

namespace zizod {

class BattleScene;

/// How far a battle has come.
enum class Course {
    playing,
    decided, ///< The outcome is known, and what led to it is still being played.
    ending,  ///< The loser dies.
    over,    ///< The player has been shown the result, or has left.
};

/// The half of a battle that depends on its kind: it sends the player's moves, puts the server's answers on the
/// scene's time line and ends the battle. The scene makes one for each record that it shows, and disposes the former.
class IBattleHandle : public Disposable {
public:
    using Done = std::function<void()>;

    virtual Course course() const = 0;
    /// Takes the outcome. No move counts any more, and the battle ends at the latest when all has been played.
    virtual void decide(bool won, const Ref<RewardResult>& reward) = 0;

    virtual void timerLineStart() = 0;
    virtual void timerLineComplete() = 0;

    /// Asks whether the player wants to leave.
    virtual void showPullOutTip() = 0;
    virtual void exit() = 0;

    /// Makes one move for the player. The scene calls it while auto-play is on and nothing is being played.
    virtual void autoBattle() = 0;

    virtual void pass() = 0;
    /// `answered` runs before the answer is played, and also after a refusal.
    virtual void activeSkill(const std::string& petId, const TextMap& params, Done answered) = 0;
    virtual void putZizod(int tableIndex1, int zizodIndex1, int tableIndex2, int zizodIndex2) = 0;

    /// Appends the playback of a round; the caller starts the line. Cards that the player hasn't laid fly to the table.
    virtual void roundResultHandle(Ref<RoundResult> round) = 0;
    /// Appends the end of the battle.
    virtual void resultHandle() = 0;
    /// Asks the server for the battle's state, and brings the scene in step with it.
    virtual void refreshBattle() = 0;
};

/// The handle for the record that the scene has just put up. Its sides and bars stand; its cards are still to be dealt.
Ref<IBattleHandle> makeBattleHandle(BattleScene& scene);

} // namespace zizod
