/*
 * Shows a treasure offer and sells it for diamonds. build() fills the view once from the offer's
 * state, and a tap on the buy button goes through confirm() to a question about the price and from
 * there to the purchase. offer_ is read unchecked throughout, so the window must be made with an
 * offer.
 */
#include "features/campaign/map/instance_precious_notify_win.h"

#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "features/campaign/data/instance_data.h"
#include "game/price.h"
#include "rules/prices.h"
#include "rules/states.h"
#include "ui/icon.h"
#include "ui/notice.h"

namespace zizod {

namespace {

// A price without a diamond amount gives an empty text, not a 0.
std::string amountIn(const std::string& price) {
    const auto amount = diamondsIn(price);
    return amount ? std::to_string(*amount) : "";
}

} // namespace

void InstancePreciousNotifyWin::openPreciousNotify(Ref<TreasureStoreDto> offer) {
    if (offer) openWindow<InstancePreciousNotifyWin>(offer);
}

InstancePreciousNotifyWin::InstancePreciousNotifyWin(Ref<TreasureStoreDto> offer)
    : Window({.closeOutside = true}), offer_(std::move(offer)) {}

void InstancePreciousNotifyWin::build() {
    const bool locked = offer_->state == TreasureState::LOCKED, bought = offer_->state == TreasureState::BOUGHT;
    view->iconContainer->x(view->iconContainer->x() + 35);
    showIcons(view->iconContainer, offer_->packUnitDtos, 30,
              {.number = true, .info = true, .skin = PackIconPanel::ITEM_ICON_PANEL_LINK});
    view->lbl_des->text(
        gettext(locked ? "击杀最终BOSS后就可以购买以下宝藏物品" : "恭喜你通关，宝藏已开放，你可以购买以下宝藏物品"));
    view->lbl_oldPrice->text(amountIn(offer_->price));
    view->btn_buy->label(bought ? gettext("已领取") : amountIn(offer_->discount));
    // confirm() looks at the state again, so it doesn't count on the grey look to stop a tap.
    view->btn_buy->gray(locked || bought);
    tap(view->btn_buy, [this] { confirm(); });
}

void InstancePreciousNotifyWin::confirm() {
    if (offer_->state == TreasureState::LOCKED) return FloatText::showMessage(gettext("需战胜Boss才能购买"));
    if (offer_->state == TreasureState::BOUGHT) return FloatText::showMessage(gettext("已领取过奖励"));
    const auto price = diamondsIn(offer_->discount);
    // The discount is what is paid; the old price is only displayed. Without a diamond amount in
    // it there is nothing to ask about.
    if (!price) return red("价格有误，无法购买");
    confirmPrice(gettext("是否花费{0}钻石购买副本宝藏？", *price), diamonds(*price), Callback<>(scope(), [this] {
                     InstanceData::buyTreasure(offer_->wareId, {scope(), [this] { close(); }});
                 }));
}

} // namespace zizod
