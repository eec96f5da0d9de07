/*
 * Answers the client's contest actions: an account pays for a ticket and takes a seat, comes back
 * to his room between matches, changes heroes, gives up or goes out, and the champion is paid. The
 * matches themselves run in ContestRoom; these handlers check what is allowed, move the deposit
 * and the prize, and return the room's record. A ticket is held as a deposit from joining until it
 * is spent or given back. The prize is saved with the account by awardPrize and is paid once,
 * either when he next acts here or by mail.
 */
#include "connector/actions/contest_action.h"
#include "practice/answers.h"
#include "practice/answers/arena/contest_room.h"
#include "practice/answers/arena/deposit.h"
#include "practice/answers/requirements.h"
#include "practice/battle/duel.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

/// How long the contest still counts as open for a player whose room is played out after the period's end.
constexpr int OVERTIME_SECONDS = 60;
constexpr Ms TIME_TO_FETCH_PRIZE = 2min;

// Saved, so a prize that was won but not yet paid outlasts a restart; an amount of 0 means that
// nothing is owed.
struct ContestPrize : Record {
    int32_t currency = 0, amount = 0;
    RECORD(ContestPrize, Record, "practice.ContestPrize", currency, amount)
};
SAVED_RECORDS(ContestPrize)

/// The client holds its currencies back until the prize has flown into the bar, so it is paid as he enters the room.
void handOverPrize(Visit& visit) {
    ContestPrize& prize = visit.state<ContestPrize>();
    // The amount is set to 0 as it is read, so whichever of handOverPrize and mailPrize runs first
    // pays, and the other finds nothing.
    if (const int amount = std::exchange(prize.amount, 0)) visit.give(prize.currency, amount);
}

void mailPrize(Visit& visit) {
    ContestPrize& prize = visit.state<ContestPrize>();
    if (const int amount = std::exchange(prize.amount, 0))
        visit.mail("contest", {}, {visit.world.unit(prize.currency, amount)});
}

Ref<ContestDto> info(Visit& visit) {
    const Period period = visit.realm.period();
    const auto room = ContestRoom::of(visit);
    const auto reply = make<ContestDto>();
    reply->state = period.open || room ? ContestDto::ContestState_OPENING : ContestDto::ContestState_CLOSE;
    // Inside a room the count never drops below 60: with 12 seconds left he is told 60, while a
    // player without a room is told 12.
    reply->countDown = room ? std::max(period.secondsLeft, OVERTIME_SECONDS) : period.secondsLeft;
    reply->enter = bool(room);
    reply->ticketType = room ? room->ticket.ticketType : ContestRoomDto::TicketType_NON;
    reply->petDtos = listOf(room ? room->heroesOf(visit) : Heroes());
    return reply;
}

Ref<ContestRoom> roomOf(Visit& visit) {
    if (const auto room = ContestRoom::of(visit)) return room;
    throw Refusal(Errors::CONTEST_NOT_JOIN, "您还没有报名争霸赛");
}

Ref<ContestRoomDto> joinContest(Visit& visit, int ticketType, const std::string& heroIds) {
    requireLevel(visit, visit.config().*GateLevel::contest, "{0}级开放");
    const Heroes heroes = lentHeroes(heroIds);
    // He has paid already, and missed the answer.
    if (const auto room = ContestRoom::of(visit); room && room->isInTheRunning(visit)) return room->recordFor(visit);

    if (!visit.realm.period().open) throw Refusal(Errors::CONTEST_MATCH_HAS_FINISH, "活动已结束！");
    const Stake ticket = findOrRefuse(contestTickets(visit.config()), ticketType, &Stake::ticketType,
                                      {Errors::PARAM_IS_NULL_OR_ERROR, "没有这种门票"});
    requireNoDuel(visit);
    // Paying comes after the checks above, so a player whom they refuse keeps his money. An
    // earlier prize is paid out before he enters, because awardPrize would overwrite it.
    Deposit::forContest(visit).take(visit, {ticket.currency, ticket.amount});
    handOverPrize(visit);
    return ContestRoom::enter(visit, ticket, heroes)->recordFor(visit);
}

