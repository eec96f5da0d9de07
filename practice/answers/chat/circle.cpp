/*
 * Keeps who is friends with whom and how long each has been away. A Circle is filled from the
 * world's friend data when it begins, and the other functions read it to list friends, judge who
 * is online and build friend rows. For a person, a lastSeen of 0 means online; accounts go by
 * their connection.
 */
#include "practice/answers/chat/circle.h"

#include "practice/realm.h"

namespace zizod::practice {

SAVED_RECORDS(Circle, Gifts)

namespace {

const Value& worldsFriends() { return World::get().ready("/sns/snsDto"); }

/// How long a person stays away, in milliseconds. Of those whom the world doesn't list as friends, every third is
/// online.
double usualAbsence(const Visit& person) {
    for (const Value& row : worldsFriends()["friends"].items())
        if (row["id"].text() == person.id()) return toNumber(row["lastLoginTime"].text());
    // The remainder picks 0, 5 or 10 hours: an id of 7 leaves 1, which is 18000000 milliseconds. 0
    // stands for online.
    return toWhole(person.id()) % 3 * double(Ms(5h).count());
}

} // namespace

void Circle::begin(Visit& player) {
    const double now = player.realm.clock.exactly().count();
    if (player.isPerson()) {
        // With no absence lastSeen is left alone, since seemsOnline reads its 0 as being online.
        if (const double absence = usualAbsence(player)) lastSeen = now - absence;
        return;
    }
    lastSeen = now;
    for (const Value& row : worldsFriends()["friends"].items()) {
        friends.push_back(row["id"].text());
        // Friendship is written on both sides, because areFriends looks at one side alone.
        player.realm.player(friends.back()).state<Circle>().friends.push_back(player.id());
    }
    for (const Value& id : worldsFriends()["acceptFriends"].items()) givers.push_back(id.text());
    for (const Value& row : player.world.ready("/sns/inviteList").items())
        applicants.push_back(row["inviterId"].text());
}

std::vector<Visit*> friendsOf(Visit& player) {
    std::vector<Visit*> found;
    for (const auto& id : player.state<Circle>().friends)
        if (Visit* one = player.realm.find(id)) found.push_back(one);
    return found;
}

bool areFriends(Visit& one, const Visit& other) { return holds(one.state<Circle>().friends, other.id()); }

bool seemsOnline(Visit& player) { return player.isPerson() ? player.state<Circle>().lastSeen == 0 : player.online(); }

void wasHere(Visit& player) {
    // A person who seems online must keep his 0; a time written over it would turn him offline.
    const bool stays = player.isPerson() && seemsOnline(player);
    if (!stays) player.state<Circle>().lastSeen = player.realm.clock.exactly().count();
}

Ref<FriendPlayerDto> asFriend(Visit& player) {
    const auto row = make<FriendPlayerDto>();
    row->id = player.id();
    row->nickname = player.player().nickname;
    row->grade = player.player().grade;
    row->roleId = player.player().roleId;
    row->capability = player.player().capability;
    double absence = player.realm.clock.exactly().count() - player.state<Circle>().lastSeen;
    // A person's absence stops growing at his usual one, so someone 5 hours away still shows 5
    // hours days later, and less if he was here since.
    if (player.isPerson()) absence = std::min(absence, usualAbsence(player));
    // 0 tells the client that the friend is online, so an absent one gets at least 1.
    row->lastLoginTime = std::to_string(seemsOnline(player) ? 0 : std::max<int64_t>(absence, 1));
    return row;
}

Visit& friendWithId(Visit& player, const std::string& id) {
    Visit* found = player.realm.find(id);
    // An unknown id and a player who is no friend get the same refusal.
    if (!found || !areFriends(player, *found)) throw Refusal(Errors::FRIENDID_NOT_EXIST, "好友不存在");
    return *found;
}

} // namespace zizod::practice
