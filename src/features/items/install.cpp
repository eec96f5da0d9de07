#include "features/install.h"

#include "features/items/open_items.h"
#include "game/gain.h"
#include "messages/item.h"
#include "ui/icons/zizod_icon_win_manager.h"

namespace zizod {

void installItems(Installer& game) {
    // The answer to a use that has timed out. Its counts may be older than those of a use since.
    game.onPush<ItemLogicResult>([](auto) { fetchHeroesAndBackpack(); });
    ZizodIconWinManager::instance().itemInfo = openItemInfo;
    ZizodIconWinManager::instance().sale = openSale;
}

} // namespace zizod
