/*
 * Draws the wares of the limited stores as cells of the grid, and their prices in the buying
 * window as well. `fillWareCell` sets the common parts and leaves the sign and the stock marks to
 * two helpers. What a cell shows depends on whether the store is open, whether it is the discount
 * store and whether the ware is sold. Prices and shortages go through one table of currencies.
 */
#include "features/shop/stores/ware_cell.h"

#include "controls/display_group.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/ui_text_field.h"
#include "features/shop/data/limit_store_data.h"
#include "shell/gettext.h"
#include "shell/records/game_info.h"
#include "ui/icon.h"

#include <algorithm>

namespace zizod {
namespace {

using Ware = OccultStoreItemDto;

constexpr int honourBadges = 12, goldPicture = 1;
// A ware's `virtualItem` is looked up here by id. A new currency needs a row: without one
// `currencyOf` gives null, `showWarePrice` falls back to the gold picture and `LimitBuyWin::buy`
// stops.
constexpr StoreCurrency currencies[] = {
    {Ware::VirtualItem_Point, 0, ""},
    {Ware::VirtualItem_Money, goldPicture, "金币不足，无法购买"},
    {honourBadges, 2, "荣耀徽章不足，无法购买"},
    {Ware::VirtualItem_ArenaPoint, 3, "竞技点不足，无法购买"},
    {Ware::VirtualItem_Prestige, 4, "勋章不足，无法购买"},
    {Ware::VirtualItem_Contribute, 5, "英灵殿贡献度不足，无法购买"},
};

void showSign(DisplayGroup& sign, const Ware& ware) {
    constexpr int recommended = 1, forVips = 3;
    // A `recommend` of 1 selects picture 1, a 3 selects picture 0, and other values select -1,
    // which is no picture.
    sign.select(ware.recommend == recommended ? 1 : ware.recommend == forVips ? 0 : -1);
    if (const auto vip = as<UI10506_L_limit_StoreItem_mc_sign_mc_vip>(sign.find("mc_vip")))
        vip->lbl_vip->text("VIP" + std::to_string(ware.vipLv));
}

// The discount store has a limited stock, so a ware there can run out without being `sold` to this
// player. With a count of 0 and `sold` false, `mc_sold` shows; with `sold` true, `mc_goted` shows
// instead. In the other stores `sold` alone decides, and `mc_sold` appears only while the store is
// open.
void showStock(UI10506_L_limit_StoreItem& cell, const OccultStoreDto& store, const Ware& ware) {
    const bool discount = store.storeGroup == OccultStoreDto::StoreGroup_Discount;
    // A negative count is shown as 0.
    cell.lbl_left->text(discount ? gettext("仅剩{0}件", std::max(ware.count, 0)) : "");
    cell.mc_goted->visible(discount && ware.sold);
    cell.mc_sold->visible(discount ? ware.count <= 0 && !ware.sold : ware.sold && store.open);
    cell.btn_buy->touchable(!ware.sold);
}

} // namespace

const StoreCurrency* currencyOf(const Ware& ware) {
    // The result points into the constant table, so it stays valid and is not the caller's to
    // free.
    const auto found = std::ranges::find(currencies, ware.virtualItem, &StoreCurrency::id);
    return found == std::end(currencies) ? nullptr : found;
}

void showWarePrice(const Ware& ware, DisplayGroup& pictures, UITextField& amount) {
    const StoreCurrency* currency = currencyOf(ware);
    pictures.select(currency ? currency->picture : goldPicture);
    amount.text(ware.virtualItemCount);
}

void fillWareCell(UI10506_L_limit_StoreItem& cell, const OccultStoreDto& store, const Ref<Ware>& ware,
                  const std::function<void()>& pick) {
    cell.name("ware" + std::to_string(ware->index));
    const auto icon = showIcon(cell.iconPos, ware->item, {.scale = 0.93, .number = true});
    cell.itemName->text(icon->control()->getTxt());
    tap(icon, pick);
    tap(cell.btn_buy, pick);
    showWarePrice(*ware, *cell.priceIcon, *cell.lbl_price);
    showAll({cell.priceIcon, cell.lbl_price, cell.priceBg, cell.btn_buy}, store.open);
    // Only the occult store names a VIP level as the way in; other closed stores hide the price
    // and the button without this text.
    cell.lbl_unActive->visible(!store.open && store.storeGroup == OccultStoreDto::StoreGroup_Occult);
    cell.lbl_unActive->isHtmlText(true);
    cell.lbl_unActive->text(
        gettext("<font color = '#f35859'>VIP{0}</font>即可购买", GameInfo::config().OCCULT_STORE_OPEN_LIMIT_VIP));
    cell.mc_green->visible(LimitStoreData::isWanted(ware));
    showSign(*cell.mc_sign, *ware);
    showStock(cell, store, *ware);
}

} // namespace zizod
