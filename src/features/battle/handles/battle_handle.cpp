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

bool sameCards(const Cards& shown, const Cards& server) {
    for (int place = 0; place < int(shown.size()); ++place)
        if (!BattleSF::ZizodDtoContrast(shown[place], cardAt(server, place))) return false;
    return true;
}

} // namespace

BattleHandle::BattleHandle(BattleScene& scene, Requests requests, int maxRound)
    : scene_(scene), line_(scene.timerLine()), maxRound_(maxRound), requests_(std::move(requests)) {
    scene.setEnabled(false);
    if (maxRound <= 0) return;
    scene.ui().roundPane->visible(true);
    scene.setRound(scene.round(), maxRound);
}

void BattleHandle::send(const GeneralRequest& request, const std::string& loadingText, Step<GeneralResponse> answered,
                        Failed failed) {
    const Weak<BattleHandle> self = this;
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
    ++movesInFlight_;
    send(
        request, loadingText,
        [this, answered](GeneralResponse& reply) {
            --movesInFlight_;
            answered(reply);
        },
        [this, failed](Failure failure) {
            --movesInFlight_;
            failed(failure);
        });
}

void BattleHandle::sendForRound(const GeneralRequest& request, const std::string& loadingText) {
    sendMove(
        request, loadingText, [this](GeneralResponse& reply) { putZizodReceive(as<RoundResult>(reply)); },
        [this](Failure failure) { moveFailed(failure); });
}

void BattleHandle::putZizod(int tableIndex1, int zizodIndex1, int tableIndex2, int zizodIndex2) {
    if (awaitsServer() || scene_.end) return scene_.controller().takeBackSecondCard();
    scene_.controller().isSend = true;
    sendForRound(requests_.putZizod(tableIndex1, zizodIndex1, tableIndex2, zizodIndex2), "放牌");
}

void BattleHandle::pass() {
    if (!awaitsServer() && !scene_.end) sendForRound(requests_.pass, "pass");
}

void BattleHandle::sendIdle() { sendForRound(requests_.idle, "空转本回合"); }

void BattleHandle::putZizodReceive(const Ref<RoundResult>& round) {
    scene_.controller().isSend = false;
    if (!round) return moveFailed(Failure::refused);
    play([&] { roundResultHandle(round, scene_.myAuto()); });
}

/// A move without an answer may have been played all the same, so it is never repeated before the server has been
/// asked.
void BattleHandle::moveFailed(Failure failure) {
    if (failure == Failure::refused) scene_.myAuto(false);
    scene_.controller().isSend = false;
    scene_.controller().takeBackSecondCard();
    refreshBattle();
}

void BattleHandle::activeSkill(const std::string& petId, const TextMap& params, Done onSuccess, Done onError) {
    usingSkill_ = true;
    const auto failed = [=, this](Failure failure) {
        if (failure == Failure::unanswered) return activeSkill(petId, params, onSuccess, onError);
        usingSkill_ = false;
        moveFailed(failure);
        if (onError) onError();
    };
    const auto answered = [=, this](GeneralResponse& reply) {
        const auto cast = as<ActiveSkillResult2>(reply);
        if (!cast) return failed(Failure::refused);
        castInRound_ = true;
        if (onSuccess) onSuccess();
        play([&] { scene_.skillHandle().activeSkillResult2Handle(cast, Who::my); });
    };
    sendMove(requests_.activeSkill(petId, params), "释放主动技能", answered, failed);
}

void BattleHandle::useingSkill(bool value) {
    usingSkill_ = value;
    if (!value) scene_.resumeAuto();
}

void BattleHandle::autoBattle() {
    if (usingSkill_ || awaitsServer() || !mayMove()) return;
    const BattleMemberDto& me = scene_.my().member();
    if (!autoMove_) {
        if (const auto cast = BattleSkillAI::skillAI(*scene_.data(), me, me.skillStatusResult->validActiveSkills))
            return activeSkill(cast->heroId, cast->params, {}, {});
        autoMove_ = BattleAI::ai(*scene_.data(), me, BattleAI::handWeights(GameInfo::config().MODEL_TYPE_ATTACKS));
    }
    const std::vector<int32_t> pos = autoMove_->pos;
    pos.empty() ? pass() : putZizod(pos[0], pos[1], pos[2], pos[3]);
}

void BattleHandle::play(const std::function<void()>& append) {
    bool whole = false;
    cleanUp([&] {
        append();
        whole = true;
    });
    if (!whole) scene_.outOfStep("a result could not be played");
    line_.start();
}

