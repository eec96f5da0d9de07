/*
 * Runs one battle by its turns. `round` answers the player's move together with the enemy's whole
 * turn, while `turn` handles the move of one seat. Both check the mover, play, begin the other
 * side's turn and only then end the mover's; a winner may arise at the play or at that beginning,
 * so `isOver` is asked after each. `toMove_` says whose call is accepted, and `playOut` repeats
 * `round` until there is a winner.
 */
#include "practice/battle/referee.h"

#include "messages/skill_result.h"
#include "practice/battle/attack.h"
#include "practice/battle/lessons.h"
#include "practice/battle/orders.h"
#include "practice/battle/refusals.h"

namespace zizod::practice {
namespace {

void attach(const Ref<BattleResult>& result, const Ref<RewardResult>& reward) {
    // Only the result that decided the battle carries the reward; `attachReward` offers it to
    // several and relies on this check.
    if (result && (result->win || result->fail)) result->rewardResult = reward;
}

template<class Result> void attach(const Ref<Result>& result, const Ref<RewardResult>& reward) {
    if (result && !result->failId.empty()) result->reward = reward;
}

void attach(const Ref<SkillStatusResult>& status, const Ref<RewardResult>& reward) {
    if (!status || status->mySkillResults.empty()) return;
    // Nothing follows the result that ends a battle, so looking at the last is enough. A cast to
    // the wrong class yields null, which `attach` passes over.
    const auto last = status->mySkillResults.back()->skillResult;
    attach(as<SkillResult_102_2>(last), reward);
    attach(as<AttackSkillResult>(last), reward);
}

Ref<BattleMemberDto> described(Side& side) {
    const auto status = side.status();
    const auto member = make<BattleMemberDto>(*side.member);
    // The fight goes on changing its cards, so the description gets its own.
    member->pokers = copies(member->pokers);
    member->skillStatusResult = status;
    return member;
}

/// Who has made a joker casts nothing in his next turn. By rounds only the list of ready heroes tells it.
void barNext(Side& side) { side.barred = std::exchange(side.madeJoker, false); }

} // namespace

Referee::Referee(Ref<Lineup> my, Ref<Lineup> anti, const Terms& terms, uint32_t seed, Seat first, Cards table)
    : fight_(std::move(my), std::move(anti), terms, seed), first_(first), toMove_(first) {
    // Cards that are given have to be withheld before anything is dealt, or the dealer could deal
    // them again.
    fight_.dealer.withhold(fight_.table() = copies(table));
    for (Side& side : fight_.sides) fight_.dealer.withhold(side.member->pokers = copies(side.member->pokers));
    // Only a table that was dealt here is stacked; a given one stays as it is.
    if (table.empty()) fight_.dealer.layTable(fight_.table()), stackTable(fight_);
    for (Side& side : fight_.sides) fight_.dealer.fill(*side.member);
    stackHand(fight_);
    beginTurn(fight_, fight_.sides[first]);
}

Side& Referee::mover(Seat seat) {
    require(!isOver(), Errors::BATTLE_NOT_EXIST);
    require(seat == toMove_, Errors::NOT_YOUR_TURN_ACTION);
    return fight_.sides[seat];
}

Ref<ActiveSkillResult2> Referee::cast(Seat seat, const std::string& heroId, const Targets& targets) {
    return practice::cast(fight_, mover(seat), heroId, targets);
}

Many<Ref<ActiveSkillResult2>> Referee::castAll(Side& side, Strength strength) {
    Many<Ref<ActiveSkillResult2>> casts;
    // Chosen anew after each cast, since that cast has changed the fight.
    while (const auto choice = practice::chooseCast(fight_, side, strength))
        casts.push_back(practice::cast(fight_, side, choice->heroId, choice->params));
    return casts;
}

Ref<PveRoundResult> Referee::round(const Move& move) {
    Side& me = mover(MY);
    // Checked before the ordered casts, so a refused move leaves them queued.
    checkMove(fight_, me, move);
    const auto round = make<PveRoundResult>();
    if (move.kind == Move::pass && !me.orderedCasts.empty()) round->myActiveSkillResults = castOrders(MY);

    const Played played = play(fight_, me, move);
    round->myPutZizod = played.put;
    round->myResult = played.result;
    if (!played.put) round->myPassPower = me.member->power;
    if (isOver()) return round;

    round->antiSkillStatusResult = beginTurn(fight_, fight_.sides[ANTI]);
    if (isOver()) return round;
    barNext(me);
    round->myReset = endTurn(fight_, me);
    round->mySendZizod = handOf(me);
    enemyTurn(*round);
    if (isOver()) return round;

    // The index rises once both sides have moved and neither has won.
    round->nextRoundIndex = ++fight_.record.roundIndex;
    // What a lesson needs is known only when the enemy has moved, and the enemies of those lessons touch no hand.
    if (stackHand(fight_)) round->mySendZizod = handOf(me);
    return round;
}

Ref<PveRoundResult> Referee::enemyOpens() {
    // Called for its checks alone: the battle must be open and the enemy's to begin. The round
    // index stays, so the player's answer still belongs to the same round.
    mover(ANTI);
    const auto round = make<PveRoundResult>();
    round->priorityRound = true;
    enemyTurn(*round);
    return round;
}

void Referee::enemyTurn(PveRoundResult& round) {
    Side& enemy = fight_.sides[ANTI];
    // The list is evaluated from left to right, so ordered casts are made before the chosen ones,
    // and all of both before the first is told.
    for (const auto& casts : {Many(castOrders(ANTI)), castAll(enemy, strengthOf(enemy))})
        for (const auto& cast : casts) round.antiActiveSkillResults.push_back(seenFromOpposite(cast));

    const Played played = play(fight_, enemy, practice::chooseMove(fight_, enemy, strengthOf(enemy)));
    round.antiPutZizod = played.put;
    round.antiResult = played.result;
    if (!played.put) round.antiPassPower = enemy.member->power;
    // An enemy that lays nothing may still finish the player here. As no blow tells of it, a
    // result without an attack is made to carry the win, and later the reward.
    if (!played.put && fight_.killsNow(enemy)) {
        giveUp(MY);
        round.antiResult = noAttack(fight_, enemy);
        round.antiResult->win = true;
    }
    if (isOver()) return;

    // Matters after `enemyOpens`, when it was the enemy's turn; `round` leaves it at `MY` all
    // along.
    toMove_ = MY;
    round.mySkillStatusResult = beginTurn(fight_, fight_.sides[MY]);
    if (isOver()) return;
    barNext(enemy);
    round.antiReset = endTurn(fight_, enemy);
    round.antiSendZizod = handOf(enemy);
}

std::vector<Ref<PveRoundResult>> Referee::playOut() {
    std::vector<Ref<PveRoundResult>> rounds;
    do {
        Side& me = mover(MY);
        auto casts = castAll(me, Strength::autoPlay);
        auto& told =
            rounds.emplace_back(round(practice::chooseMove(fight_, me, Strength::autoPlay)))->myActiveSkillResults;
        // Put in front, because they were made before `round`, which may have added ordered casts
        // of its own.
        told.insert(told.begin(), casts.begin(), casts.end());
    } while (!isOver());
    return rounds;
}

Ref<PvpRoundResult> Referee::turn(Seat seat, const Move& move) {
    Side& side = mover(seat);
    checkMove(fight_, side, move);
    const auto turn = make<PvpRoundResult>();
    turn->actionPlayerId = side.member->id;
    const Played played = play(fight_, side, move);
    turn->putZizod = played.put;
    turn->result = played.result;
    if (isOver()) return turn;

    // Whoever did not begin the battle closes each round.
    const bool roundEnds = seat != first_;
    turn->canChangeJoker = side.member->canChangeJoker = !std::exchange(side.madeJoker, false);
    turn->actionerSkillStatusResult = side.status();
    turn->actionerSkillStatusResult->banAction = false;
    // Decided before the other side's turn begins, so nothing that happens at its start can change
    // the lives compared.
    if (roundEnds && roundIndex() == fight_.terms.roundLimit) return decideAtLimit(*turn, side), turn;

    toMove_ = opposite(seat);
    turn->anotherSkillStatusResult = beginTurn(fight_, fight_.other(side));
    if (isOver()) return turn;
    turn->reset = endTurn(fight_, side);
    if (roundEnds) turn->nextRoundIndex = ++fight_.record.roundIndex;
    turn->sendZizod = handOf(side);
    return turn;
}

void Referee::decideAtLimit(PvpRoundResult& turn, Side& mover) {
    Side& other = fight_.other(mover);
    if (!turn.result) turn.result = noAttack(fight_, mover);
    // Equal lives go to the mover, which is the seat that closes the round.
    turn.result->win = mover.life() >= other.life();
    turn.result->fail = !turn.result->win;
    fight_.winner = turn.result->win ? &mover : &other;
}

std::optional<BattleSkillAI::Choice> Referee::chooseCast() {
    return practice::chooseCast(fight_, mover(toMove_), strengthOf(side(toMove_)));
}

Move Referee::chooseMove() { return practice::chooseMove(fight_, mover(toMove_), strengthOf(side(toMove_))); }

void Referee::giveUp(Seat seat) {
    // A battle already decided keeps its winner.
    if (!isOver()) fight_.winner = &side(opposite(seat));
}

void Referee::order(Seat seat, const std::string& resultName) {
    // The seat need not be the one to move.
    require(!isOver(), Errors::BATTLE_NOT_EXIST);
    practice::order(fight_, fight_.sides[seat], resultName);
}

std::vector<Ref<ActiveSkillResult2>> Referee::castOrders(Seat seat) {
    Side& side = fight_.sides[seat];
    std::vector<Ref<ActiveSkillResult2>> casts;
    // Emptied before the casting, so each order is cast once.
    for (const auto& skill : std::exchange(side.orderedCasts, {})) casts.push_back(castOnOrder(fight_, side, skill));
    return casts;
}

void Referee::describe(AbstractBattleDto& record) {
    record.roundIndex = roundIndex();
    record.tablePokers = copies(fight_.table());
    record.banPoint = std::vector<int32_t>(fight_.record.banPoint);
    record.myMember = described(fight_.sides[MY]);
    record.antiMember = described(fight_.sides[ANTI]);
}

void attachReward(PveRoundResult& round, const Ref<RewardResult>& reward) {
    for (const auto& result : {round.myResult, round.antiResult}) attach(result, reward);
    for (const auto& status : {round.antiSkillStatusResult, round.mySkillStatusResult}) attach(status, reward);
}

void attachReward(PvpRoundResult& turn, const Ref<RewardResult>& reward) {
    attach(turn.result, reward);
    attach(turn.anotherSkillStatusResult, reward);
}

} // namespace zizod::practice
