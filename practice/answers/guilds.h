#pragma once

#include "practice/realm.h"

/// Who is in which guild. A player's `sociatyId` says it, for people and accounts alike; only the guild changes it.
namespace zizod::practice {

inline bool inGuild(const Visit& player) { return !player.player().sociatyId.empty(); }

inline void requireGuild(const Visit& player) {
    if (!inGuild(player)) throw Refusal(Errors::SOCIATY_IS_NULL, "尚未加入英灵殿");
}

/// The people first, then the accounts, here or away. Nobody is in the guild "".
inline std::vector<Visit*> guildMembers(const Realm& realm, const std::string& guildId) {
    auto members = realm.everybody();
    std::erase_if(members, [&](const Visit* one) { return !inGuild(*one) || one->player().sociatyId != guildId; });
    return members;
}

} // namespace zizod::practice
