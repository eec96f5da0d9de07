/*
 * Keeps the day's rooms and moves them on by a tick each second. The tick calls people to free
 * seats, lets seated people win from time to time and sends idle accounts away; it stops when no
 * seat will change by itself, and `sit` starts it again. Accounts are the players who aren't
 * people: they get the news and the rewards, and a room is removed when its last one leaves.
 * Changes go through the methods of TeamRoom, which alter the seats and push the news.
 */
#include "practice/answers/team_rooms.h"

#include "practice/answers.h"
#include "rules/gate_level.h"

namespace zizod::practice {

struct TeamRooms : Record {
    Many<Ref<TeamRoom>> rooms;
    RECORD(TeamRooms, Record, "practice.TeamRooms", rooms)
};

SAVED_RECORDS(TeamRooms, TeamRoom, TeamSeat)

namespace {

constexpr int SECONDS_FOR_A_PERSONS_WIN = 20, SECONDS_AN_IDLER_STAYS = 600;

// Not among the saved records, so `reopen` has to start the task again when the realm starts.
struct Ticking {
    Task task;
};

// The world's template for a monster's room, with its name, members and reward. It refuses instead
// of returning null, so callers use the result unchecked.
Ref<HaveTeamDto> worldsRoom(int monsterId) {
    const auto room = as<HaveTeamDto>(World::get().readyReply("/teambattle/joinTeamRoom", monsterId));
    if (!room) throw Refusal(Errors::TEAM_ROOM_NOT_HAS_PET, "今天没有这个魔物");
    return room;
}

// Empty when the realm knows no player by the seat's id, as for a free seat.
Ref<MemberUnitDto> memberOn(Realm& realm, const TeamRoom& room, int index) {
    const TeamSeat& seat = *room.seats[index];
    const Visit* holder = realm.find(seat.playerId);
    if (!holder) return {};
    const auto unit = make<MemberUnitDto>();
    unit->index = index;
    unit->locked = seat.locked;
    unit->winCount = seat.wins;
    unit->member = make<BattleMemberDto>();
    unit->member->id = holder->id();
    unit->member->name = holder->player().nickname;
    unit->member->grade = holder->player().grade;
    unit->member->icon = holder->player().roleId;
    return unit;
}

std::vector<Visit*> accountsIn(Realm& realm, const TeamRoom& room) {
    std::vector<Visit*> accounts;
    for (const auto& seat : room.seats)
        if (Visit* holder = realm.find(seat->playerId); holder && !holder->isPerson()) accounts.push_back(holder);
    return accounts;
}

void tell(Realm& realm, const TeamRoom& room, const Ref<Record>& news) {
    for (Visit* account : accountsIn(realm, room)) account->push(news);
}

/// The client passes over the push of a lock, so it learns of locks and wins with all the seats.
void tellSeats(Realm& realm, const TeamRoom& room) {
    const auto news = make<ChangeMemberIndexNotify>();
    news->members = room.asSeen(realm)->members;
    tell(realm, room, news);
}

// Needs at least one account in the room, since `at(0)` throws otherwise; `tick` makes sure of
// that before each seat.
void callPerson(Realm& realm, TeamRoom& room, int index) {
    const Visit& host = *accountsIn(realm, room).at(0);
    const int level = host.config().*GateLevel::teamBattle;
    // Dividing by 1s turns the wait into plain seconds: a seat free for 30 stays free if the wait
    // is 45.
    if (realm.clock.now() - room.seats[index]->since < realm.waitForAccounts(host, level) / 1s) return;
    // Seats the first one who isn't in this room yet, and stops there.
    for (Visit* person : realm.peopleNear(host.player().capability, level))
        if (room.seatOf(person->id()) < 0) return room.sit(*person, index);
}

/// Until then there is room for whoever is invited.
bool anAccountHasFought(Realm& realm, const TeamRoom& room) {
    return std::ranges::any_of(accountsIn(realm, room),
                               [&](const Visit* account) { return room.seats[room.seatOf(account->id())]->locked; });
}

/// While another account could join, the people wait for the accounts to begin.
bool mayPeopleFight(Realm& realm, const TeamRoom& room) {
    const Visit& host = *accountsIn(realm, room).at(0);
    return anAccountHasFought(realm, room) || !realm.hasCompany(host, host.config().*GateLevel::teamBattle);
}

/// Lets a seat's time pass. False when nothing will happen to it by itself any more.
bool tend(Realm& realm, TeamRoom& room, int index) {
    // `leave` and `sit` put a new TeamSeat at this index, so `seat` mustn't be read after either
    // of them.
    TeamSeat& seat = *room.seats[index];
    const Visit* holder = realm.find(seat.playerId);
    const double waited = realm.clock.now() - seat.since;
    if (!holder) {
        callPerson(realm, room, index);
    } else if (holder->isPerson()) {
        if (seat.wins >= holder->config().TEAM_BATTLE_QUOTA) return false;
        // `win` sets `since` anew, so a person's wins are at least 20 seconds apart.
        if (waited >= SECONDS_FOR_A_PERSONS_WIN && mayPeopleFight(realm, room)) room.win(realm, index);
    } else {
        // Once locked, an account is never sent away; his further wins come from his own battles.
        if (seat.locked) return false;
        if (waited >= SECONDS_AN_IDLER_STAYS) room.leave(realm, index);
    }
    return true;
}

void tick(Realm& realm) {
    bool goesOn = false;
    // Goes through a copy, because `leave` can erase a room from the list in the middle of the
    // loop; the copied Refs keep it alive. `|=` lets every seat be tended, where `||` would skip
    // those after the first true.
    for (const auto& room : std::vector(TeamRoom::all(realm)))
        for (int index = 0; index < TeamRoom::SEATS && !accountsIn(realm, *room).empty(); ++index)
            goesOn |= tend(realm, *room, index);
    if (!goesOn) realm.live<Ticking>().task.cancel();
}

void keepTicking(Realm& realm) {
    Task& task = realm.live<Ticking>().task;
    // The check for an active task keeps a second one from running beside it, which would call
    // `tick` twice a second.
    if (!task.active() && !TeamRoom::all(realm).empty()) task = realm.every(1s, [&realm] { tick(realm); });
}

Ref<TeamSeat> seatFor(Realm& realm, std::string playerId) {
    const auto seat = make<TeamSeat>();
    seat->playerId = std::move(playerId);
    seat->since = realm.clock.now();
    return seat;
}

/// A seat that a saved room has lost is free.
void reopen(Realm& realm) {
    for (const auto& room : TeamRoom::all(realm))
        while (std::ssize(room->seats) < TeamRoom::SEATS) room->seats.push_back(seatFor(realm, ""));
    keepTicking(realm);
}

const Feature teamRoomAnswers("team rooms", [](Answers& answers) { answers.when(Realm::starts, reopen); });

} // namespace

const std::vector<Ref<TeamRoom>>& TeamRoom::all(Realm& realm) { return realm.today<TeamRooms>().rooms; }

Ref<TeamRoom> TeamRoom::of(Visit& player) {
    for (const auto& room : all(player.realm))
        if (room->seatOf(player.id()) >= 0) return room;
    return {};
}

// The founder must sit down next: only `leave` removes a room, so one without an account would
// stay in the list until the day ends.
Ref<TeamRoom> TeamRoom::open(Visit& founder, int monsterId, bool withPeople) {
    const auto written = worldsRoom(monsterId);
    const auto room = make<TeamRoom>();
    room->id = founder.newKey("t");
    room->monsterId = monsterId;
    for (int index = 0; index < SEATS; ++index) {
        const auto member = withPeople ? written->members.at(index) : nullptr;
        // A null member leaves the seat free. A person brings his wins and lock along, so one with
        // 2 wins starts with 2.
        const auto seat = room->seats.emplace_back(seatFor(founder.realm, member ? member->member->id : ""));
        seat->wins = member ? member->winCount : 0;
        seat->locked = member && member->locked;
    }
    founder.realm.today<TeamRooms>().rooms.push_back(room);
    return room;
}

// Looking for an empty id finds the first free seat.
int TeamRoom::seatOf(const std::string& playerId) const {
    const auto seat = std::ranges::find(seats, playerId, &TeamSeat::playerId);
    return seat == seats.end() ? -1 : seat - seats.begin();
}

int TeamRoom::seatForAccount(Realm& realm, bool invited) const {
    if (const int free = seatOf(""); free >= 0) return free;
    int fought = -1;
    for (int index = 0; index < SEATS; ++index) {
        // Passes over accounts, who are never displaced. With an account, a fought person and an
        // idle person on the seats, this gives 2; without the idle one, 1 for the invited while no
        // account has fought, else -1.
        if (const Visit* holder = realm.find(seats[index]->playerId); !holder || !holder->isPerson()) continue;
        if (!seats[index]->locked) return index;
        fought = index;
    }
    return invited && !anAccountHasFought(realm, *this) ? fought : -1;
}

Ref<HaveTeamDto> TeamRoom::asSeen(Realm& realm) const {
    const auto room = worldsRoom(monsterId);
    // Only the id and the members are this room's own; the rest stays as the world's reply has it.
    room->roomId = id;
    for (int index = 0; index < SEATS; ++index) room->members.at(index) = memberOn(realm, *this, index);
    return room;
}

void TeamRoom::sit(Visit& player, int seat) {
    // Replaces the whole seat, so wins and lock of a person sent away don't pass to the newcomer.
    // As he sits before the news goes out, an account hears of its own arrival.
    seats[seat] = seatFor(player.realm, player.id());
    const auto news = make<JoinTeamRoomNotify>();
    news->member = memberOn(player.realm, *this, seat);
    tell(player.realm, *this, news);
    keepTicking(player.realm);
}

void TeamRoom::leave(Realm& realm, int seat) {
    const auto news = make<LeaveTeamRoomNotify>();
    news->index = seat;
    // Told before the seat is cleared, so that the one who leaves hears it too, for instance when
    // he was idle.
    tell(realm, *this, news);
    seats[seat] = seatFor(realm, "");
    // This can drop the list's Ref to the room; callers hold one of their own.
    if (accountsIn(realm, *this).empty()) std::erase(realm.today<TeamRooms>().rooms, Ref(this));
}

void TeamRoom::swap(Realm& realm, int seat, int other) {
    // Swaps the seats whole, so wins, lock and time go with the player.
    std::swap(seats[seat], seats[other]);
    tellSeats(realm, *this);
}

void TeamRoom::lock(Realm& realm, int seat) {
    // `exchange` returns the old value, so only the first lock is told.
    if (!std::exchange(seats[seat]->locked, true)) tellSeats(realm, *this);
}

void TeamRoom::win(Realm& realm, int seat) {
    // A person's win locks his seat too, and seatForAccount then counts him as having fought.
    seats[seat]->locked = true;
    seats[seat]->since = realm.clock.now();
    ++seats[seat]->wins;
    tellSeats(realm, *this);
    // A free seat has 0 wins, so wins of 1, 0 and 4 bring nothing yet, while 1, 2 and 4 do.
    if (rewarded || std::ranges::count(seats, 0, &TeamSeat::wins) > 0) return;
    // Later wins find this set and send no second mail.
    rewarded = true;
    for (Visit* account : accountsIn(realm, *this)) {
        const auto room = worldsRoom(monsterId);
        account->mail("team", {room->name}, room->teamReward);
    }
}

} // namespace zizod::practice
