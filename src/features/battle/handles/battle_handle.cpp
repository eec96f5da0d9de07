/*
 * Runs the exchange with the server for a battle: it sends the player's moves, plays the results
 * on the time line and, when a move fails, fetches the battle's state to compare it with the
 * scene. sendMove() marks a request as open in awaitsServer_, and putZizod(), activeSkill() and
 * refreshBattle() send nothing while one is. Results pass through play(), and goOn() picks what
 * follows once nothing is running, the next turn or the end. exit() leaves early, or jumps to the
 * end if the battle is decided and no wave follows.
 */
#include "features/battle/handles/battle_handle.h"

#include "base/clean_up.h"
#include "connector/connector_manager.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/results/battle_result_manager.h"
#include "features/battle/scene/battle_scene.h"
#include "rules/battle_ai.h"
#include "rules/battle_skill_ai.h"
#include "shell/gettext.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

// The shown cards set how many places are compared; what the server lists beyond them is not
// looked at.
bool sameCards(const Cards& shown, const Cards& server) {
    for (int place = 0; place < int(shown.size()); ++place)
        if (!BattleSF::ZizodDtoContrast(shown[place], cardAt(server, place))) return false;
    return true;
}

} // namespace

BattleHandle::BattleHandle(BattleScene& scene, Requests requests, int maxRound)
    : scene_(scene), line_(scene.timerLine()), maxRound_(maxRound), requests_(std::move(requests)) {
    scene.setEnabled(false);
    // Zero or less stands for no limit to show, so the round pane is left as it is.
    if (maxRound <= 0) return;
    scene.ui().roundPane->visible(true);
    scene.setRound(scene.round(), maxRound);
}

void BattleHandle::send(const GeneralRequest& request, const std::string& loadingText, Step<GeneralResponse> answered,
                        Failed failed) {
    // The handle may be gone when the reply comes, so the callbacks hold it weakly and do nothing
    // then.
    const Weak<BattleHandle> self = this;
    // Shared, because onError and afterFailure are separate callbacks: it stays unanswered unless
    // an error reply has marked it refused.
    const auto failure = std::make_shared<Failure>(Failure::unanswered);
    const auto onSuccess = [self, answered](GeneralResponse& reply) {
        if (const auto alive = self.lock(); alive && answered) answered(reply);
    };
    const auto onError = [failure](ErrorResponse& error) {
        *failure = Failure::refused;
        FloatText::redMessage(error.message);
    };
    // Without a link there is nothing to mend: the next login brings the battle anew.
    const auto afterFailure = [self, failure, failed] {
        if (const auto alive = self.lock(); alive && ConnectorManager::isJoined()) failed(*failure);
    };
    ConnectorManager::send(request, GeneralResponse::staticType(), loadingText,
                           {.onSuccess = onSuccess, .onError = onError, .afterFailure = afterFailure});
}

void BattleHandle::sendMove(const GeneralRequest& request, const std::string& loadingText,
                            Step<GeneralResponse> answered, Failed failed) {
    awaitsServer_ = true;
    send(
        request, loadingText,
        [this, answered](GeneralResponse& reply) {
            awaitsServer_ = false;
            answered(reply);
        },
        [this, failed](Failure failure) {
            // Cleared before the caller's step runs, since that step may send again at once: the
            // refresh after a failed move would otherwise return at its first check.
            awaitsServer_ = false;
            failed(failure);
        });
}

void BattleHandle::sendForRound(const GeneralRequest& request, const std::string& loadingText) {
    sendMove(
        request, loadingText, [this](GeneralResponse& reply) { putZizodReceive(as<RoundResult>(reply)); },
        [this](Failure failure) { moveFailed(failure); });
}

void BattleHandle::putZizod(int tableIndex1, int zizodIndex1, int tableIndex2, int zizodIndex2) {
    // The second card has to go back, or two laid cards would keep the input closed with nothing
    // sent.
    if (awaitsServer() || decided()) return scene_.controller().takeBackSecondCard();
    sendForRound(requests_.putZizod(tableIndex1, zizodIndex1, tableIndex2, zizodIndex2), "放牌");
}

