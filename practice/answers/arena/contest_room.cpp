/*
 * Runs a knockout of eight from the first seat to the champion. Accounts are seated until the room
 * is full or the wait is over; then people fill the gaps, the seats are shuffled, and each stage
 * passes through announceStage, beginStage and endStage. The matches sit in one array, where a
 * winner is written into his place in a later match. One timer drives the steps, but finished
 * duels and returning winners can bring the next one forward. state_ decides which of these calls
 * has an effect, so it is set before the room's record goes out.
 */
#include "practice/answers/arena/contest_room.h"

#include "practice/answers/arena/deposit.h"
#include "practice/answers/arena/room.h"
#include "practice/answers/cards.h"
#include "practice/realm.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

using RoomDto = ContestRoomDto;

constexpr Ms COUNTDOWN = 10s, MATCH_OF_PEOPLE = 5s, TIME_FOR_RESULT = 40s;
/// A client that is called from elsewhere sets out for the room only when its count has run out.
constexpr Ms TIME_TO_ARRIVE = 2s;
/// Where each stage's matches begin, and where the last one's end.
constexpr int FIRST_MATCH[] = {0, 4, 6, 7};

struct Entered {
    Ref<ContestRoom> room;
};

// A room stays here after its draw, until the next player with this ticket finds it no longer
// filling and replaces it.
struct FillingRooms {
    std::map<int, Ref<ContestRoom>> byTicket;
};

// Counts the stages that begin at or before this match, less one: match 3 gives 0, match 4 gives 1
// and match 6 gives 2.
int stageOf(int index) { return std::ranges::upper_bound(FIRST_MATCH, index) - FIRST_MATCH - 1; }

} // namespace

Ref<ContestRoom>& ContestRoom::of(Visit& player) { return player.live<Entered>().room; }

Ref<ContestRoom> ContestRoom::enter(Visit& player, const Stake& ticket, Heroes heroes) {
    Realm& realm = player.realm;
    auto& room = realm.live<FillingRooms>().byTicket[ticket.ticketType];
    if (!room || !room->isFilling()) room = make<ContestRoom>(realm, ticket);
    // The first player starts the wait for others. A room that everyone left while it was filling
    // is used again, and starts the wait anew.
    if (room->seats_.empty())
        room->after(realm.waitForAccounts(player, player.config().*GateLevel::contest), &ContestRoom::draw);
    room->seat(player, std::move(heroes));
    room->tellAll();
    // Set only after tellAll, which therefore skips the newcomer; he gets the record as the answer
    // to his request.
    of(player) = room;
    if (room->seats_.size() == SEATS) room->draw();
    return room;
}

bool ContestRoom::isInTheRunning(const Visit& player) const {
    // An undecided match is not a lost one, so he stays in until another has won his match or the
    // room is over.
    const auto lost = [&](const Match& match) { return match.has(player) && match.winner && match.winner != &player; };
    return state_ != RoomDto::RoomState_Over && std::ranges::none_of(matches_, lost);
}

bool ContestRoom::isPlaying(const Visit& player) const {
    return std::ranges::any_of(matches_, [&](const Match& match) { return match.running && match.has(player); });
}

void ContestRoom::seat(Visit& player, Heroes heroes) {
    seats_.push_back(&player);
    // Must come before a record is made, since recordOf looks up the card of each seated player
    // with at(), which throws if there is none.
    equip(player, std::move(heroes));
    placeSeats();
}

void ContestRoom::equip(Visit& player, Heroes heroes) {
    const auto card = cardOf(player);
    card->battleMemberDto = lineupOf(player, heroes)->member;
    entrants_[&player] = {std::move(heroes), card};
}

void ContestRoom::placeSeats() {
    // Seat 5 becomes the second player of match 2. Free seats are set to null, because the later
    // players move up when one leaves.
    for (size_t i = 0; i < SEATS; ++i) matches_[i / 2].players[i % 2] = i < seats_.size() ? seats_[i] : nullptr;
}

void ContestRoom::arrive(Visit& player) {
    // Only striking off the last awaited winner starts the countdown. One who returns while others
    // still play is just taken off the list.
    if (awaited_.erase(&player) && awaited_.empty() && state_ == RoomDto::RoomState_Waiting) announceStage();
}

