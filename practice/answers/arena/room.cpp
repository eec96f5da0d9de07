/*
 * Manages the rooms in which players wait for an opponent, held in one map in the realm's live
 * state. A room opens with its host, looks for a guest through its rules, and on `join` starts the
 * hand game; once that is decided the room is removed and its rules may begin the battle. An
 * account's room is found by the number in `Seated`, which people don't get, so they can sit in
 * several. `joinQueue` builds on this: it tries another waiting room first and sets a timer for a
 * person only if there is none.
 */
#include "practice/answers/arena/room.h"

#include "connector/actions/pvp_battle_action.h"
#include "practice/answers.h"
#include "practice/answers/arena/invitations.h"
#include "practice/battle/challenges.h"
#include "practice/battle/refusals.h"
#include "rules/seats.h"

namespace zizod::practice {
namespace {

struct Rooms {
    std::map<int, Ref<Room>> byId;
};

/// Links to rooms stay in the chat, so no number is given twice, not even by the gateway's next run.
struct RoomNumbers : Record {
    // Raised before use, so the first room opened gets 10001.
    int32_t last = Room::WRITTEN_IDS;
    RECORD(RoomNumbers, Record, "practice.RoomNumbers", last)
};
SAVED_RECORDS(RoomNumbers)

struct Seated {
    int roomId = 0;
};

/// Moves the host of another waiting room of the same type over, if there is one.
bool meetAccount(Room& room, BattleKind kind) {
    for (const auto& other : Room::waiting(room.host().realm, room.rules.type)) {
        if (other == &room) continue;
        Visit& guest = room.host();
        // Joining takes the guest out of `room`, which ends it, so the caller should do no more
        // with `room` after a true.
        other->join(guest, duelChallenge(kind, other->host(), guest));
        return true;
    }
    return false;
}

void giveUpSearch(Visit& visit, Words&) {
    const auto room = Room::of(visit);
    if (!room || room->isFull()) throw std::runtime_error("he isn't waiting for an opponent");
    Room::leave(visit);
    visit.push(make<RandomBattleTimeoutNotify>());
}

const Feature roomAnswers("rooms", [](Answers& answers) {
    answers.on(PvpBattleAction::exitRoom, leaveRoom);
    answers.when(Visit::leaves, Room::leave);
    answers.command("nobody                  the player's search for an opponent ends in vain", giveUpSearch);
});

} // namespace

Ref<Room> Room::open(Visit& host, RoomRules rules) {
    // Comes before leaving, so a refusal keeps him in the room that he has.
    requireNoDuel(host);
    leave(host);
    const auto room = make<Room>(host, std::move(rules), ++host.realm.state<RoomNumbers>().last);
    host.realm.live<Rooms>().byId[room->id] = room;
    if (!host.isPerson()) host.live<Seated>().roomId = room->id;
    room->seekGuest();
    return room;
}

// Without a seat the number is 0, which no opened room has, so the result is empty.
Ref<Room> Room::of(Visit& player) { return withId(player.realm, player.live<Seated>().roomId); }

Ref<Room> Room::withId(Realm& realm, int id) {
    const auto& rooms = realm.live<Rooms>().byId;
    return rooms.contains(id) ? rooms.at(id) : nullptr;
}

std::vector<Ref<Room>> Room::waiting(Realm& realm, int type) {
    std::vector<Ref<Room>> found;
    // The map is ordered by number and new numbers only rise, hence the oldest first.
    for (const auto& [id, room] : realm.live<Rooms>().byId)
        if (room->rules.type == type && !room->isFull()) found.push_back(room);
    return found;
}

void Room::leave(Visit& player) {
    // This reference keeps the room alive after `end` has taken it out of the map.
    const auto room = of(player);
    if (!room) return;
    callOffHandGame(player);
    const bool wasHost = room->host_ == &player;
    Visit* const other = wasHost ? room->guest_ : room->host_;
    room->unseat(player);
    if (!other) return room->end();

    // Whoever remains is the host from now on, even if he was before. It is done ahead of `close`,
    // so that only he is told and unseated there.
    room->host_ = other;
    room->guest_ = nullptr;
    // A person doesn't go on waiting alone.
    if (other->isPerson() || (wasHost && room->rules.endsWithHost))
        return room->close(BattleRoomNotify::NotifyType_Destroy);
    room->tell(BattleRoomNotify::NotifyType_Exit);
    room->seekGuest();
}

Ref<BattleRoomDto> Room::record() const {
    const auto room = make<BattleRoomDto>();
    room->roomId = id;
    room->type = rules.type;
    room->startType = BattleRoomDto::StartType_Mora;
    room->roomPlayer1 = seatOf(host_->player());
    if (guest_) room->roomPlayer2 = seatOf(guest_->player());
    return room;
}

void Room::join(Visit& guest, const Ref<Challenge>& challenge) {
    if (isFull() || &guest == host_) throw Refusal(Errors::BATTLE_ROOM_FULL, "房间已满");
    requireNoDuel(guest);
    // Only after both refusals, so that a guest who is turned away keeps his old room.
    leave(guest);
    vacancy_.end();
    withdrawInvitations(*host_, id);
    guest_ = &guest;
    if (!guest.isPerson()) guest.live<Seated>().roomId = id;
    tell(BattleRoomNotify::NotifyType_Join);
    // The callback holds a reference, since `end` takes the room out of the map. `unseat` isn't
    // called on this path, so `leftUnfought` doesn't run; the number that stays in `Seated` simply
    // finds no room any more.
    beginHandGame(guest.realm, challenge, [room = Ref(this)] {
        room->end();
        if (room->rules.battleBegins) room->rules.battleBegins(*room);
    });
}

void Room::close(int notifyType) {
    const Ref<Room> kept(this);
    tell(notifyType);
    for (Visit* player : players()) {
        if (isFull()) callOffHandGame(*player);
        unseat(*player);
    }
    end();
}

std::vector<Visit*> Room::players() const { return guest_ ? std::vector{host_, guest_} : std::vector{host_}; }

void Room::seekGuest() {
    vacancy_.renew();
    // Not at once: whoever opens the room answers with its record first.
    host_->realm.later([seek = Callback<>(vacancy_, [this] {
                            // The rule may end the room, which without this reference could
                            // destroy the function while it runs.
                            const Ref<Room> kept(this);
                            if (rules.seatIsFree) rules.seatIsFree(*this);
                        })] { seek.once(); });
}

void Room::tell(int notifyType) const {
    const auto notice = make<BattleRoomNotify>();
    notice->type = notifyType;
    notice->room = record();
    for (Visit* player : players()) player->push(notice);
}

// Undoes the player's ties to the room but leaves `host_` and `guest_` alone; those are the
// caller's to set.
void Room::unseat(Visit& player) const {
    withdrawInvitations(player, id);
    if (player.isPerson()) return;
    player.live<Seated>().roomId = 0;
    if (rules.leftUnfought) rules.leftUnfought(player);
}

void Room::end() {
    vacancy_.end();
    // May drop the last reference to the room, so a caller that goes on using it must hold one.
    host_->realm.live<Rooms>().byId.erase(id);
}

void joinQueue(Visit& player, int roomType, BattleKind kind, int level, void (*meetPerson)(Room&, Visit&)) {
    const auto search = [=](Room& room) {
        if (meetAccount(room, kind)) return;
        Realm& realm = room.host().realm;
        realm.clock.after(room.vacancy(), realm.waitForAccounts(room.host(), level), [=, &realm, &room] {
            // `meetPerson` may end the room, as the tournament's does by taking the host out of
            // it.
            const Ref<Room> kept(&room);
            meetPerson(room, *realm.peopleNear(room.host().player().capability, level).at(0));
        });
    };
    Room::open(player, {.type = roomType, .seatIsFree = search});
}

void leaveRoom(Visit& player) {
    // Refuses only if he fights and has no room. With neither, `leave` does nothing.
    require(Room::of(player) || !isFighting(player), Errors::HAS_IN_BATTLE);
    Room::leave(player);
}

} // namespace zizod::practice
