/*
 * Opens the guild, alone or with its bosses on top, if the guild gate admits the player. The way
 * to the bosses leads through the city, and they open only after the guild window is shown.
 */
#include "features/guild/open_guild.h"

#include "features/guild/boss/sociaty_team_instance_win.h"
#include "features/guild/hall/sociaty_win.h"
#include "ui/scenes.h"

namespace zizod {

void openGuild() {
    if (guildGate.admits()) SociatyWin::openSociaty();
}

void openGuildBosses() {
    // A member may have been sent away while he fought.
    const auto showBosses = [] {
        if (SociatyData::hasSociaty()) SociatyTeamInstanceWin::openTeamInstance();
    };
    const auto open = [showBosses] {
        if (guildGate.admits()) SociatyWin::openSociaty(showBosses);
    };
    if (Scenes::sceneName() == Scenes::CITY) return open();
    Scenes::showCityThen(open);
}

} // namespace zizod
