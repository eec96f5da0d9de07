#include "features/guild/open_guild.h"

namespace zizod {

void openGuild() {
    if (guildGate.admits()) notOpenYet();
}

void openGuildBosses() {
    if (guildGate.admits()) wayBackNotOpenYet();
}

} // namespace zizod