void BattleHandle::pass() {
    if (!awaitsServer() && !decided()) sendForRound(requests_.pass, "pass");
}

void BattleHandle::sendIdle() { sendForRound(requests_.idle, "空转本回合"); }

void BattleHandle::putZizodReceive(const Ref<RoundResult>& round) {
    // A reply of another type arrives here as null and counts as refused.
    if (!round) return moveFailed(Failure::refused);
    play([&] { roundResultHandle(round); });
}

/// A move without an answer may have been played all the same, so it is never repeated before the server has been
/// asked.
void BattleHandle::moveFailed(Failure failure) {
    // Auto-play is turned off so that it does not offer the refused move again.
    if (failure == Failure::refused) scene_.myAuto(false);
    scene_.controller().takeBackSecondCard();
    refreshBattle();
}

void BattleHandle::activeSkill(const std::string& petId, const TextMap& params, Done answered) {
    if (awaitsServer() || decided()) return answered();
    const auto failed = [=, this](Failure failure) {
        // An unanswered cast is sent again at once, unlike a move of cards, and `answered` waits
        // until the request is settled.
        if (failure == Failure::unanswered) return activeSkill(petId, params, answered);
        moveFailed(failure);
        answered();
    };
    const auto cast = [=, this](GeneralResponse& reply) {
        const auto result = as<ActiveSkillResult2>(reply);
        if (!result) return failed(Failure::refused);
        answered();
        play([&] { scene_.skillHandle().activeSkillResult2Handle(result, Who::my); });
    };
    sendMove(requests_.activeSkill(petId, params), "释放主动技能", cast, failed);
}

void BattleHandle::autoBattle() {
    if (awaitsServer() || !mayMove()) return;
    const BattleMemberDto& me = scene_.my().member();
    // A skill that can be cast goes before the cards. Once a card move has been worked out, it is
    // kept until a round result comes, so a retry sends the same one.
    if (!autoMove_) {
        if (const auto cast = BattleSkillAI::skillAI(*scene_.data(), me, me.skillStatusResult->validActiveSkills))
            return activeSkill(cast->heroId, cast->params, [] {});
        autoMove_ = BattleAI::ai(*scene_.data(), me, BattleAI::handWeights(GameInfo::config().MODEL_TYPE_ATTACKS));
    }
    // Empty means pass; otherwise cell and hand place alternate: {7, 2, 8, 4} lays card 2 on cell
    // 7 and card 4 on cell 8.
    const std::vector<int32_t> pos = autoMove_->pos;
    pos.empty() ? pass() : putZizod(pos[0], pos[1], pos[2], pos[3]);
}

void BattleHandle::play(const std::function<void()>& append) {
    bool whole = false;
    cleanUp([&] {
        append();
        whole = true;
    });
    // `whole` stays false if `append` broke off. The line is started all the same, so what had
    // been appended by then is played.
    if (!whole) scene_.outOfStep("a result could not be played");
    line_.start();
}

// Whether the player's cards have to fly is told by where they lie, so a replay is a round like any other.
void BattleHandle::roundResultHandle(Ref<RoundResult> round) {
    autoMove_ = nullptr;
    if (!decided()) appendRound(round);
}

void BattleHandle::goOn() {
    if (course_ == Course::over || line_.running() || awaitsServer()) return;
    if (!decided()) return awaitTurn();
    // A skill has decided it where no end was expected.
    play([this] { resultHandle(); });
}

void BattleHandle::refreshBattle() {
    if (awaitsServer() || decided()) return;
    sendMove(
        requests_.refreshBattle, "刷新战斗",
        [this](GeneralResponse& reply) { refreshBattleReceive(as<AbstractBattleDto>(reply)); },
        [this](Failure failure) {
            // Asks again until a reply or a refusal comes, or the link is gone.
            if (failure == Failure::unanswered) return refreshBattle();
            scene_.doubtOutcome(); // It has ended at the server, whose word of that was lost.
            exit();
        });
}

