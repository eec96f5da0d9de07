/*
 * Sells the weekly VIP packs, with HubData as the one place where the week is kept. Fetching and
 * buying only store the week there, and the window redraws when HubData::VIPWEEK_UPDATE reaches
 * it. A countdown fetches the next week when the shown one runs out.
 */
#include "features/activities/hub/vip_week_win.h"

#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/activities/data/hub_data.h"
#include "features/activities/reward_rows.h"
#include "features/common/digits.h"
#include "features/shop/data/store_data.h"
#include "features/shop/open_shop.h"
#include "game/gain.h"
#include "game/price.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/player_info.h"

namespace zizod {
namespace {

// Places in a pack's conditions, so the order has to match the list that the server sends.
enum Condition { VIP_LEVEL, PRICE, WORTH };

void fetchPacks() {
    ask(PartyAction::vipWeekDto(), gettext("vip周末礼包")).apply([](VipWeekDto& week) { HubData::vipWeekDto(&week); });
}

void buy(const PartyRewardDto& pack) {
    if (!canPay(diamonds(conditionOf(pack, PRICE)), {.text = "钻石不足"})) return;
    ask(PartyAction::getVipWeekReward(pack.index), "购买vip周末礼包").apply([](GetVipWeekRewardDto& reply) {
        gain(reply.reward);
        HubData::vipWeekDto(reply.vipWeekDto);
    });
}

// A row shows one of two buttons: a disabled one that says why the pack can't be bought, or one
// with the price. A level that is too low is named even if the pack is finished.
void fillRow(Ref<UI100991_L_VipWeekItem> row, Ref<PartyRewardDto> pack) {
    const bool tooLow = PlayerInfo::vipLevel() < conditionOf(*pack, VIP_LEVEL);
    row->name("pack" + std::to_string(pack->index));
    row->targetTxt->text(gettext("VIP{0}周礼包", conditionOf(*pack, VIP_LEVEL)));
    row->progressTxt->text(conditionOf(*pack, WORTH));
    showRewards(row->layout, pack->rewards);
    row->doBtn->visible(tooLow || pack->finish);
    row->doBtn->isEnabled(false);
    row->doBtn->label(gettext(tooLow ? "VIP等级不足" : "已购买"));
    row->pointBtn->visible(!row->doBtn->visible());
    row->pointBtn->label(conditionOf(*pack, PRICE));
    tap(row->pointBtn, [pack] { buy(*pack); });
}

} // namespace

VipWeekWin::VipWeekWin() {
    packs_ = {view->list, ROWS, &PartyRewardDto::index, fillRow};
    tap(view->btn_vip, openShop);
    showVipLevel(*view->mc_vipContainer);
    on(scope(), HubData::VIPWEEK_UPDATE, [this] { fill(); });
    // The packs stay the same, but fillRow() compares them with the player's VIP level, so drawing
    // the rows again is enough.
    on(scope(), StoreData::VIP_UPDATE, [this] { packs_.refresh(); });
    HubData::vipWeekDto() && HubData::vipWeekTime().left() > 0 ? fill() : fetchPacks();
}

// Needs a week in HubData, which the constructor checks before it calls this directly.
void VipWeekWin::fill() {
    packs_.show(HubData::vipWeekDto()->rewards);
    const Remaining time = HubData::vipWeekTime();
    const auto showTime = [this](int left) { view->timeTxt->text(gettext("剩余时间：") + daysAndTime(left)); };
    // A week that arrives without time is not asked for again, or the requests would never end.
    countdown_.start(scope(), time, showTime, [arrivedOver = time.seconds <= 0] {
        if (!arrivedOver) fetchPacks();
    });
}

} // namespace zizod
