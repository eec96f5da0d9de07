/*
 * Books payments and sells the fixed wares for diamonds. bookPayment gives the diamonds and adds
 * the VIP points, from which raiseVipLevel then works out the level; the topup command takes the
 * same path. vipRow turns the player's VIP id into a table row, on which the level checks, prices
 * and privileges here rest.
 */
#include "practice/answers/shop/top_up.h"

#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "rules/shop_prices.h"

namespace zizod::practice {
namespace {

/// The activity "双倍充值" never ends.
constexpr int DIAMONDS_TIMES = 2;

struct FixedWaresBought : Record {
    // One entry for each purchase, so an id stands here as often as the ware was bought.
    Many<int32_t> ids;
    RECORD(FixedWaresBought, Record, "practice.FixedWaresBought", ids)
};
SAVED_RECORDS(FixedWaresBought)

void raiseVipLevel(Visit& visit) {
    VipDto& vip = *visit.player().vipDto;
    const auto& rows = visit.world.tables().vip;
    // Finds the first row that needs more points than the player has, so the rows must be sorted
    // by needBuyPoint. With needs of 0, 100 and 500, 150 points find the row of 500, and the one
    // before it is reached. The first row must need no more than he has, or there is none before.
    const auto next = std::ranges::upper_bound(rows, vip.buyPoint, {}, &StaticVip::needBuyPoint);
    // left refers to the table row, so it still means the old level once vip.id changes below.
    const StaticVip &left = vipRow(visit), &reached = **std::prev(next);
    // The level is never lowered here, and without a rise there is neither push nor mail.
    if (reached.id <= left.id) return;

    const auto granted = [](const StaticVip& row, int logic) { return vipPrivilege(row, logic).value_or(0); };
    vip.id = reached.id;
    vip.name = reached.name;
    // The client is told what the next level needs; on the highest there is no next, so its own
    // need stays.
    vip.needBuyPoint = next == rows.end() ? reached.needBuyPoint : (*next)->needBuyPoint;
    vip.buyStrengthMaxTimes = granted(reached, StaticVip::VipLogic_BuyStrengthMaxTimes);
    // Only the difference is added, since the old level's grant is already in maxStrength. From a
    // grant of 10 to one of 30 it rises by 20, also when levels are skipped.
    visit.player().maxStrength +=
        granted(reached, StaticVip::VipLogic_IncMaxStrength) - granted(left, StaticVip::VipLogic_IncMaxStrength);
    visit.push(&vip);
    // One mail for the level reached, even if a large payment passes several.
    visit.mail("vip", {std::to_string(reached.lv)});
}

void topUp(Visit& visit, Words& words) {
    const int id = words.number();
    for (const auto& product : paymentProducts(visit.world))
        if (product->id == id) return bookPayment(visit, *product);
    throw std::runtime_error("no product has the id " + std::to_string(id));
}

Many<Ref<StoreItemDto>> fixedWares(Visit& visit) {
    const auto wares = visit.world.list<StoreItemDto>(visit.world.ready("/store/listStoreItem"));
    for (const auto& ware : wares)
        ware->buyCount = ware->canBuyTimes =
            ware->maxBuyTimes - std::ranges::count(visit.state<FixedWaresBought>().ids, ware->id);
    return wares;
}

Ref<BuyItemDto> buyFixedWare(Visit& visit, int id) {
    const auto ware =
        findOrRefuse(fixedWares(visit), id, &StoreItemDto::id, {Errors::STORE_ITEM_NOT_EXIST, "商品不存在"});
    requireLevel(visit, ware->needGrade);
    requireVip(visit, ware->vipLv);
    if (ware->buyCount <= 0) throw Refusal(Errors::STORE_BUY_TIMES_OUT, "购买次数已用完");
    const auto paid = visit.pay(DIAMONDS, vipPrice(vipRow(visit), ware->needPoint));
    // Entered after the payment, so a refusal thrown there wouldn't use up one of the purchases.
    visit.state<FixedWaresBought>().ids.push_back(id);
    const auto reply = make<BuyItemDto>();
    reply->petOrItemDto = visit.give(Units{ware->packUnit}, paid);
    return reply;
}

const Feature topUpAnswers("top-up shop", [](Answers& answers) {
    answers.on(StoreAction::listStoreItem, [](Visit& visit) { return listOf(fixedWares(visit)); });
    answers.on(StoreAction::buyItem, buyFixedWare);
    answers.command("topup ID                books a payment of a product, 201 (60 diamonds) to 206 (6,480)", topUp);
});

} // namespace

std::vector<Ref<StaticPaymentItem>> paymentProducts(const World& world) {
    std::vector<Ref<StaticPaymentItem>> products;
    for (const auto& offer : world.list<PaymentItemDto>(world.ready("/store/listPaymentItem")))
        products.push_back(offer->item);
    return products;
}

void bookPayment(Visit& visit, const StaticPaymentItem& product) {
    // The factor applies to the points but not to the extra: 60 points with an extra of 30 give
    // 150 diamonds. The VIP points below rise by the plain 60.
    visit.give(DIAMONDS, DIAMONDS_TIMES * product.getPoint + toWhole(product.logicParam1));
    VipDto& vip = *visit.player().vipDto;
    const auto progress = make<BuyPointNotify>();
    progress->buyPoint = vip.buyPoint = toWhole(double(vip.buyPoint) + product.getPoint);
    visit.push(progress);
    // Reads vip.buyPoint, so it has to follow the sum above.
    raiseVipLevel(visit);
    visit.happened(Event::topup, product.getPoint);
}

const StaticVip& vipRow(const Visit& visit) {
    const auto& rows = visit.world.tables().vip;
    const auto& vip = visit.player().vipDto;
    // Ids count from 1 and rows from 0, so id 3 is row 2. A player without VIP data gets the first
    // row, and ids beyond the table its nearest end. The table must not be empty.
    return *rows[std::clamp<int>(vip ? vip->id - 1 : 0, 0, rows.size() - 1)];
}

int privilege(const Visit& visit, int logic) { return vipPrivilege(vipRow(visit), logic).value_or(0); }

} // namespace zizod::practice
