/*
 * Puts a recording kit in the place of the channel's own, and takes it away again when the session
 * ends.
 */
#include "features/shop/selling_kit.h"

#include "features/shop/data/store_data.h"

namespace zizod {

Ref<SellingKit> SellingKit::install(std::string platform) {
    const auto kit = make<SellingKit>();
    kit->platform = std::move(platform);
    CoopSdkProxy::instance(kit);
    Session::scope().atEnd([] { CoopSdkProxy::instance(nullptr); });
    // Assigning the items to themselves looks idle, but it hands the products fetched at login to
    // the new kit.
    StoreData::paymentItem(StoreData::paymentItem());
    return kit;
}

} // namespace zizod
