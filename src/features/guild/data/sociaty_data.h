#pragma once

#include "game/data/fetched.h"
#include "messages/guild.h"

namespace zizod {

/// The player's guild and its bosses, or the guilds that a player without one can join.
class SociatyData {
public:
    static constexpr auto CHANGE_SOCIATY = "CHANGE_SOCIATY";
    static constexpr auto OPEN_BOSS = "OPEN_BOSS";
    static constexpr auto UPDATE_SOCIATY_TEAMINSTANCE = "UPDATE_SOCIATY_TEAMINSTANCE";

    static bool hasSociaty();
    static Ref<SociatyDto> mySociaty();
    static const Fetched<SociatyDto>& sociatyList();
    static const Fetched<SociatyBossDto>& sociatyBossList();

    /// Fetches the list of guilds unless it is held.
    static void requestSociaty(bool isClear = false, Callback<> done = {});
    /// Fetches the player's own guild, which makes an accepted applicant a member.
    static void requestSociatyById(Callback<> done = {});
    /// Fetches the bosses and posts `UPDATE_SOCIATY_TEAMINSTANCE`.
    static void requestBoss(Callback<> done = {});

    /// Somebody else has changed the guild: shows the server's text and fetches what has changed.
    static void changed(Ref<SociatyNotify> push);
};

} // namespace zizod
