#pragma once

#include "messages/team_battle.h"
#include "practice/realm.h"

/// The day's rooms of team battles: who sits where, and what the people in them do as time passes.
namespace zizod::practice {

struct TeamSeat : Record {
    std::string playerId; // none while it is free
    bool locked = false;  // he has fought, and can't leave any more
    int32_t wins = 0;
    double since = 0; // the clock's seconds: when it was taken or left, or a person on it last won
    RECORD(TeamSeat, Record, "practice.TeamSeat", playerId, locked, wins, since)
};

/// A room lasts while an account sits in it, and until the day ends. All in it hear of each change.
struct TeamRoom : Record {
    static constexpr int SEATS = 3;

    std::string id;
    int32_t monsterId = 0;
    Many<Ref<TeamSeat>> seats;
    bool rewarded = false;
    RECORD(TeamRoom, Record, "practice.TeamRoom", id, monsterId, seats, rewarded)

    static const std::vector<Ref<TeamRoom>>& all(Realm& realm);
    /// Empty while he sits in none.
    static Ref<TeamRoom> of(Visit& player);
    /// A new room that he has to enter at once; `withPeople` as the world has it, else empty.
    static Ref<TeamRoom> open(Visit& founder, int monsterId, bool withPeople);

    /// -1 for who isn't in it.
    int seatOf(const std::string& playerId) const;
    /// A free one, else that of a person who hasn't fought yet, else -1. Until an account has fought, whoever is
    /// `invited` also gets that of a person who has.
    int seatForAccount(Realm& realm, bool invited = false) const;
    Ref<HaveTeamDto> asSeen(Realm& realm) const;

    void sit(Visit& player, int seat);
    void leave(Realm& realm, int seat);
    void swap(Realm& realm, int seat, int other);
    void lock(Realm& realm, int seat);
    /// When all three have won once, it sends them the room's reward.
    void win(Realm& realm, int seat);
};

} // namespace zizod::practice