void ContestRoom::leave(Visit& player) {
    // Holds the room through this call, as his reference may be the last one.
    const Ref<ContestRoom> kept = std::exchange(of(player), nullptr);
    // After the draw his name stays in the table; begin finds him absent and gives the match to
    // the other.
    if (!isFilling()) return arrive(player);
    std::erase(seats_, &player);
    placeSeats();
    // Stops the pending draw, which reads the first seat and so needs at least one player.
    if (seats_.empty()) timer_.renew();
    tellAll();
}

void ContestRoom::draw() {
    const Visit& first = *seats_.front();
    for (Visit* person : realm_.peopleNear(first.player().capability, first.config().*GateLevel::contest))
        if (seats_.size() < SEATS) seat(*person, drawLentHeroes(realm_));
    // This reorders only seats_, so the pairs have to be placed again before the stage is
    // announced.
    std::ranges::shuffle(seats_, realm_.chance);
    placeSeats();
    announceStage();
}

void ContestRoom::announceStage() {
    awaited_.clear();
    state_ = RoomDto::RoomState_Waiting;
    stageBegins_ = realm_.clock.exactly() + COUNTDOWN;
    // Replaces a timer that may still be waiting for winners. The matches begin 12 seconds from
    // now, of which the client counts 10.
    after(COUNTDOWN + TIME_TO_ARRIVE, &ContestRoom::beginStage);
    tellAll();
}

void ContestRoom::beginStage() {
    state_ = RoomDto::RoomState_Playing;
    // After five seconds a stage played by people alone ends; one with an account's duel goes on
    // until matchEnded has settled it.
    after(MATCH_OF_PEOPLE, &ContestRoom::endStageIfPlayed);
    for (int index = FIRST_MATCH[stage_]; index < FIRST_MATCH[stage_ + 1]; ++index) begin(index);
    tellAll();
}

void ContestRoom::begin(int index) {
    // A copy, so the swap below changes the order in the duel but not the places in the table.
    auto [first, second] = matches_[index].players;
    // An absent player loses without a duel. If both are gone, the second goes on.
    if (!isPresent(*first)) return decide(index, second);
    if (!isPresent(*second)) return decide(index, first);
    matches_[index].running = true;
    // No duel is started for two people: their match just counts as running until endStage draws
    // the winner.
    if (first->isPerson() && second->isPerson()) return;
    if (realm_.chance.percent(50)) std::swap(first, second);
    for (Visit* player : {first, second}) Room::leave(*player);
    beginDuel(realm_, lentChallenge(BattleKind::contest, {*first, heroesOf(*first)}, {*second, heroesOf(*second)}));
}

int ContestRoom::matchEnded(Visit& player, bool won) {
    for (int index = FIRST_MATCH[stage_]; index < FIRST_MATCH[stage_ + 1]; ++index) {
        const Match& match = matches_[index];
        if (!match.running || !match.has(player)) continue;
        // The comparison yields the opponent's index: it is true, so 1, when this player sits at
        // 0. decide clears running, so a second report of the same match is skipped.
        decide(index, won ? &player : match.players[match.players[0] == &player]);
        if (won) awaited_.insert(&player);
        // After the battle's own last word, and after the other player has been heard too.
        realm_.later([room = Ref(this)] {
            // Ending the stage at once would raise stage_, and the other player's report would
            // then return the wrong match type.
            room->endStageIfPlayed();
            if (room->state_ == RoomDto::RoomState_Playing) room->tellAll();
        });
    }
    return stage_;
}

void ContestRoom::decide(int index, Visit* winner) {
    Match& match = matches_[index];
    match.running = false;
    match.winner = winner;
    const bool final = index == MATCHES - 1;
    // A loser's stake is spent at once, while a winner's can still be refunded until the final.
    // Whoever has left may hold a deposit for another room, so his is not touched.
    for (Visit* player : match.players)
        if (of(*player) == this && (final || player != winner)) Deposit::forContest(*player).spend();
    // The winner of match 3 becomes the second player of match 5, and the winner of match 5 the
    // second player of match 6.
    if (!final) return void(matches_[SEATS / 2 + index / 2].players[index % 2] = winner);
    if (of(*winner) == this) awardPrize(*winner, {ticket.currency, prize()});
}

