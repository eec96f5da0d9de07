#pragma once

#include "base/step.h"
#include "features/battle/handles/i_battle_handle.h"
#include "features/battle/scene/battle_sf.h"
#include "messages/round.h"

namespace zizod {

class TimerLine;

/// What all kinds of battle do alike: their course, one request at a time, auto-play, getting back in step with the
/// server, leaving, and the end. Whatever has happened, it ends in `goOn`, which lets the battle continue from where it
/// stands.
class BattleHandle : public IBattleHandle {
public:
    Course course() const final { return course_; }
    void decide(bool won, const Ref<RewardResult>& reward) final;
    void timerLineComplete() final { goOn(); }
    void showPullOutTip() final;
    void exit() final;
    void autoBattle() final;
    void pass() final;
    void activeSkill(const std::string& petId, const TextMap& params, Done answered) final;
    void putZizod(int tableIndex1, int zizodIndex1, int tableIndex2, int zizodIndex2) override;
    void roundResultHandle(Ref<RoundResult> round) final;
    void resultHandle() final;
    void refreshBattle() override;

protected:
    /// The requests of one of the two families.
    struct Requests {
        std::function<GeneralRequest(int, int, int, int)> putZizod;
        std::function<GeneralRequest(std::string, TextMap)> activeSkill;
        GeneralRequest pass, idle, refreshBattle, exitBattle;
        const char* leavingText;

        template<class Action> static Requests of(const char* leavingText) {
            return {Action::putZizod,        Action::activeSkill,  Action::pass(), Action::idle(),
                    Action::refreshBattle(), Action::exitBattle(), leavingText};
        }
    };
    enum class Failure { refused, unanswered };
    using Failed = std::function<void(Failure)>;

    /// With a limit the round pane is shown.
    BattleHandle(BattleScene& scene, Requests requests, int maxRound);

    /// Nothing is played or awaited any more, and moves still count.
    virtual void awaitTurn() = 0;
    virtual bool mayMove() const { return true; }
    /// Appends the round, as far as the battle goes.
    virtual void appendRound(const Ref<RoundResult>& round) = 0;
    /// Runs when the loser has died, or at once for a battle that ends without that.
    virtual void openResult();

    /// Neither step runs once the handle or the link has gone. A failure has been shown by then.
    void send(const GeneralRequest& request, const std::string& loadingText, Step<GeneralResponse> answered,
              Failed failed);
    /// The same for what changes the battle: nothing else is asked or done until it has been answered.
    void sendMove(const GeneralRequest& request, const std::string& loadingText, Step<GeneralResponse> answered,
                  Failed failed);
    void sendIdle();
    bool awaitsServer() const { return awaitsServer_; }
    bool decided() const { return course_ != Course::playing; }
    /// Plays the answer to a move.
    void putZizodReceive(const Ref<RoundResult>& round);
    void goOn();

    /// Appends with the step and starts the line, also when the step throws.
    void play(const std::function<void()>& append);
    /// Appends a side's move and what it scored. True when it ends the battle.
    bool appendMove(Who who, const Ref<PutZizodResult>& flying, const Ref<BattleResult>& result, double bannerSeconds);
    /// Appends what happens to a side between two turns. True when a skill ends the battle in it.
    bool appendStatus(Who who, const Ref<SkillStatusResult>& status);
    void appendPower(Who who, int power);
    void appendDiscard(Who who, double seconds);
    void appendNextRound(int round);
    void appendRoundEnd();
    /// Whether the side's result has decided the battle.
    bool decides(const Ref<BattleResult>& result, Who who);
    /// The same, and appends the end.
    bool victoryOrDefeat(const Ref<BattleResult>& result, Who who);
    /// Drops what is left of the playback that led to the end.
    void jumpToEnd();
    /// What follows a won wave; none after the last.
    Ref<AbstractBattleDto> nextWave() const;

    /// Opens the result, once.
    void finish();

    static bool bansAction(const Ref<SkillStatusResult>& status) { return status && status->banAction; }
    static constexpr double DISCARD_SECONDS = 4 * BattleSF::ZIZOD_MOVE_TIMER + BattleSF::ZIZOD_DISAPPEAR_TIMER;

    BattleScene& scene_;
    TimerLine& line_;
    const int maxRound_;

private:
    enum class Standing { inStep, roundBehind, astray };

    void moveFailed(Failure failure);
    void sendForRound(const GeneralRequest& request, const std::string& loadingText);
    void refreshBattleReceive(const Ref<AbstractBattleDto>& state);
    Standing onCheck(const AbstractBattleDto& state) const;
    void exitBattle(GeneralResponse& reply);

    Requests requests_;
    Course course_ = Course::playing;
    bool awaitsServer_ = false;
    Ref<AIResultDto> autoMove_; // Kept until it has been played, so that a second try is the same move.
};

} // namespace zizod
