/*
 * Fills the VIP panel for one level at a time and sells that level's gift pack. The constructor
 * wires the arrows but fills nothing, so the owner calls fill() for the first showing; after that
 * each arrow steps the level and refills the whole panel. A purchase passes the checks, a
 * confirmation and a server request, and its reply refills only the gift part. The level on show
 * may differ from the player's own, which decides the price.
 */
#include "features/shop/top_up/vip_page.h"

#include "connector/actions/store_action.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/ui_text_field.h"
#include "features/common/digits.h"
#include "features/shop/data/store_data.h"
#include "game/data/pack_unit.h"
#include "game/gain.h"
#include "game/gates.h"
#include "game/price.h"
#include "rules/shop_prices.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/icon.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

void fillContent(const Ref<UI10503_L_Store_GiftItem>& cell, const Ref<PackUnitDto>& unit) {
    showIcon(cell->icon, unit, {.scale = 0.93, .number = false, .info = true});
    cell->lbl_des1->text("X" + std::to_string(unit->count));
}

// The price follows the player's own VIP level, not the level on show. Without a row for it, the
// pack costs its plain needPoint.
Price priceOf(const StoreItemDto& pack) {
    const auto row = StoreData::vipRow(PlayerInfo::vipLevel());
    return diamonds(row ? vipPrice(*row, pack.needPoint) : pack.needPoint);
}

} // namespace

// A player at VIP 0 begins on level 1, the lowest that the page shows.
VipPage::VipPage(Ref<UI10503_V_vipPanel> panel)
    : panel_(std::move(panel)), level_(std::max(PlayerInfo::vipLevel(), 1)) {
    text_->descTxt->isHtmlText(true);
    text_->descTxt->autoSize(UITextField::down);
    // The closure holds its own reference to the text, so the disposal doesn't depend on this
    // page.
    panel_->scope().atEnd([text = text_] { text->dispose(); });
    contents_ = {panel_->giftList, {.kind = Flow::row, .gapX = 20}, {}, fillContent};
    for (const auto& [arrow, direction] : {std::pair(panel_->btn_left, -1), std::pair(panel_->btn_right, 1)})
        tap(arrow, [this, by = direction] {
            // No range check is needed here: fill() hides the arrow that would lead below 1 or to
            // a level without a row.
            level_ += by;
            fill();
        });
}

void VipPage::fill() {
    panel_->btn_left->visible(level_ > 1);
    panel_->btn_right->visible(bool(StoreData::vipRow(level_ + 1)));
    const auto row = StoreData::vipRow(level_);
    text_->descTxt->text(row ? row->desc : "");
    panel_->vipList->rows(1, [text = text_](int) { return text; });
    // The level before may have been left scrolled down.
    panel_->vipList->scrollToRow(0);
    panel_->mc_vipContainer->removeAll(true);
    panel_->mc_vipContainer->add(digitRow(UI10503::store_vip2_displayGroup, level_));
    fillGift();
}

void VipPage::fillGift() {
    const auto pack = StoreData::giftPack(level_);
    const auto item = pack ? itemOf(pack->packUnit) : nullptr;
    panel_->giftBg->visible(bool(pack));
    panel_->lbl_title->text(pack ? pack->desc : "");
    // With an item exactly one of the two shows: a buyCount of 1 gives the button, 0 the bought
    // mark. Without a pack or its item both stay hidden.
    panel_->btn_buy->visible(item && pack->buyCount > 0);
    panel_->boughtTxt->visible(item && pack->buyCount <= 0);
    contents_.clear();
    if (!item) return;
    panel_->btn_buy->label(priceOf(*pack).amount);
    tap(panel_->btn_buy, [this, pack] { buy(pack); });

    contents_.show(item->subUnits);
    Flow flow = panel_->giftList->flow();
    const double pitch = make<UI10503_L_Store_GiftItem>()->width() + flow.gapX;
    // Centres the cells. The pitch counts a gap after every cell, so the last one is added back:
    // three cells of 100 with gaps of 20 in a list of 500 leave 500 - 360 + 20 = 160, so 80 on the
    // left. Contents too wide for the list begin at 0.
    flow.left = std::max(0.0, panel_->giftList->width() - contents_.records().size() * pitch + flow.gapX) / 2;
    panel_->giftList->flow(flow);
}

void VipPage::buy(const Ref<StoreItemDto>& pack) {
    if (PlayerInfo::level() < pack->needGrade)
        return void(TipWin::alert(gettext("需要{0}级，等级不够！", pack->needGrade)));
    if (!vipReached(pack->vipLv, "VIP{0}才能购买！")) return;
    // Worked out anew, as the VIP level may have changed since the button was labelled.
    const Price price = priceOf(*pack);
    if (!canPay(price, {.text = "钻石不足，无法购买"})) return;
    confirmPrice(gettext("购买{0}", PackUnitVO(pack->packUnit).name), price,
                 Callback<>(panel_->scope(), [this, id = pack->id] { sendPurchase(id); }));
}

void VipPage::sendPurchase(int wareId) {
    // The first handler uses nothing of the page, only the ware's id. The second touches the page
    // and is therefore tied to the panel's scope; it reads the pack again from StoreData.
    ask(StoreAction::buyItem(wareId))
        .apply([wareId](BuyItemDto& reply) {
            SoundManager::addEffectMusic(SoundStaticFinal::GOLD);
            red("购买成功");
            StoreData::updateItem(wareId);
            gain(reply.petOrItemDto);
        })
        .apply(panel_->scope(), [this] { fillGift(); });
}

} // namespace zizod
