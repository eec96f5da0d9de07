/*
 * Keeps the shop's products and wares for the session and handles the pushes that change them. The
 * state sits in one `Store` record: the full product list, a map of this system's products by key,
 * and the fetched wares. Setting the product list fills the first two and feeds the channel kit,
 * while `refreshStore` fills the wares, which count as not fetched until then. The push handlers
 * write the new value first and announce it afterwards, so that listeners read the new state.
 */
#include "features/shop/data/store_data.h"

#include "connector/actions/store_action.h"
#include "connector/ask.h"
#include "features/shop/data/limit_store_data.h"
#include "game/coop_sdk.h"
#include "platform/app.h"
#include "shell/on.h"
#include "shell/params.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

struct Store {
    std::vector<Ref<PaymentItemDto>> products;
    std::map<std::string, Ref<PaymentItemDto>> byKey; // Those of this system.
    Fetched<StoreItemDto> wares;
};

void postWhenActive(const char* notification) {
    App::get().whenActive(Session::scope(), [notification] {
        const Unasked unasked; // Also when the push was a while ago.
        post(notification);
    });
}

int skuTypeHere() {
    if (Params::isPC()) return StaticPaymentItem::SkuType_Pc;
    return Params::isIOS() ? StaticPaymentItem::SkuType_Ios : StaticPaymentItem::SkuType_Android;
}

// A product with a disabled description still goes to the kit, but with a blank text, no
// recommendation and `needHide` set.
PayProductInfo describe(const PaymentItemDto& product) {
    const auto& item = *product.item;
    const bool hidden = product.status == PaymentItemDto::PaymentItemStatus_DisableDesc;
    return {.id = item.skuValue,
            .name = item.name,
            .desc = hidden ? "" : item.description,
            .price = item.needYuan,
            .icon = item.icon,
            .recommend = item.recommend && !hidden,
            .needHide = hidden,
            .channelKey = item.channelKey};
}

// A second product with the same `skuValue` replaces the first, so `getPayLen` counts the two as
// one.
void keepByKey(const Ref<PaymentItemDto>& product) {
    Session::get<Store>().byKey[Params::getOs() + "-" + product->item->skuValue] = product;
}

} // namespace

const std::vector<Ref<PaymentItemDto>>& StoreData::paymentItem() { return Session::get<Store>().products; }

void StoreData::paymentItem(std::vector<Ref<PaymentItemDto>> products) {
    std::vector<PayProductInfo> onSale;
    Session::get<Store>().byKey.clear();
    for (const auto& product : products) {
        // Products of other systems stay in the full list, but get no key and are not handed to
        // the kit.
        if (!product->item || product->item->skuType != skuTypeHere()) continue;
        onSale.push_back(describe(*product));
        keepByKey(product);
    }
    // Moved only here, because the loop above still reads the vector.
    Session::get<Store>().products = std::move(products);
    if (const auto kit = CoopSdkProxy::instance()) kit->paylist(std::move(onSale));
}

Ref<PaymentItemDto> StoreData::getPaymentItemByKey(const std::string& key) {
    const auto& products = Session::get<Store>().byKey;
    const auto found = products.find(key);
    return found == products.end() ? nullptr : found->second;
}

int StoreData::getPayLen() { return std::ssize(Session::get<Store>().byKey); }

const Fetched<StoreItemDto>& StoreData::storeItems() { return Session::get<Store>().wares; }

void StoreData::refreshStore(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) { Session::get<Store>().wares = itemsOf<StoreItemDto>(reply); };
    fetchInto(StoreAction::listStoreItem(), "", keep, std::move(done));
}

// When several wares fit the level, the last one wins.
Ref<StoreItemDto> StoreData::giftPack(int vipLevel) {
    Ref<StoreItemDto> last;
    if (!storeItems()) return last;
    for (const auto& ware : *storeItems())
        if (ware->needPoint > 0 && ware->vipLv == vipLevel) last = ware;
    return last;
}

// Changes the kept ware in place and posts nothing; a count that is at 0 stays there.
void StoreData::updateItem(int wareId) {
    const auto ware = storeItems() ? firstWith(*storeItems(), &StoreItemDto::id, wareId) : nullptr;
    if (!ware) return;
    if (ware->buyCount > 0) --ware->buyCount;
    if (ware->canBuyTimes > 0) --ware->canBuyTimes;
}

Ref<StaticVip> StoreData::vipRow(int vipLevel) {
    const auto& rows = GameInfo::instance().mVipDic;
    // The table's keys run one ahead of the levels: level 3 is looked up under 4.
    const auto found = rows.find(toWhole(vipLevel + 1.0));
    return found == rows.end() ? nullptr : found->second;
}

void StoreData::vipChanged(Ref<VipDto> vip) {
    // Before the player's record exists the push is dropped as a whole.
    if (!PlayerInfo::playerDto()) return;
    PlayerInfo::vip(std::move(vip));
    refreshStore();
    // A higher level opens more of them.
    LimitStoreData::outdate();
    postWhenActive(VIP_UPDATE);
}

void StoreData::buyPointChanged(Ref<BuyPointNotify> push) {
    PlayerInfo::buyPoint(push->buyPoint);
    postWhenActive(UPDATE_BUY_POINT);
}

// Replaces or adds one keyed entry and posts at once, without waiting for the game to be active. A
// product without an item has no `skuValue` to make a key from.
void StoreData::updatePayItem(Ref<PaymentItemDto> product) {
    if (!product->item) return;
    keepByKey(product);
    post(STORE_UPDATE);
}

} // namespace zizod
