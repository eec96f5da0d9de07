#pragma once

#include "game/data/fetched.h"
#include "messages/payment.h"
#include "messages/store.h"
#include "messages/tables.h"
#include "messages/vip.h"

namespace zizod {

/// What the top-up shop sells, and the pushes that follow a payment.
class StoreData {
public:
    static constexpr auto VIP_UPDATE = "VIP_UPDATE";
    static constexpr auto UPDATE_BUY_POINT = "UPDATE_BUY_POINT";
    static constexpr auto STORE_UPDATE = "STORE_UPDATE";

    /// The top-up products of all operating systems, as the login has fetched them.
    static const std::vector<Ref<PaymentItemDto>>& paymentItem();
    /// Keeps them, and hands those of this system to the channel kit.
    static void paymentItem(std::vector<Ref<PaymentItemDto>> products);
    /// A product of this system by the system's name, "-" and its `skuValue`; empty for none.
    static Ref<PaymentItemDto> getPaymentItemByKey(const std::string& key);
    /// How many products this system has.
    static int getPayLen();
    /// The wares that are sold for the game's own currencies.
    static const Fetched<StoreItemDto>& storeItems();
    static void refreshStore(Callback<> done = {});
    /// The ware that is the gift pack of a VIP level; empty for none.
    static Ref<StoreItemDto> giftPack(int vipLevel);
    /// The player has bought it once more.
    static void updateItem(int wareId);
    /// The row of the VIP table for a level, not for an id; empty for none.
    static Ref<StaticVip> vipRow(int vipLevel);

    // What the server pushes. The player pays in another application, so the first two announce their change only
    // when the game is in front again.
    static void vipChanged(Ref<VipDto> vip);
    static void buyPointChanged(Ref<BuyPointNotify> push);
    static void updatePayItem(Ref<PaymentItemDto> product);
};

} // namespace zizod
