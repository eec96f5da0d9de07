/*
 * Connects the shop to the rest of the game: one hook takes the loaded payment items, another
 * opens the shop, four kinds of pushed message go to the shop's data, and one step runs at login.
 */
#include "features/install.h"

#include "features/shop/data/limit_store_data.h"
#include "features/shop/data/store_data.h"
#include "features/shop/open_shop.h"
#include "shell/records/rows.h"

namespace zizod {

void installShop(Installer& game) {
    game.hooks.paymentItemsLoaded = [](auto list) { StoreData::paymentItem(itemsOf<PaymentItemDto>(list)); };
    game.hooks.openShop = openShop;
    game.onPush<VipDto>(StoreData::vipChanged);
    game.onPush<BuyPointNotify>(StoreData::buyPointChanged);
    game.onPush<PaymentItemDto>(StoreData::updatePayItem);
    game.onPush<StartTempStoreNotify>(LimitStoreData::merchantArrived);
    game.atLogin(LimitStoreData::outdate);
}

} // namespace zizod
