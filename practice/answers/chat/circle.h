#pragma once

#include "messages/friends.h"
#include "practice/answers/friendships.h"

namespace zizod::practice {

/// One player's side of his friendships. All are named by their ids.
struct Circle : Record {
    Many<std::string> friends;
    Many<std::string> applicants; // who wait for his answer
    Many<std::string> givers;     // whose stamina waits to be taken
    double lastSeen = 0;          // in milliseconds since 1970; 0 for a person who is online
    RECORD(Circle, Record, "practice.Circle", friends, applicants, givers, lastSeen)

    /// An account begins with the world's friends, applications and gifts.
    void begin(Visit& player);
};

/// The day's gifts of stamina.
struct Gifts : Record {
    Many<std::string> givenTo;
    int32_t taken = 0;
    RECORD(Gifts, Record, "practice.Gifts", givenTo, taken)
};

inline bool holds(const std::vector<std::string>& ids, const std::string& id) {
    return std::ranges::find(ids, id) != ids.end();
}

/// He has just come, gone, given or spoken: that is when his friends see that he was last here.
void wasHere(Visit& player);

/// A player as a row of a friend list, without his team.
Ref<FriendPlayerDto> asFriend(Visit& player);

/// Refuses the request unless that is one of his friends.
Visit& friendWithId(Visit& player, const std::string& id);

} // namespace zizod::practice