void ContestRoom::endStageIfPlayed() {
    // A match with an account in it has to be fought out; one between two people holds nothing up.
    const auto holdsUp = [](const Match& match) {
        return match.running && !std::ranges::all_of(match.players, &Visit::isPerson);
    };
    if (state_ == RoomDto::RoomState_Playing && std::ranges::none_of(matches_, holdsUp)) endStage();
}

void ContestRoom::endStage() {
    // What is still running here is between two people, because endStageIfPlayed waits for the
    // rest.
    for (int index = 0; index < MATCHES; ++index)
        if (matches_[index].running) decide(index, realm_.chance.pick(matches_[index].players));
    if (stage_ == ContestMatchDto::MatchType_Champion) {
        state_ = RoomDto::RoomState_Over;
        return tellAll();
    }
    ++stage_;
    if (awaited_.empty()) return announceStage();
    // The next stage is announced when the last winner arrives, or after 40 seconds. stageBegins_
    // still lies in the past, so the countdown reads 0 until then.
    state_ = RoomDto::RoomState_Waiting;
    after(TIME_FOR_RESULT, &ContestRoom::announceStage);
    tellAll();
}

void ContestRoom::tellAll() const {
    // After the draw seats_ still names those who have left, and they may be in another room by
    // now.
    for (Visit* player : seats_)
        if (of(*player) == this) player->push(recordFor(*player));
}

/// A room lives by those who are in it, so its timer ends with the last account's leaving.
void ContestRoom::after(Ms delay, void (ContestRoom::*step)()) {
    timer_.renew();
    // The timer itself holds only a bare pointer; the reference taken here keeps the room alive
    // while the step runs.
    realm_.clock.after(timer_, delay, [this, step] { (*Ref(this).*step)(); });
}

Ref<ContestMatchDto> ContestRoom::recordOf(int index) const {
    const Match& match = matches_[index];
    const auto record = make<ContestMatchDto>();
    record->matchId = index + 1;
    record->matchType = stageOf(index);
    record->winPlayerId = match.winner ? match.winner->id() : "0";
    // Later lines overrule earlier ones, so a decided match reads as over. A full pair isn't
    // marked as waiting while the room fills, since the draw will mix the seats again.
    if (match.players[0] && match.players[1] && !isFilling()) record->matchState = ContestMatchDto::MatchState_Waiting;
    if (match.running) record->matchState = ContestMatchDto::MatchState_Playing;
    if (match.winner) record->matchState = ContestMatchDto::MatchState_Over;

    const auto describe = [&](const Visit* player, std::string& id, int32_t& roleId, Ref<TargetInfoDto>& card) {
        id = player ? player->id() : "0";
        if (!player) return;
        roleId = player->player().roleId;
        card = entrants_.at(player).card;
    };
    describe(match.players[0], record->player1Id, record->player1RoleId, record->playerInfo1);
    describe(match.players[1], record->player2Id, record->player2RoleId, record->playerInfo2);
    return record;
}

// The countdown is rounded to the nearest second: 9.6 seconds left show as 10, and 9.4 as 9.
Ref<RoomDto> ContestRoom::recordFor(const Visit& player) const {
    const auto room = make<RoomDto>();
    room->roomState = state_;
    room->ticketType = ticket.ticketType;
    room->prize = prize();
    // A countdown calls its player to the match.
    if (state_ == RoomDto::RoomState_Waiting && isInTheRunning(player))
        room->countDown = std::max<int>(0, (stageBegins_ - realm_.clock.exactly() + 500ms) / 1s);
    for (int index = 0; index < MATCHES - 1; ++index)
        (stageOf(index) == ContestMatchDto::MatchType_Eighth ? room->eighth : room->oneFourth)
            .push_back(recordOf(index));
    room->champion = recordOf(MATCHES - 1);
    return room;
}

} // namespace zizod::practice
