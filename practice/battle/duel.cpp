/*
 * Runs a battle in real time between two seats. The turns go in a circle: awaitPlayback waits for
 * both clients, startClock gives the mover his time, play lets the referee judge the move, and
 * awaitPlayback follows again while the battle runs. turnLeft_ keeps the time across a lost link,
 * which stops the clock until both are back. For a "person" the duel chooses moves and words
 * itself. A deciding move or a forfeit leads to end(), which settles the accounts.
 */
#include "practice/battle/duel.h"

#include "practice/battle/outcomes.h"
#include "practice/battle/refusals.h"
#include "practice/battle/round_battle.h"
#include "practice/realm.h"

namespace zizod::practice {
namespace {

constexpr Ms TURN_TIME = 30s, TIME_TO_COME_BACK = 60s;
/// No playback takes so long: a client that stays silent doesn't hold up the other for ever.
constexpr Ms LONGEST_PLAYBACK = 60s;
constexpr int TIME_OUTS_IN_A_ROW = 2;

constexpr Ms LEAST_THOUGHT = 1500ms, MOST_THOUGHT = 4s, TIME_TO_TYPE = 2s;
constexpr double TALKS_PERCENT = 12, ANSWERS_PERCENT = 33;

// end() doesn't clear this, so the last answer and a missed end can still be reached afterwards.
struct LastDuel {
    Ref<Duel> duel;
};

Ref<PvpRoundResultNotify> noticeOf(const Ref<PvpRoundResult>& turn) {
    const auto notice = make<PvpRoundResultNotify>();
    notice->result = turn;
    return notice;
}

Ref<BattleMembeInOutNotify> presenceOf(const Visit& player, bool out) {
    const auto notice = make<BattleMembeInOutNotify>();
    notice->playerId = player.id();
    notice->out = out;
    notice->countdownMs = out ? TIME_TO_COME_BACK.count() : 0;
    return notice;
}

} // namespace

Ref<Duel>& Duel::of(Visit& player) { return player.live<LastDuel>().duel; }

Ref<Duel> Duel::begin(Realm& realm, const Ref<Challenge>& challenge, Seat first) {
    for (const auto& side : {challenge->mine, challenge->waves.at(0)})
        if (realm.player(side->member->id).isPerson()) weaken(realm, *side);
    const auto duel = make<Duel>(realm, challenge, first);
    for (const Player& player : duel->players_) {
        Visit& visit = *player.visit;
        if (visit.isPerson()) continue;
        RoundBattle::of(visit).leave();
        // The new duel is in place before the old one is forfeited, so whoever hears of that end
        // finds the new one here.
        if (const auto other = std::exchange(of(visit), duel)) other->leave(visit);
    }
    duel->awaitPlayback();
    // After awaitPlayback, so that linkLost can stop the patience just begun; the absent player
    // gets his 60 seconds from the start.
    for (const Player& player : duel->players_)
        if (!player.visit->isPerson() && !player.visit->online()) duel->linkLost(*player.visit);
    return duel;
}

Duel::Duel(Realm& realm, const Ref<Challenge>& challenge, Seat first)
    : realm_(realm), challenge_(challenge),
      referee_(challenge->mine, challenge->waves.at(0), termsOf(*challenge), realm.chance.nextSeed(), first),
      players_{{{&realm.player(challenge->mine->member->id)}, {&realm.player(challenge->waves[0]->member->id)}}} {
    challenge->head->id = players_[MY].visit->newKey("b");
}

Ref<Pvp2BattleDto> Duel::state() {
    require(isRunning(), Errors::BATTLE_NOT_EXIST);
    const auto record = as<Pvp2BattleDto>(copyOf(challenge_->head));
    referee_.describe(*record);
    record->actionId = players_[referee_.toMove()].visit->id();
    record->restActionTime = timeLeft().count();
    return record;
}

Task Duel::after(Ms delay, std::function<void()> step) {
    return realm_.clock.after(scope_, delay, [this, step = std::move(step)] {
        // Whoever hears of the end may begin the next duel, and so let go of this one.
        const Ref<Duel> kept(this);
        step();
    });
}

void Duel::pushToBoth(const Ref<Record>& message) {
    for (const Player& player : players_) player.visit->push(message);
}

void Duel::awaitPlayback() {
    stopClock();
    // Must follow stopClock, which writes the old turn's rest into turnLeft_.
    turnLeft_ = TURN_TIME;
    // A person has no playback to wait for, so he is ready at once.
    for (Player& player : players_) player.ready = player.visit->isPerson();
    patience_ = after(LONGEST_PLAYBACK, [this] { startClock(); });
}

void Duel::ready(Visit& player) {
    if (!isRunning()) return;
    players_[seatOf(player)].ready = true;
    if (clock_.active()) return player.push(countdown());
    if (std::ranges::all_of(players_, &Player::ready)) startClock();
}

void Duel::startClock() {
    patience_.cancel();
    // Nobody's turn runs while a player is away; cameBack sets a new start.
    if (players_[MY].comingBack.active() || players_[ANTI].comingBack.active()) return;
    Player& mover = players_[referee_.toMove()];
    // A frozen mover waits without a clock; playFor leads back to awaitPlayback, so the circle
    // goes on.
    if (referee_.side(referee_.toMove()).isFrozen()) return playFor({Move::wait}, false);

    // The full time means a new turn, in which the same move is a new one. After a break, with 18
    // seconds left, say, the last answer is kept for a client that asks again.
    if (turnLeft_ == TURN_TIME) mover.lastAnswer.forget();
    clockStarted_ = realm_.clock.exactly();
    clock_ = after(turnLeft_, [this] { timeOver(); });
    pushToBoth(countdown());
    if (!mover.visit->isPerson()) return;
    letPersonThink();
    letPersonTalk(referee_.toMove(), TALKS_PERCENT);
}

void Duel::stopClock() {
    // Read before the cancel, because timeLeft counts the elapsed time only while clock_ is
    // active: started with 30 seconds and stopped after 12, it leaves 18, and the next start goes
    // on from there.
    turnLeft_ = timeLeft();
    for (const Task& task : {clock_, patience_, thinking_}) task.cancel();
}

Ms Duel::timeLeft() const { return clock_.active() ? turnLeft_ - (realm_.clock.exactly() - clockStarted_) : turnLeft_; }

Ref<CountdownNotify> Duel::countdown() const {
    const auto notice = make<CountdownNotify>();
    notice->actionId = players_[referee_.toMove()].visit->id();
    notice->time = timeLeft().count();
    return notice;
}

void Duel::timeOver() {
    // The first time over in a row passes for him, the second forfeits. The pass is marked late,
    // and so doesn't set the count back in play.
    if (++players_[referee_.toMove()].timeOuts < TIME_OUTS_IN_A_ROW) return playFor({Move::pass}, true);
    forfeit(referee_.toMove(), BattleMemberExitNotify::ExitType_Timeout);
}

// The checks stand inside the step, so a repeated last move still gets its answer when the turn
// has passed on or the battle is over.
Ref<PvpRoundResult> Duel::move(Visit& player, const Move& move) {
    return players_[seatOf(player)].lastAnswer.to(stepOf(move), [&] {
        require(isRunning(), Errors::BATTLE_NOT_EXIST);
        require(seatOf(player) == referee_.toMove(), Errors::NOT_YOUR_TURN_ACTION);
        return play(move);
    });
}

Ref<PvpRoundResult> Duel::play(const Move& move, bool late) {
    const Seat mover = referee_.toMove(), other = opposite(mover);
    const auto turn = referee_.turn(mover, move);
    turn->timeoutAction = late;
    if (!late) players_[mover].timeOuts = 0;
    if (isRunning()) {
        awaitPlayback();
        players_[other].visit->push(noticeOf(turn));
        return turn;
    }
    const auto rewards = end();
    // Copied before a reward is attached, because the mover's answer and the other's notice each
    // carry their own.
    const auto told = copyOf(turn);
    attachReward(*told, rewards[other]);
    players_[other].visit->push(noticeOf(told));
    attachReward(*turn, rewards[mover]);
    return turn;
}

void Duel::playFor(const Move& move, bool late) {
    Visit& mover = *players_[referee_.toMove()].visit;
    mover.push(noticeOf(play(move, late)));
}

// Doesn't end the turn, and the clock runs on. The caster has the result as his answer, so the
// notice goes to the other seat alone.
Ref<ActiveSkillResult2> Duel::cast(Visit& player, const std::string& heroId, const Value& targets) {
    const Seat seat = seatOf(player);
    return players_[seat].lastAnswer.to(stepOf(heroId, targets), [&] {
        const auto result = referee_.cast(seat, heroId, targetsOf(targets));
        tell(opposite(seat), seat, result);
        return result;
    });
}

void Duel::tell(Seat to, Seat caster, const Ref<ActiveSkillResult2>& cast) {
    const auto notice = make<ActiveSkillResult2Notify>();
    notice->actionId = players_[caster].visit->id();
    notice->result = to == caster ? cast : seenFromOpposite(cast);
    players_[to].visit->push(notice);
}

void Duel::order(Visit& player, Seat seat, const std::string& resultName) {
    // The seat is meant as the ordering player sees it: for the one who sits at ANTI, MY becomes
    // ANTI.
    if (seatOf(player) == ANTI) seat = opposite(seat);
    referee_.order(seat, resultName);
    for (const auto& cast : referee_.castOrders(seat))
        for (const Seat to : {MY, ANTI}) tell(to, seat, cast);
}

void Duel::letPersonThink() {
    thinking_ = after(Ms(realm_.chance.between(LEAST_THOUGHT.count(), MOST_THOUGHT.count())), [this] {
        const Seat seat = referee_.toMove();
        const auto choice = referee_.chooseCast();
        // A cast is followed by another thought, a move ends the chain. thinking_ is replaced each
        // time, so stopClock can cancel the present one.
        if (!choice) return playFor(referee_.chooseMove(), false);
        tell(opposite(seat), seat, referee_.cast(seat, choice->heroId, choice->params));
        letPersonThink();
    });
}

void Duel::letPersonTalk(Seat seat, double percent) {
    if (!players_[seat].visit->isPerson() || !realm_.chance.percent(percent)) return;
    const std::string line = realm_.chance.pick(realm_.world["chat"]["battle"].items()).text();
    after(TIME_TO_TYPE, [this, seat, line] { say(*players_[seat].visit, line); });
}

Ref<BattleChatNotify> Duel::say(Visit& player, const std::string& text) {
    const auto line = make<BattleChatNotify>();
    line->sayer = player.player().nickname;
    line->msg = text;
    const Seat listener = opposite(seatOf(player));
    players_[listener].visit->push(line);
    letPersonTalk(listener, ANSWERS_PERCENT);
    return line;
}

void Duel::linkLost(Visit& visit) {
    if (!isRunning()) return;
    const Seat seat = seatOf(visit);
    stopClock();
    players_[seat].ready = false;
    players_[opposite(seat)].visit->push(presenceOf(visit, true));
    players_[seat].comingBack = after(TIME_TO_COME_BACK, [this, seat] {
        // The first whose 60 seconds run out loses, also when both are away: gone at 0 and at 20,
        // the first forfeits at 60 with ExitType_AllOut.
        const bool bothAway = players_[opposite(seat)].comingBack.active();
        forfeit(seat, bothAway ? BattleMemberExitNotify::ExitType_AllOut : BattleMemberExitNotify::ExitType_Timeout);
    });
}

void Duel::cameBack(Visit& visit) {
    Player &player = players_[seatOf(visit)], &other = players_[opposite(seatOf(visit))];
    // Before the check, as this notice exists only once the duel is over; the exchange lets it go
    // out once.
    if (const auto notice = std::exchange(player.missedEnd, nullptr)) visit.push(notice);
    if (!isRunning()) return;
    player.comingBack.cancel();
    other.visit->push(presenceOf(visit, false));
    if (other.comingBack.active()) visit.push(presenceOf(*other.visit, true));
    // Stops the old patience before a new one is set. The turn then goes on with the time left,
    // when both are ready or the patience is over.
    stopClock();
    patience_ = after(LONGEST_PLAYBACK, [this] { startClock(); });
}

void Duel::leave(Visit& player) {
    if (isRunning()) forfeit(seatOf(player), BattleMemberExitNotify::ExitType_Manual);
}

void Duel::forfeit(Seat seat, int32_t exitType) {
    // The referee has to know the loser first, as end() and exitNotice ask it who has won.
    referee_.giveUp(seat);
    const auto rewards = end();
    for (const Seat to : {MY, ANTI})
        if (to != seat || exitType != BattleMemberExitNotify::ExitType_Manual)
            players_[to].visit->push(exitNotice(rewards[to], exitType));
}

std::array<Ref<RewardResult>, 2> Duel::end() {
    // First, so that no timer of this duel is left when settling tells the features, which may
    // begin another.
    scope_.end();
    std::array<Ref<RewardResult>, 2> rewards;
    for (const Seat seat : {MY, ANTI}) {
        Player& player = players_[seat];
        if (player.visit->isPerson()) continue;
        const Side& own = referee_.side(seat);
        rewards[seat] = settle(*player.visit, {*challenge_, own, referee_.side(opposite(seat)), referee_.hasWon(seat),
                                               referee_.roundIndex(), own.tally});
        // A push would miss him, so cameBack hands him the notice later.
        if (!player.visit->online())
            player.missedEnd = exitNotice(rewards[seat], BattleMemberExitNotify::ExitType_Timeout);
    }
    return rewards;
}

Ref<BattleMemberExitNotify> Duel::exitNotice(const Ref<RewardResult>& reward, int32_t exitType) const {
    const auto notice = make<BattleMemberExitNotify>();
    notice->exitPlayerId = players_[referee_.hasWon(MY) ? ANTI : MY].visit->id();
    notice->rewardResult = reward;
    notice->exitType = exitType;
    return notice;
}

} // namespace zizod::practice
