#pragma once

#include "messages/battle_room.h"
#include "practice/battle/battles.h"

namespace zizod::practice {

class Room;

/// What differs between the kinds of room.
struct RoomRules {
    int32_t type = 0;          ///< A `BattleRoomDto::RoomType_…`.
    int32_t stake = 0;         ///< Only to be found and named by; the room takes nothing.
    bool endsWithHost = false; ///< Otherwise the guest becomes the host.
    /// Looks for a guest: once the room is open, and again when one has left. Its timers take `Room::vacancy`.
    std::function<void(Room&)> seatIsFree = {};
    /// An account is out of the room without a battle, for whatever reason.
    std::function<void(Visit&)> leftUnfought = {};
    /// The hand game is decided, and the room is no more.
    std::function<void(Room&)> battleBegins = {};
};

/// Where a player waits for an opponent: a place in a queue, a friend's room, a bet. With its second player the hand
/// game begins. An account sits in one room at most and leaves it with his link; a person may sit in many.
class Room : public Counted {
public:
    /// Up to this number they belong to the rooms that the world's data tell of.
    static constexpr int WRITTEN_IDS = 10'000;

    /// Refuses while he is in a duel. He leaves the room that he was in.
    static Ref<Room> open(Visit& host, RoomRules rules);
    /// These two are empty where there is none.
    static Ref<Room> of(Visit& player);
    static Ref<Room> withId(Realm& realm, int id);
    /// Those of a type that have a free seat, the oldest first.
    static std::vector<Ref<Room>> waiting(Realm& realm, int type);
    /// Takes him out of his room, if he has one, and tells the other.
    static void leave(Visit& player);

    Room(Visit& host, RoomRules rules, int id) : rules(std::move(rules)), id(id), host_(&host) {}

    Visit& host() const { return *host_; }
    bool isFull() const { return guest_; }
    /// Ends when the free seat is taken, or the room closed.
    Scope& vacancy() { return vacancy_; }
    Ref<BattleRoomDto> record() const;

    /// Seats the guest, who leaves the room that he was in, and begins the hand game for this battle of the two.
    void join(Visit& guest, const Ref<Challenge>& challenge);
    /// Sends everybody away with a `BattleRoomNotify` of that type.
    void close(int notifyType);

    const RoomRules rules;
    const int id;

private:
    std::vector<Visit*> players() const;
    void seekGuest();
    void tell(int notifyType) const;
    void unseat(Visit& player) const;
    void end();

    Visit *host_, *guest_ = nullptr;
    Scope vacancy_;
};

/// Lets him wait for a duel of this kind: another account of the queue comes first, else after the wait the person who
/// is nearest in power, whom `meetPerson` brings in.
void joinQueue(Visit& player, int roomType, BattleKind kind, int level, void (*meetPerson)(Room&, Visit& person));
/// Refuses when it is too late, since his battle has begun.
void leaveRoom(Visit& player);

} // namespace zizod::practice
