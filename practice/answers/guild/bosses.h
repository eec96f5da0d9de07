#pragma once

#include "practice/answers/guild/guild.h"

namespace zizod::practice {

/// One of the guild's bosses as it is now. Refuses an unknown one.
GuildBoss& bossOf(Realm& realm, Guild& guild, int bossId);
/// The members who have struck it in one of its comings, the best first.
std::vector<Visit*> rankedMembers(Realm& realm, const Guild& guild, const Raid& coming);

/// What the boss leaves when it is killed is added to the spoils that wait.
void dropSpoils(GuildBoss& boss);
bool hasSpoils(const GuildBoss& boss);
/// Where one of the world's people leads the guild, he allots all that waits.
void letPeopleAllot(Realm& realm, Guild& guild, GuildBoss& boss);

} // namespace zizod::practice
