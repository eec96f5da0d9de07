/*
 * Runs the top-up window, which switches between the products on sale and a VIP page, with a strip
 * that shows VIP progress. `build` sets up the list and the listeners, draws the first state and
 * then asks for fresh wares; later events redraw the strip or the products. `showPage` decides
 * what is visible and looks at the product records, so they must be filled before it runs. The
 * products come from the platform's kit, which also takes the payment.
 */
#include "features/shop/top_up/store_win.h"

#include "controls/display_group.h"
#include "controls/parts.h"
#include "controls/progress_bar.h"
#include "controls/tap.h"
#include "display/ui_text_field.h"
#include "features/common/digits.h"
#include "features/common/page.h"
#include "features/common/share_height.h"
#include "features/shop/data/store_data.h"
#include "features/shop/membership_offer.h"
#include "game/coop_sdk.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/builder/common_uis.h"

namespace zizod {
namespace {

constexpr double PRODUCT_HEIGHT = 190;

void fillProduct(const Ref<UI10503_L_CmmonStoreItem>& row, const PayProductInfo& product) {
    row->name(product.id);
    row->lbl_name->text(product.name);
    row->lbl_price->text(gettext(isDovrelWeb() ? "{0}Dovrel点" : "{0}元", product.price));
    row->lbl_Des->text(product.desc);
    row->mc_saleState->select(product.recommend ? 0 : -1);
    row->icon->removeAll(true);
    if (const auto pictures = as<DisplayGroup>(CommonUIs::createUI(UI10503::playIcon__DisplayGroup))) {
        // `icon` counts from 1 and the pictures from 0: an icon of 3 selects picture 2. An icon of
        // 0 or less gets the first picture.
        pictures->select(std::max(product.icon, 1) - 1);
        row->icon->add(pictures);
    }
    // The id is copied because the tap comes later, when `product` may no longer exist.
    tap(row, [id = product.id] {
        if (const auto kit = CoopSdkProxy::instance()) kit->pay(id);
    });
}

} // namespace

void StoreWin::build() {
    products_ = {
        view->rechargeList, {}, {}, [](const auto& row, const auto& product) { fillProduct(row, product->info); }};
    offerMembership(*view->zeltVIPPanel, view->zeltVIPPanel->openBtn, *view->rechargeList);
    tap(view->btn_recharge, [this] { showPage(!onVipPage_); });
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, {.gap = 1, .clearScene = true});
    // The way back passes no argument, so it does not ask for the VIP page even if that was
    // showing.
    comeBack([](Done done) { openWindow<StoreWin>()->whenShown(std::move(done)); });

    showVipLevel(*view->mc_vipContainer);
    nowAndOn(scope(), {PlayerInfo::WEALTH_NOTIFY, StoreData::UPDATE_BUY_POINT, StoreData::VIP_UPDATE},
             [this] { fillVipStrip(); });
    for (const char* change : {StoreData::VIP_UPDATE, StoreData::STORE_UPDATE})
        on(scope(), change, [this] {
            // The products are rebuilt first because `showPage` checks whether there are any. Both
            // events lead to the product page, even from the VIP page.
            fillProducts();
            showPage(false);
        });
    fillProducts();
    showPage(onVipPage_);
    // The VIP page is made when first shown, so it may not exist yet when the reply comes.
    StoreData::refreshStore({scope(), [this] {
                                 if (vipPage_) vipPage_->fill();
                             }});
}

void StoreWin::resize() {
    Window::resize();
    spreadProducts();
}

void StoreWin::spreadProducts() {
    const Flow rows{.gapY = design(46), .left = 10, .top = design(46)};
    shareHeight(*view->rechargeList, rows, products_.records().size(), design(PRODUCT_HEIGHT));
}

void StoreWin::showPage(bool vip) {
    onVipPage_ = vip;
    // The label names the page the button leads to, not the one that is showing.
    view->btn_recharge->label(gettext(vip ? "充值" : "查看"));
    view->rechargeList->visible(!vip);
    view->nothingOnSale->visible(!vip && products_.records().empty());
    // `offerMembership` set this only once; from here on it also depends on the page.
    view->zeltVIPPanel->visible(!vip && isDovrelWeb());
    view->vipPanel->visible(vip);
    if (!vip) return;
    if (!vipPage_) vipPage_.emplace(view->vipPanel);
    vipPage_->fill();
}

void StoreWin::fillVipStrip() {
    const int level = PlayerInfo::vipLevel();
    const auto own = StoreData::vipRow(level), above = StoreData::vipRow(level + 1);
    const auto player = PlayerInfo::playerDto();
    // If any of this is missing, the strip stays as it is until the next event.
    if (!own || !player || !player->vipDto) return;
    // The next level's row sets the goal, and at the top level the own row does. With 320 points
    // and a goal of 500 the strip reads 320/500, 180 are missing and the bar stands at 0.64.
    // Points beyond the goal are cut, so 900 of 800 reads 800/800.
    const int need = (above ? above : own)->needBuyPoint, progress = std::min(player->vipDto->buyPoint, need);

    showAll({view->lbl_des1, view->lbl_cost, view->mc_pointIcon, view->lbl_des2, view->lbl_vip, view->lbl_level},
            bool(above));
    view->lbl_cost->text(int64_t(need) - progress);
    view->lbl_level->text(level + 1);
    view->lbl_progress->text(std::to_string(progress) + "/" + std::to_string(need));
    // A goal of 0 counts as reached, which also avoids a division by zero.
    view->mc_vipBar->value(need > 0 ? double(progress) / need : 1);
}

void StoreWin::fillProducts() {
    std::vector<Ref<Product>> products;
    // Without a kit the list stays empty, and `showPage` then shows `nothingOnSale`.
    if (const auto kit = CoopSdkProxy::instance())
        for (const PayProductInfo& info : kit->paylist()) products.emplace_back(make<Product>())->info = info;
    products_.clear();
    products_.show(std::move(products));
    spreadProducts();
}

} // namespace zizod
