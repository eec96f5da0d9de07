/*
 * Hooks the guild data up to pushed notices and to login.
 */
#include "features/install.h"

#include "features/guild/data/sociaty_data.h"

namespace zizod {

void installGuild(Installer& game) {
    game.onPush<SociatyNotify>(SociatyData::changed);
    game.atLogin(SociatyData::catchUp);
}

} // namespace zizod
