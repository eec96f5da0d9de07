/*
 * Hands the openers of the item popup and the sale window to the icon window manager.
 */
#include "features/install.h"

#include "features/items/open_items.h"
#include "ui/icons/zizod_icon_win_manager.h"

namespace zizod {

void installItems(Installer&) {
    ZizodIconWinManager::instance().itemInfo = openItemInfo;
    ZizodIconWinManager::instance().sale = openSale;
}

} // namespace zizod
