/*
 * Hooks the card opener into the icon windows; the lambda picks the PetDto overload.
 */
#include "features/install.h"

#include "features/heroes/open_heroes.h"
#include "ui/icons/zizod_icon_win_manager.h"

namespace zizod {

void installHeroes(Installer&) {
    ZizodIconWinManager::instance().heroCard = [](Ref<PetDto> hero) { return openHeroCard(hero); };
}

} // namespace zizod
