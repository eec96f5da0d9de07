#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// The three lists of the leaderboard.
enum class Ranking { power, rivalWins, matchWins };

struct Standing {
    Visit* player;
    int amount;
};

/// The people with their written numbers and the accounts with their own, the best first. Who has nothing to show is
/// left out; of equals the person stands first.
std::vector<Standing> standings(Realm& realm, Ranking ranking);
/// From 1; 0 below the places that are shown, where nobody knows how many of the people stand before him.
int placeIn(Visit& visit, Ranking ranking);

} // namespace zizod::practice