// Whether the player's cards have to fly is told by where they lie, so a replay is a round like any other.
void BattleHandle::roundResultHandle(Ref<RoundResult> round, bool) {
    autoMove_ = nullptr;
    castInRound_ = false;
    if (!scene_.end) appendRound(round);
}

void BattleHandle::timerLineComplete() {
    if (!awaitsServer()) usingSkill_ = false;
    if (std::exchange(refreshLater_, false) && !scene_.end && !awaitsServer()) return refreshBattle();
    goOn();
}

void BattleHandle::goOn() {
    if (finished_ || line_.running() || awaitsServer()) return;
    if (!scene_.end) return awaitTurn();
    // A skill has decided it where no end was expected.
    if (!ending_) play([this] { resultHandle(); });
}

void BattleHandle::refreshBattle() {
    sendMove(
        requests_.refreshBattle, "刷新战斗",
        [this](GeneralResponse& reply) { refreshBattleReceive(as<AbstractBattleDto>(reply)); },
        [this](Failure failure) { failure == Failure::unanswered ? refreshBattle() : exit(); });
}

void BattleHandle::refreshBattleReceive(const Ref<AbstractBattleDto>& state) {
    if (const auto player = PlayerInfo::playerDto()) player->battleData = state;
    if (line_.running()) {
        refreshLater_ = true;
        return;
    }
    if (scene_.end || leaving_) return goOn();
    if (!state) {
        finished_ = true;
        return Scenes::showCity();
    }
    switch (onCheck(*state)) {
    case Standing::inStep:
        scene_.my().refreshSkillStatus((scene_.isReversal() ? state->antiMember : state->myMember)->skillStatusResult);
        return goOn();
    case Standing::roundBehind:
        scene_.proofreadData = state;
        return play([&] { roundResultHandle(copyOf(state->lastRoundResult), true); });
    case Standing::astray: return scene_.resetShow(state);
    }
}

BattleHandle::Standing BattleHandle::onCheck(const AbstractBattleDto& state) const {
    // The last round holds its casts, which must not work twice.
    if (state.lastRoundResult && state.roundIndex != scene_.round())
        return state.roundIndex == scene_.round() + 1 && !castInRound_ ? Standing::roundBehind : Standing::astray;

    auto mine = state.myMember, theirs = state.antiMember;
    if (scene_.isReversal()) std::swap(mine, theirs);
    const BattleMemberDto &me = scene_.my().member(), &other = scene_.anti().member();
    const bool same = mine && theirs && mine->currentHp == me.currentHp && mine->power == me.power &&
                      theirs->currentHp == other.currentHp && sameCards(me.pokers, mine->pokers) &&
                      sameCards(other.pokers, theirs->pokers) &&
                      sameCards(scene_.data()->tablePokers, state.tablePokers);
    return same ? Standing::inStep : Standing::astray;
}

void BattleHandle::showPullOutTip() {
    if (const char* question = BattleResultManager::leaveQuestion(scene_.battleResult))
        TipWin::confirm(gettext(question), Callback<>(scene_.scope(), [&scene = scene_] {
                            // The next wave may have begun meanwhile.
                            scene.battleHandle()->exit();
                        }));
}

void BattleHandle::exit() {
    if (leaving_ || finished_) return;
    if (scene_.end && !nextWave()) return jumpToEnd();
    leaving_ = true;
    const bool wasPlaying = line_.running();
    line_.stop();
    send(
        requests_.exitBattle, requests_.leavingText, [this](GeneralResponse& reply) { exitBattle(reply); },
        [this, wasPlaying](Failure) {
            leaving_ = false;
            wasPlaying ? line_.start() : goOn();
        });
}

void BattleHandle::exitBattle(GeneralResponse& reply) {
    // It was decided while the request was on its way, and its rewards are the player's.
    if (scene_.end && !nextWave()) return jumpToEnd();
    finished_ = scene_.end = true;
    line_.clear();
    scene_.setEnabled(false);
    scene_.battleResult.isWin = false;
    scene_.battleResult.rewardResult = as<RewardResult>(reply);
    BattleResultManager::goBackEarly(scene_.battleResult);
}

Ref<AbstractBattleDto> BattleHandle::nextWave() const {
    const auto reward = as<PveRewardResult>(scene_.battleResult.rewardResult);
    return scene_.battleResult.isWin && reward ? reward->nextBattle : nullptr;
}

void BattleHandle::openResult() {
    TipWin::clear();
    BattleResultManager::openResult(scene_.battleResult);
}

} // namespace zizod
