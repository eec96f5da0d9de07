/*
 * Answers the requests of stage battles and of duels. Both families send the same three moves, so
 * one template turns them into Move values and hands them to the RoundBattle or the Duel found for
 * the visit. The battle rules themselves are not here: a handler checks, pays where needed, and
 * passes the call on. A login or a lost link reaches a duel through the same wrapper as a ready or
 * exit request, and player records on their way out get the battle under way put into them.
 */
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/pvp_battle_action.h"
#include "practice/answers.h"
#include "practice/answers/forbidden.h"
#include "practice/battle/challenges.h"
#include "practice/battle/duel.h"
#include "practice/battle/hand_game.h"
#include "practice/battle/refusals.h"
#include "practice/battle/round_battle.h"
#include "practice/battle/stage_rewards.h"
#include "rules/massage_data.h"

namespace zizod::practice {
namespace {

Ref<PveBattleDto> startStage(Visit& visit, int stageId) {
    // He has paid already, and missed the answer.
    if (RoundBattle::of(visit).hasJustEntered(stageId)) return as<PveBattleDto>(RoundBattle::of(visit).state());

    // The checks and the making of the challenge come before the payment, so a refusal from one of
    // them costs no stamina.
    const auto stage = stageOf(stageId);
    requireOpen(visit, *stage, 1);
    requireNoDuel(visit);
    const auto challenge = stageChallenge(visit, stageId);
    visit.pay(STAMINA, stage->needStrength);
    return as<PveBattleDto>(beginBattle(visit, challenge));
}

/// The handlers of the moves, which both families of requests have.
template<class Action> void answerMoves(Answers& answers, auto move) {
    // Both cells and slots go into one lay move, in the order cell, slot, cell, slot. Each handler
    // captures its own copy of the move function, so it may outlive this call.
    answers.on(Action::putZizod, [move](Visit& visit, int cell1, int slot1, int cell2, int slot2) {
        return move(visit, Move{Move::lay, {cell1, slot1, cell2, slot2}});
    });
    answers.on(Action::pass, [move](Visit& visit) { return move(visit, Move{Move::pass}); });
    answers.on(Action::idle, [move](Visit& visit) { return move(visit, Move{Move::wait}); });
}

void answerRounds(Answers& answers) {
    answerMoves<PveBattleAction>(answers,
                                 [](Visit& visit, const Move& move) { return RoundBattle::of(visit).move(move); });
    answers.on(PveBattleAction::startBattle, startStage);
    answers.on(PveBattleAction::activeSkill, [](Visit& visit, const std::string& heroId, const Value& targets) {
        return RoundBattle::of(visit).cast(heroId, targets);
    });
    answers.on(PveBattleAction::skip, [](Visit& visit) { return RoundBattle::of(visit).skip(); });
    answers.on(PveBattleAction::refreshBattle, [](Visit& visit) { return RoundBattle::of(visit).state(); });
    answers.on(PveBattleAction::exitBattle, [](Visit& visit) { return RoundBattle::of(visit).leave(); });
}

Ref<Duel> duelOf(Visit& visit) {
    // Used where a request makes no sense without a duel: the refusal is thrown here, so callers
    // may dereference the result at once.
    require(bool(Duel::of(visit)), Errors::BATTLE_NOT_EXIST);
    return Duel::of(visit);
}

/// A handler for what needs no duel, and is nothing without one.
auto inAnyDuel(void (Duel::*step)(Visit&)) {
    // The null check lets a late exit or a login without a duel pass quietly, where duelOf would
    // refuse.
    return [step](Visit& visit) {
        if (const Ref<Duel> duel = Duel::of(visit)) (*duel.*step)(visit);
    };
}

Ref<BattleChatNotify> chat(Visit& visit, const std::string& text) {
    const auto duel = duelOf(visit);
    if (text.empty() || text.size() > MassageData::LONGEST_TYPED)
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "发送信息不能超过70字");
    // The length was checked on the text as typed; masking comes after it, and the duel gets just
    // the masked text.
    return duel->say(visit, forbiddenWords().masked(text));
}

void showHand(Visit& visit, int hand) {
    const Ref<HandGame> game = HandGame::of(visit);
    if (!game) throw Refusal(Errors::BATTLE_ROOM_NOT_EXIST, "房间不存在");
    game->show(visit, hand);
}

void answerDuels(Answers& answers) {
    answerMoves<PvpBattleAction>(answers,
                                 [](Visit& visit, const Move& move) { return duelOf(visit)->move(visit, move); });
    answers.on(PvpBattleAction::activeSkill, [](Visit& visit, const std::string& heroId, const Value& targets) {
        return duelOf(visit)->cast(visit, heroId, targets);
    });
    answers.on(PvpBattleAction::refreshBattle, [](Visit& visit) { return duelOf(visit)->state(); });
    answers.on(PvpBattleAction::ready, inAnyDuel(&Duel::ready));
    answers.on(PvpBattleAction::exitBattle, inAnyDuel(&Duel::leave));
    answers.on(PvpBattleAction::chat, chat);
    answers.on(PvpBattleAction::mora, showHand);
    // These two are events of the visit and not requests, so they come for players without a duel
    // too, and need the wrapper that tolerates that.
    answers.when(Visit::leaves, inAnyDuel(&Duel::linkLost));
    answers.when(Visit::logsIn, inAnyDuel(&Duel::cameBack));
}

void addBattleUnderWay(Visit& visit, ZizodPlayerDto& reply) {
    // Other players' records pass here too, and the account's own must not keep a battle.
    if (!visit.online() || reply.id != visit.id() || &reply == &visit.player()) return;
    // A running round battle is written second, so its state would replace a duel's if both were
    // running.
    if (const auto duel = Duel::of(visit); duel && duel->isRunning()) reply.battleData = duel->state();
    if (RoundBattle::of(visit).isRunning()) reply.battleData = RoundBattle::of(visit).state();
}

const Feature battleAnswers("battle", [](Answers& answers) {
    answerRounds(answers);
    answerDuels(answers);
    answers.amend<ZizodPlayerDto>(addBattleUnderWay);
});

} // namespace
} // namespace zizod::practice
