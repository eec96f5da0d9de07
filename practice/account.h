#pragma once

#include "messages/mail.h"
#include "messages/player.h"
#include "practice/states.h"

namespace zizod {
struct PetDto;
}

namespace zizod::practice {

/// What all features know of a player. What is one feature's own is a state of its own: see `Visit::state`.
struct Account : SavedStates {
    /// Whoever signs in under this name plays the account of level 45.
    static constexpr auto VETERAN = "veteran";

    Ref<ZizodPlayerDto> player;
    Many<Ref<PetDto>> pets;
    Many<std::string> teams; // by team index: five uniqueIds joined by ",", "0" for an empty slot
    int32_t capacity = 0;
    Many<Ref<PackUnitDto>> packs; // one stack of each thing
    Ref<GodSoulInfoDto> soul;
    Value stages;             // the stars of each stage that is passed, by its id
    Many<Ref<MailDto>> mails; // the newest first
    Many<std::string> taken;  // what can be had only once, such as "chest 3/1" or "code AILIN"
    std::string unlocksShown;
    int32_t keysMade = 0;    // numbers new stacks, heroes, mails and orders
    double lastRecovery = 0; // when stamina last grew or was last full, in seconds since 1970
    int32_t firstDay = 0;    // the clock's
    int32_t lastDayHere = 0;
    RECORD(Account, SavedStates, "practice.Account", player, pets, teams, capacity, packs, soul, stages, mails, taken,
           unlocksShown, keysMade, lastRecovery, firstDay, lastDayHere)
};

/// The world's fresh account, in the look that the player chose.
Ref<Account> newAccount(const std::string& id, const std::string& nickname, int roleId);
Ref<Account> veteranAccount(const std::string& id);
/// Gives a saved account anew what its file has lost and he can't be without: his names, his VIP level, his
/// looks and his god soul.
void makeWhole(Account& account, const std::string& id);
/// One of the world's people, from his row. He owns nothing: his team is on his card.
Ref<Account> personAccount(const Value& row);

} // namespace zizod::practice