Ref<ContestRoomDto> enterRoom(Visit& visit) {
    const auto room = roomOf(visit);
    handOverPrize(visit);
    // Arriving can start the next countdown, so it comes before recordFor, which then reports the
    // new state.
    room->arrive(visit);
    // His match has begun while he was on his way here.
    if (room->isPlaying(visit)) {
        const auto start = make<BattleStartNotify>();
        start->battleDto = Duel::of(visit)->state();
        start->firstPlayerId = start->battleDto->actionId;
        visit.push(start);
    }
    return room->recordFor(visit);
}

Ref<ContestRoomDto> changeHeroes(Visit& visit, const std::string& heroIds) {
    const auto room = roomOf(visit);
    if (room->isPlaying(visit)) throw Refusal(Errors::CONTEST_IS_BEGIN_NOT_CHANGE, "比赛已经开始，不能更换阵容");
    // The room reads the heroes when a match begins, so the change counts from his next match on.
    room->equip(visit, lentHeroes(heroIds));
    return room->recordFor(visit);
}

Ref<ContestDto> resign(Visit& visit) {
    if (const auto room = ContestRoom::of(visit)) {
        if (room->isPlaying(visit)) throw Refusal(Errors::CONTEST_CAN_NOT_RESIGN, "比赛进行中，不能放弃");
        // Giving up forfeits the ticket, unless exitRoom has just returned it and left 0 to spend.
        Deposit::forContest(visit).spend();
        handOverPrize(visit);
        room->leave(visit);
    }
    return info(visit);
}

Ref<ContestDto> exitRoom(Visit& visit) {
    const auto room = ContestRoom::of(visit);
    if (room && !room->isFilling() && room->isInTheRunning(visit))
        throw Refusal(Errors::CONTEST_IS_BEGIN_NOT_CHANGE, "比赛中不允许进出房间");
    // Must run before resign, which would spend the deposit. A player who has lost gets nothing
    // back here, since the room spent his stake when the match was decided.
    Deposit::forContest(visit).giveBack(visit);
    return resign(visit);
}

void markContestant(Visit& visit, ZizodPlayerDto& reply) {
    // The object that visit.player() returns is passed over, so the mark is not written into the
    // player's own data.
    if (!visit.online() || reply.id != visit.id() || &reply == &visit.player()) return;
    if (const auto room = ContestRoom::of(visit); room && room->isInTheRunning(visit))
        reply.specialState = ZizodPlayerDto::SpecialState_CONTESTING;
}

void announcePeriod(Realm& realm) {
    for (Visit* player : realm.online()) player->push(info(*player));
}

// The match is settled while the reward is being filled in, because the reward needs the stage
// that matchEnded returns.
const BattleEnd contestEnded(BattleKind::contest, [](Visit& visit, const Outcome& outcome) {
    as<Pvp2ContestRewardResult>(outcome.reward)->matchType = roomOf(visit)->matchEnded(visit, outcome.won);
});

const Feature contestAnswers("contest", [](Answers& answers) {
    answers.on(ContestAction::contestInfo, info);
    answers.on(ContestAction::joinContest, joinContest);
    answers.on(ContestAction::enterRoom, enterRoom);
    answers.on(ContestAction::changeHero, changeHeroes);
    answers.on(ContestAction::resign, resign);
    answers.on(ContestAction::exitRoom, exitRoom);
    answers.amend<ZizodPlayerDto>(markContestant);
    answers.when(Realm::periodBegins, announcePeriod);
    answers.when(Realm::periodEnds, announcePeriod);
    // A prize left from an earlier run has lost its timer, so it is mailed at the start.
    answers.when(Realm::starts, [](Realm& realm) {
        for (Visit* account : realm.accounts()) mailPrize(*account);
    });
});

} // namespace

void awardPrize(Visit& champion, Cost prize) {
    champion.happened(Event::contestWin);
    champion.state<ContestPrize>().currency = prize.staticId;
    champion.state<ContestPrize>().amount = prize.count;
    // If he has been back in his room or has joined again by then, the amount is 0 and no mail
    // goes out.
    champion.after(TIME_TO_FETCH_PRIZE, [&champion] { mailPrize(champion); });
}

} // namespace zizod::practice
