/*
 * Keeps the session's payment products and store wares, and applies what is pushed about them and
 * about the player's VIP state. Both lists live in one `Store` record of the session. The push
 * handlers change the data first and post afterwards, so that listeners read the new state.
 */
#include "features/shop/store_data.h"

#include "connector/actions/store_action.h"
#include "platform/app.h"
#include "shell/on.h"
#include "shell/player_info.h"
#include "shell/rows.h"

namespace zizod {

namespace {

struct Store {
    std::vector<Ref<PaymentItemDto>> products;
    Fetched<StoreItemDto> wares;
};

void postWhenActive(const char* notification) {
    App::get().whenActive(Session::scope(), [notification] { post(notification); });
}

// The key by which `updatePayItem` finds the product to replace. Stored products without an item
// share the type -1, so that no null is followed.
std::pair<int, std::string> sku(const PaymentItemDto& product) {
    return product.item ? std::pair(product.item->skuType, product.item->skuValue) : std::pair(-1, std::string());
}

} // namespace

std::vector<Ref<PaymentItemDto>>& StoreData::paymentItem() { return Session::get<Store>().products; }

const Fetched<StoreItemDto>& StoreData::storeItems() { return Session::get<Store>().wares; }

void StoreData::refreshStore(std::function<void()> done) {
    const auto keep = [](const Ref<ListDto>& reply) { Session::get<Store>().wares = itemsOf<StoreItemDto>(reply); };
    fetchInto(StoreAction::listStoreItem(), "", keep, std::move(done));
}

void StoreData::vipChanged(Ref<VipDto> vip) {
    const auto player = PlayerInfo::playerDto();
    if (!player) return;
    player->vipDto = std::move(vip);
    // The notification below does not wait for this reply: its listeners can count on the new VIP
    // data, but not on new wares.
    refreshStore();
    postWhenActive(VIP_UPDATE);
}

void StoreData::buyPointChanged(Ref<BuyPointNotify> push) {
    const auto player = PlayerInfo::playerDto();
    // Points that come before there is a VIP record are dropped, as there is nowhere to keep them.
    if (!player || !player->vipDto) return;
    player->vipDto->buyPoint = push->buyPoint;
    postWhenActive(UPDATE_BUY_POINT);
}

void StoreData::updatePayItem(Ref<PaymentItemDto> product) {
    if (!product->item) return;
    // A product with a known type and value takes the old one's place, so a repeated push makes no
    // duplicate.
    if (!replaceBy(sku, paymentItem(), product)) paymentItem().push_back(product);
    post(STORE_UPDATE);
}

} // namespace zizod
