/*
 * Opens the shop's windows for other features, after whatever check a window needs: one already on
 * top, guild membership, a gate or a missing hero. Callers that pass a callback can chain what
 * follows, since it runs once the window is gone.
 */
#include "features/shop/open_shop.h"

#include "features/guild/data/sociaty_data.h"
#include "features/shop/data/lottery_data_manager.h"
#include "features/shop/draws/lottery_win.h"
#include "features/shop/draws/new_pet_show_panel.h"
#include "features/shop/stores/limit_notify_panel.h"
#include "features/shop/stores/limit_store_win.h"
#include "features/shop/top_up/store_win.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {

void openShop() {
    const auto windows = WindowBase::opened();
    // The test for an empty list comes first, since `back()` needs at least one window.
    if (windows.empty() || !as<StoreWin>(windows.back())) openWindow<StoreWin>();
}

void openVip() { openWindow<StoreWin>(true); }

void openLimitedStores(int group) {
    if (group == OccultStoreDto::StoreGroup_Sociaty && !SociatyData::hasSociaty())
        return red("您尚未加入英灵殿，不能打开英灵殿商店！");
    if (limitedStoresGate.admits()) openWindow<LimitStoreWin>(group);
}

void announceMerchant(std::string words, std::string speaker, MerchantIcon icon, Callback<> done) {
    whenGone(*openWindow<LimitNotifyPanel>(words, speaker, icon), done);
}

void openDraws(DrawPool pool) {
    if (!drawsGate.admits()) return;
    // A route of the server's may name any number.
    if (int(pool) < 0 || int(pool) >= DRAW_POOLS) pool = DrawPool::runes;
    // The window waits for the counters: it is opened from the callback of the fetch, not here.
    LotteryDataManager::fetchCounters({Scenes::stay(), [pool] { openWindow<LotteryWin>(pool); }});
}

void revealHero(Ref<PetDto> hero, bool isNew, Callback<> closed) {
    // Without a hero nothing is shown, but `closed` still runs, so that a caller waiting for it
    // goes on.
    if (!hero) return closed();
    whenGone(*openWindow<NewPetShowPanel>(hero, isNew), closed);
}

} // namespace zizod
