#pragma once

#include "messages/pet.h"
#include "messages/player.h"
#include "platform/files.h"

#include <map>

namespace zizod::practice {

/// All that the gateway keeps of one player. It is a record so that it can be saved: to keep something more, add a
/// field.
struct Account : Record {
    Ref<ZizodPlayerDto> player;
    Many<Ref<PetDto>> pets;
    Many<std::string> teams; // by team index: five uniqueIds joined by ",", "0" for an empty slot
    int32_t capacity = 0;
    Many<Ref<PackUnitDto>> packs;
    Ref<GodSoulInfoDto> soul;
    Value stages;            // the stars of each stage that is passed, by its id
    Many<std::string> taken; // what can be had only once, such as "chest 3/1" or "code AILIN"
    std::string unlocksShown;
    Value replies;           // the player's own versions of the world's ready replies, by path
    int32_t keysMade = 0;    // numbers new stacks, heroes and orders
    double lastRecovery = 0; // when stamina last grew or was last full, in seconds since 1970
    RECORD(Account, Record, "practice.Account", player, pets, teams, capacity, packs, soul, stages, taken, unlocksShown,
           replies, keysMade, lastRecovery)
};

/// The accounts by the names that they sign in with. Given a folder, it keeps a file for each there.
class Accounts {
public:
    /// Whoever signs in under this name plays the account of level 45.
    static constexpr auto VETERAN = "veteran";

    explicit Accounts(Path folder);

    /// Empty while the name has no role.
    Ref<Account> find(const std::string& name);
    /// The world's fresh account, in the look that the player chose.
    Ref<Account> create(const std::string& name, const std::string& nickname, int roleId);
    bool hasNickname(const std::string& nickname) const;
    void save(const Ref<Account>& account) const;

private:
    Ref<Account> open(const std::string& name, const Value& plain);

    Path folder_;
    std::map<std::string, Ref<Account>> byName_;
    int lastId_ = 10000;
};

} // namespace zizod::practice
