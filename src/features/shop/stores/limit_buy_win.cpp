/*
 * Shows one ware of a limited store and buys it. `build` fills the parts that stay the same;
 * `followStore` then runs at once and again whenever the store data changes. It looks for the ware
 * in the current stock, closes the window if the ware or its store is gone, and otherwise updates
 * the button and the countdown. `buy` checks the currency, sends the request and closes the window
 * after the reply.
 */
#include "features/shop/stores/limit_buy_win.h"

#include "connector/actions/store_action.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/ui_text_field.h"
#include "features/heroes/open_heroes.h"
#include "features/shop/data/limit_store_data.h"
#include "features/shop/stores/ware_cell.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pack_unit.h"
#include "game/gain.h"
#include "game/price.h"
#include "shell/on.h"
#include "ui/icon.h"
#include "ui/notice.h"

#include <algorithm>
#include <tuple>

namespace zizod {
namespace {

/// What is to be had in which slot, and for how much.
auto offerOf(const OccultStoreItemDto& ware) {
    // Wares are compared by content, since a reload may bring new objects. A slot that now holds 5
    // pieces instead of 3 is another offer. `sold` is left out because it changes while the offer
    // stays the same.
    const auto& goods = ware.item;
    return std::tuple(ware.index, goods ? goods->staticId : 0, goods ? goods->count : 0, ware.virtualItem,
                      ware.virtualItemCount);
}

} // namespace

void LimitBuyWin::build() {
    const auto icon = showIcon(view->iconPos, ware_->item, {.number = false});
    if (const auto stack = as<ZizodPackItemDto>(ware_->item)) tap(icon, [stack] { openHeroCardOfFragment(stack); });
    view->itemName->text(icon->control()->getTxt());
    view->ownCount->isHtmlText(true);
    view->ownCount->text(gettext("拥有<font color='#B9812E'>{0}</font>件", BackPackDataModel::getUnitNum(ware_->item)));
    view->descText->isHtmlText(true);
    view->descText->vAlign(Side::start);
    view->descText->text(getDecByDto(ware_->item));
    showWarePrice(*ware_, *view->priceIcon, *view->priceText);
    tap(view->buyBtn, [this] { buy(); });
    nowAndOn(scope(), {LimitStoreData::LIMIT_DATA_CHANGE}, [this] { followStore(); });
}

/// A closed store only shows its wares.
void LimitBuyWin::followStore() {
    const auto store = LimitStoreData::getByType(group_);
    if (!store) return close();
    const auto& wares = LimitStoreData::waresOf(*store);
    const auto now =
        std::ranges::find_if(wares, [this](const auto& ware) { return ware && offerOf(*ware) == offerOf(*ware_); });
    if (now == wares.end()) return close();
    // The current record replaces the old one, so that `sold` below and the price in `buy` are
    // read from the latest data.
    ware_ = *now;
    view->buyBtn->isEnabled(!ware_->sold && store->open);
    // Started again on each change, from the time that is left now. When it runs out the window
    // closes, so the player cannot buy from a slot whose ware is about to change.
    if (store->open) saleEnds_.start(scope(), LimitStoreData::saleTimeLeft(*store), {}, [this] { close(); });
}

void LimitBuyWin::buy() {
    const StoreCurrency* currency = currencyOf(*ware_);
    if (!currency) return;
    const Short shortage{.text = currency->shortage, .open = currency->id == ZizodItemDto::VirtualItem_Money};
    if (!canPay({currency->id, ware_->virtualItemCount}, shortage)) return;
    ask(StoreAction::buyOccultStoreItem(group_, ware_->index))
        .apply([](BuyOccultStoreItemDto& reply) {
            // This step captures nothing of the window and takes the group and index from the
            // reply. Only the closing below is bound to the window's scope.
            stow(reply.getItem);
            green("购买成功");
            LimitStoreData::update(reply.storeGroup, reply.index);
        })
        .then(scope(), [this] { close(); });
}

} // namespace zizod
