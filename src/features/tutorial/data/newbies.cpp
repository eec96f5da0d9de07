/*
 * Reads finished tutorial groups from the player's record, and keeps the group being taught and
 * the team switch in the session.
 */
#include "features/tutorial/data/newbies.h"

#include "base/text.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {
namespace {

struct Guidance {
    int group = 0;
    bool forceAddTeam = false;
};

} // namespace

bool Newbies::hasFinishGroup(int group) {
    // Whole numbers are compared, so "10;40" holds 40 but not 4. Without a player record no group
    // counts as finished.
    const auto player = PlayerInfo::playerDto();
    return player && std::ranges::count(wholeNumbers(player->newbieStep, ';'), group) > 0;
}

void Newbies::finish(int group) {
    // A group that is already in the record isn't entered twice.
    if (!hasFinishGroup(group)) PlayerInfo::finishLessons(group);
}

int Newbies::group() { return Session::get<Guidance>().group; }

void Newbies::group(int active) { Session::get<Guidance>().group = active; }

bool Newbies::sForceAddTeam() { return Session::get<Guidance>().forceAddTeam; }

void Newbies::sForceAddTeam(bool on) { Session::get<Guidance>().forceAddTeam = on; }

} // namespace zizod
