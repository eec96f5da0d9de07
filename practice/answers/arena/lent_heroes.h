#pragma once

#include "messages/pet.h"
#include "practice/battle/battles.h"

/// Contests and bets are fought with heroes that the game lends to all.
namespace zizod::practice {

using Heroes = std::vector<Ref<PetDto>>;

/// Reads a line-up such as "11001,11003,,,", and refuses one that is empty, too long, or has strangers or twins.
Heroes lentHeroes(const std::string& staticIds);
/// Five of them, as one of the people would pick them.
Heroes drawLentHeroes(Realm& realm);

struct Fighter {
    Visit& player;
    const Heroes& heroes;
};
Ref<Challenge> lentChallenge(BattleKind kind, Fighter first, Fighter second);

} // namespace zizod::practice
