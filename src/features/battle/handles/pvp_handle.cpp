/*
 * Turns the server's notices about a duel into playback on the battle's time line, and into the
 * state that lets the player move. A countdown notice names the mover and unlocks the scene. A
 * round result ends that turn and is appended step by step, and the ready sent after the playback
 * asks for the next countdown. Each notice handler does nothing once the battle is decided. Beside
 * this runs one watch for silence, which refreshes the battle when the server's next push is
 * overdue.
 */
#include "features/battle/handles/pvp_handle.h"

#include "connector/actions/pvp_battle_action.h"
#include "features/battle/data/battle_events.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/hud/min_chat_data.h"
#include "features/battle/playback/card_steps.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/session.h"
#include "ui/notice.h"

namespace zizod {
namespace {

/// The seconds by which the server's next push may be late, before the client asks how things stand.
constexpr int patience = 20;

// Both contest kinds take their limit from the config; every other kind hands 0 to the base class.
int roundLimitOf(int kind) {
    const bool contest =
        kind == Pvp2BattleDto::Pvp2BattleType_Contest || kind == Pvp2BattleDto::Pvp2BattleType_Contest1v1;
    return contest ? GameInfo::config().CONTEST_MAX_ROUND : 0;
}

// Rounds down and never goes below zero: 1999 gives 1, while 999 and -500 give 0.
int wholeSeconds(int milliseconds) { return std::max(0, milliseconds / 1000); }

} // namespace

PvpHandle::PvpHandle(BattleScene& scene)
    : BattleHandle(scene, Requests::of<PvpBattleAction>("退出即时PVP"), roundLimitOf(scene.battleTypeClassification())),
      clock_(scene, scope()) {
    on(scope(), BattleEvents::PVP_ROUND_RESULT, [this](const auto& notice) {
        if (!decided()) play([&] { roundResultHandle(notice->result); });
    });
    on(scope(), BattleEvents::COUNTDOWN, [this](const auto& notice) { turnBegan(*notice); });
    on(scope(), BattleEvents::MEMBER_IN_OUT, [this](const auto& notice) { presenceChanged(*notice); });
    on(scope(), BattleEvents::ACTIVE_SKILL, [this](const auto& notice) { skillUsed(*notice); });
    on(scope(), BattleEvents::MEMBER_EXIT, [this](const auto& notice) { memberLeft(*notice); });

    // Takes what arrived before this handle was listening, and leaves an empty record so that the
    // same notices are not handled twice.
    const OpponentPresence early = std::exchange(Session::get<OpponentPresence>(), {});
    if (early.battleMemberInOutNotify && early.battleMemberInOutNotify->out)
        presenceChanged(*early.battleMemberInOutNotify);
    // The lambda holds `early` by value, so the exit notice stays alive until the line reaches it.
    if (early.exit) line_.addFunc(0, [this, early] { memberLeft(*early.exit); });
}

void PvpHandle::onDispose() {
    // An exit may concern the next duel already.
    Session::get<OpponentPresence>().battleMemberInOutNotify = nullptr;
    // After a lost link the battle goes on in another scene.
    if (decided()) MinChatData::forget();
}

// No push is awaited while a round plays, so the watch for silence stops here; the next ready or
// countdown starts it again.
void PvpHandle::timerLineStart() {
    silence_.cancel();
    scene_.setEnabled(false);
    scene_.controller().dropCurrentZizod();
}

void PvpHandle::showHandBans(std::optional<Who> side) {
    // An empty `side` equals neither value, so both hands lose their veil.
    for (const Who who : {Who::my, Who::anti}) scene_.side(who).hand().showHandBans(who == side);
}

void PvpHandle::sendReady() {
    // With 0 the watch allows the patience alone: 20 seconds after the ready the battle is
    // refreshed, unless a notice restarts the watch or a playback cancels it.
    expectNewsWithin(0);
    send(PvpBattleAction::ready(), "ready", {}, [this](Failure failure) {
        if (failure == Failure::unanswered) goOn();
    });
}

// Only one watch exists, and each call replaces the one before. A turn of 30 seconds leads to a
// refresh after 50.
void PvpHandle::expectNewsWithin(int seconds) {
    silence_.cancel();
    silence_ = after(scope(), double(seconds) + patience, [this] { refreshBattle(); });
}

// Empty for an id that belongs to neither member. The callers differ in what they make of that: a
// turn or a round is put down to the opponent, and a skill is dropped.
std::optional<Who> PvpHandle::sideOf(const std::string& playerId) const {
    for (const Who who : {Who::my, Who::anti})
        if (scene_.side(who).member().id == playerId) return who;
    return {};
}

void PvpHandle::turnBegan(const CountdownNotify& notice) {
    if (decided()) return;
    const Who mover = sideOf(notice.actionId).value_or(Who::anti);
    // Set before the check of the line below, so that mayMove() and the clock follow the notice
    // even while a round is still playing.
    turn_ = mover;
    clock_.countTurn(mover, wholeSeconds(notice.time));
    // The `ready` at its end brings the same notice again.
    if (line_.running()) return;
    expectNewsWithin(wholeSeconds(notice.time));
    if (!scene_.skillHandle().inUse()) showHandBans(otherThan(mover));
    scene_.setEnabled(mover == Who::my);
    scene_.resumeAuto();
}

// With `turn_` empty mayMove() is false, so no move is accepted until the next countdown names the
// player.
void PvpHandle::endTurn() {
    turn_.reset();
    clock_.stopTurn();
    showHandBans({});
}

void PvpHandle::presenceChanged(const BattleMembeInOutNotify& notice) {
    if (decided() || sideOf(notice.playerId) == Who::my) return;
    red(notice.out ? "对方离线" : "对方重进");
    // Both branches stop the turn's clock too; it stays off until the next countdown notice.
    notice.out ? clock_.countAbsence(wholeSeconds(notice.countdownMs)) : clock_.stop();
    expectNewsWithin(wholeSeconds(notice.countdownMs));
}

void PvpHandle::skillUsed(const ActiveSkillResult2Notify& notice) {
    const auto caster = sideOf(notice.actionId);
    if (decided() || !caster || !notice.result) return;
    play([&] { scene_.skillHandle().activeSkillResult2Handle(notice.result, *caster); });
}

void PvpHandle::memberLeft(const BattleMemberExitNotify& notice) {
    if (decided()) return;
    post(BattleEvents::ROUND_START);
    endTurn();
    clock_.stop();
    // Anyone but the player leaving passes true, an unknown id included. From here on the battle
    // counts as decided, so later notices are ignored.
    decide(sideOf(notice.exitPlayerId) != Who::my, notice.rewardResult);
    scene_.setEnabled(false);
    // A round that is still playing is shown to its end first, and the finish queues behind it.
    line_.running() ? line_.addFunc(0, [this] { finish(); }) : finish();
}

void PvpHandle::appendRound(const Ref<RoundResult>& any) {
    const auto round = as<PvpRoundResult>(any);
    if (!round) return scene_.outOfStep("a turn that is missing, or of another kind of battle");
    if (round->timeoutAction) {
        red("超时操作");
        post(BattleEvents::ROUND_START);
    }
    endTurn();
    const Who actor = sideOf(round->actionPlayerId).value_or(Who::anti);
    // True from this step or a later one means that the battle ends there, and the rest of the
    // round is not appended.
    if (appendAction(actor, *round)) return;

    // Runs when the playback gets here, not now; the captured Ref keeps the round alive until
    // then.
    line_.addFunc(0, [&side = scene_.side(actor), round] { side.setCanChangeJoker(round->canChangeJoker); });
    const auto own = round->actionerSkillStatusResult, others = round->anotherSkillStatusResult;
    if (appendStatus(actor, own) || appendStatus(otherThan(actor), others)) return;
    appendReset(scene_, actor, round->reset);
    appendNextRound(round->nextRoundIndex);
    appendRefill(scene_, actor, round->sendZizod);
    appendRoundEnd();
    // The last round of a contest may end in a pass.
    if (victoryOrDefeat(round->result, actor)) return;
    // Comes last, so a round that decides the battle never sends an idle. It is sent only after
    // the player's own turn, when both status results are there and the player's bans acting.
    if (own && others && actor == Who::my && own->banAction) sendIdle();
}

bool PvpHandle::appendAction(Who actor, const PvpRoundResult& round) {
    BattleController& input = scene_.controller();
    // `commit` is asked before takeBackAll(), and only for a move of the player's own. If it
    // agrees, appendMove() gets null instead of the cards, as they lie on the table already.
    const bool lies = actor == Who::my && round.putZizod && input.commit(round.putZizod);
    input.takeBackAll();
    if (round.putZizod)
        return appendMove(actor, lies ? nullptr : round.putZizod, round.result, BattleSF::MODEL_TYPE_GAP_TIMER);
    // A turn without cards is played as a discard, unless the actor's status forbids acting;
    // either way the battle goes on.
    if (!bansAction(round.actionerSkillStatusResult)) appendDiscard(actor, DISCARD_SECONDS);
    return false;
}

} // namespace zizod
