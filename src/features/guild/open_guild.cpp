#include "features/guild/open_guild.h"

#include "features/guild/boss/sociaty_team_instance_win.h"
#include "features/guild/hall/sociaty_win.h"
#include "ui/scenes.h"

namespace zizod {

void openGuild() {
    if (guildGate.admits()) SociatyWin::openSociaty();
}

void openGuildBosses() {
    const auto open = [] {
        if (guildGate.admits()) SociatyWin::openSociaty(SociatyTeamInstanceWin::openTeamInstance);
    };
    if (Scenes::sceneName() == Scenes::CITY) return open();
    Scenes::showCityThen(open);
}

} // namespace zizod