void BattleHandle::refreshBattleReceive(const Ref<AbstractBattleDto>& state) {
    PlayerInfo::battle(state);
    // What is still to be played is part of that state, so the next one is asked for when it has been.
    if (line_.running()) return scene_.outOfStep("its state came before all had been played");
    if (decided()) return goOn();
    // The reply holds no battle, so there is nothing left to play and the player goes to the city.
    if (!state) {
        course_ = Course::over;
        return Scenes::showCity();
    }
    switch (onCheck(*state)) {
    case Standing::inStep:
        // In a reversed scene the player's own side is the server's antiMember.
        scene_.my().refreshSkillStatus((scene_.isReversal() ? state->antiMember : state->myMember)->skillStatusResult);
        return goOn();
    case Standing::roundBehind:
        scene_.proofreadData(state);
        // The missed round is played as if its own reply had just arrived, on a copy, so that the
        // state's record stays as it came.
        return play([&] { roundResultHandle(copyOf(state->lastRoundResult)); });
    case Standing::astray: return scene_.resetShow(state);
    }
}

BattleHandle::Standing BattleHandle::onCheck(const AbstractBattleDto& state) const {
    if (state.lastRoundResult && state.roundIndex != scene_.round()) {
        // The player's casts have been seen already, and must not work twice.
        const auto last = as<PveRoundResult>(state.lastRoundResult);
        const bool casts = last && !last->myActiveSkillResults.empty();
        // With round 5 shown, a state of round 6 without casts of the player is one round behind
        // and can be played; round 4, round 7, or round 6 with casts is astray.
        return state.roundIndex == scene_.round() + 1 && !casts ? Standing::roundBehind : Standing::astray;
    }

    auto mine = state.myMember, theirs = state.antiMember;
    if (scene_.isReversal()) std::swap(mine, theirs);
    const BattleMemberDto &me = scene_.my().member(), &other = scene_.anti().member();
    // Both sides' health and cards have to agree, and the player's own power; the opponent's power
    // is not compared.
    const bool same = mine && theirs && mine->currentHp == me.currentHp && mine->power == me.power &&
                      theirs->currentHp == other.currentHp && sameCards(me.pokers, mine->pokers) &&
                      sameCards(other.pokers, theirs->pokers) &&
                      sameCards(scene_.data()->tablePokers, state.tablePokers);
    return same ? Standing::inStep : Standing::astray;
}

void BattleHandle::showPullOutTip() {
    // Without a question no box opens, and the battle goes on.
    if (const char* question = BattleResultManager::leaveQuestion(scene_.battleResult()))
        TipWin::confirm(gettext(question), Callback<>(scene_.scope(), [&scene = scene_] {
                            // The next wave may have begun meanwhile.
                            scene.battleHandle()->exit();
                        }));
}

void BattleHandle::exit() {
    // A won wave with another to come is decided too, but leaving then still takes a request to
    // the server.
    if (decided() && !nextWave()) return jumpToEnd();
    if (awaitsServer()) return;
    // Playback halts while the request is open. If that fails, a line that was running resumes,
    // and otherwise goOn() picks the next step.
    const bool wasPlaying = line_.running();
    line_.stop();
    sendMove(
        requests_.exitBattle, requests_.leavingText, [this](GeneralResponse& reply) { exitBattle(reply); },
        [this, wasPlaying](Failure) { wasPlaying ? line_.start() : goOn(); });
}

void BattleHandle::exitBattle(GeneralResponse& reply) {
    // It was decided while the request was on its way, and its rewards are the player's.
    if (decided() && !nextWave()) return jumpToEnd();
    // From here goOn() does nothing, so no turn or result can follow the early end.
    course_ = Course::over;
    line_.clear();
    scene_.setEnabled(false);
    scene_.outcome(false, as<RewardResult>(reply));
    BattleResultManager::goBackEarly(scene_.battleResult());
}

// Null unless the battle is won and its reward is a PveRewardResult that carries another battle.
Ref<AbstractBattleDto> BattleHandle::nextWave() const {
    const auto reward = as<PveRewardResult>(scene_.battleResult().rewardResult);
    return scene_.battleResult().isWin && reward ? reward->nextBattle : nullptr;
}

void BattleHandle::openResult() {
    // A question about leaving may still be open, and it has no meaning once the result is shown.
    TipWin::clear();
    BattleResultManager::openResult(scene_.battleResult());
}

} // namespace zizod
