/*
 * Runs the stores whose wares are renewed at set hours. No timer is at work: stockOf renews a
 * stock, or lets the world's people buy from it, when somebody next looks, and the requests to
 * show, buy and refresh all get at the slots through it. The discount store's stock lies in the
 * realm's state and the others in the player's own. The occult store is open for good from a
 * certain VIP level; for others stageWon opens it for a while by setting when the merchant leaves.
 */
#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "practice/answers/guilds.h"
#include "practice/answers/requirements.h"
#include "practice/answers/shop/top_up.h"
#include "rules/gate_level.h"
#include "rules/shop_prices.h"

namespace zizod::practice {
namespace {

using Store = OccultStoreDto;

// Groups run from 0 to STORES - 1. SLOTS bounds both the wares of a new stock and the slots that
// oneStore asks for.
constexpr int STORES = 6, SLOTS = 8;
constexpr int MERCHANT_STAYS = 3600, LONGEST_RENEWAL = 24 * 3600;
// In seconds. One look catches up on at most 100 purchases, which is what 400 minutes bring.
constexpr int PEOPLE_BUY_EVERY = 4 * 60, MOST_PURCHASES = 100;
// Hours of the day for the stores other than the discount store, whose hours come from the config.
constexpr auto RENEWAL_HOURS = "0,8,16";

struct StoreSlot : Record {
    int32_t ware = 0; // its id on the world's shelf of the store
    // Ids of players and of the world's people. Both the pieces left and a player's own "sold"
    // mark are worked out from this list and stored nowhere else.
    Many<std::string> buyers;
    RECORD(StoreSlot, Record, "practice.StoreSlot", ware, buyers)
};

struct StoreStock : Record {
    Many<Ref<StoreSlot>> slots;
    double renewsAt = 0; // in seconds since 1970; 0 before anybody has looked
    double peopleCameAt = 0;
    RECORD(StoreStock, Record, "practice.StoreStock", slots, renewsAt, peopleCameAt)
};

/// By store group. The realm has those of the discount store, whose wares all players share; each player has the
/// others.
struct StoreStocks : Record {
    Many<Ref<StoreStock>> byGroup;
    double merchantLeavesAt = 0;
    RECORD(StoreStocks, Record, "practice.StoreStocks", byGroup, merchantLeavesAt)
};

// Kept by visit.today, so the merchant comes at most once a day.
struct MerchantsDay : Record {
    bool came = false;
    RECORD(MerchantsDay, Record, "practice.MerchantsDay", came)
};
SAVED_RECORDS(StoreStocks, StoreStock, StoreSlot, MerchantsDay)

const Value& shelf(int group) { return World::get()["shops"]["shelves"][std::to_string(group)]; }

/// Empty for one that the world no longer has.
Ref<OccultStoreItemDto> wareIn(int group, const StoreSlot& slot) {
    for (const Value& row : shelf(group).items()) {
        if (row["id"].whole() != slot.ware) continue;
        const auto ware = World::get().record<OccultStoreItemDto>(row);
        // The shelf states the full number and each buyer took one piece: 5 on the shelf and 2
        // buyers leave 3.
        ware->count -= slot.buyers.size();
        return ware;
    }
    return {};
}

// The slots are new and have no buyers, so the full count is back and earlier buyers may buy
// again.
void putUp(StoreStock& stock, const std::vector<Value>& wares) {
    stock.slots.clear();
    for (const Value& ware : wares) stock.slots.emplace_back(make<StoreSlot>())->ware = ware["id"].whole();
}

// A stock that nobody has looked at yet starts with the wares written in the world's reply. If
// that has no such store, the slots stay as they were.
void putUpFirstWares(StoreStock& stock, int group) {
    for (const Value& store : World::get().ready("/store/occultStoreDto").items())
        if (store["storeGroup"].whole() == group) putUp(stock, store["items"].items());
}

void putUpNewWares(StoreStock& stock, int group, Chance& chance) {
    std::vector<Value> wares = shelf(group).items();
    std::ranges::shuffle(wares, chance);
    // The min keeps a short shelf from being filled up with empty values. Shuffling first and then
    // cutting means that no shelf row is put up twice.
    wares.resize(std::min<size_t>(wares.size(), SLOTS));
    putUp(stock, wares);
}

/// The world's people buy from the common stock as time goes by, but leave the last piece of each ware to the players.
void letPeopleBuy(Realm& realm, StoreStock& stock) {
    const double now = realm.clock.now(), waited = now - stock.peopleCameAt;
    if (waited < PEOPLE_BUY_EVERY || stock.slots.empty()) return;
    // Set to now, so a remainder is dropped: after ten minutes two purchases are tried and the two
    // minutes left over don't count.
    stock.peopleCameAt = now;
    for (int left = std::min<double>(waited / PEOPLE_BUY_EVERY, MOST_PURCHASES); left > 0; --left) {
        const auto slot = realm.chance.pick(stock.slots);
        const std::string buyer = realm.chance.pick(realm.people())->id();
        const auto ware = wareIn(Store::StoreGroup_Discount, *slot);
        // An attempt is lost, not repeated, if one piece is left or this person has bought the
        // ware already.
        if (ware && ware->count > 1 && !std::ranges::count(slot->buyers, buyer)) slot->buyers.push_back(buyer);
    }
}

// The nearest of the hours counts. At 9:00 the hours 0, 8 and 16 are 15, 23 and 7 hours away,
// which gives 7 hours.
int secondsUntilRenewal(const Visit& visit, int group) {
    const bool discount = group == Store::StoreGroup_Discount;
    int seconds = INT32_MAX;
    for (const int hour : wholeNumbers(discount ? visit.config().DISCOUNT_STORE_REFRESH_TIME : RENEWAL_HOURS, ','))
        seconds = std::min(seconds, visit.realm.clock.secondsUntil(hour));
    return seconds;
}

/// Renewed if its time has come.
StoreStock& stockOf(Visit& visit, int group) {
    // The group comes from the request and is used as an index below, so it is checked first.
    // Callers such as oneStore rely on this refusal.
    if (group < 0 || group >= STORES) throw Refusal(Errors::OCCULT_STORE_NOT_OPEN, "商店未开放");
    const bool common = group == Store::StoreGroup_Discount;
    // A reference, since the loop below fills up the saved list itself until there is a stock for
    // each group.
    auto& stocks = (common ? visit.realm.state<StoreStocks>() : visit.state<StoreStocks>()).byGroup;
    while (stocks.size() < STORES) stocks.push_back(make<StoreStock>());
    StoreStock& stock = *stocks[group];
    const Clock& clock = visit.realm.clock;
    if (clock.secondsLeft(stock.renewsAt, LONGEST_RENEWAL) > 0) {
        if (common) letPeopleBuy(visit.realm, stock);
        return stock;
    }
    // 0 marks a stock that nobody has looked at, which gets the written wares. Later renewals draw
    // from the shelf.
    stock.renewsAt == 0 ? putUpFirstWares(stock, group) : putUpNewWares(stock, group, visit.realm.chance);
    stock.renewsAt = clock.now() + secondsUntilRenewal(visit, group);
    // Starts the people's time afresh, so they don't buy from the new wares for hours before these
    // were there.
    stock.peopleCameAt = clock.now();
    return stock;
}

/// Empty for a slot that isn't there, or whose ware the world no longer has. Slots count from 1.
Ref<OccultStoreItemDto> offer(Visit& visit, int group, int index) {
    const auto& slots = stockOf(visit, group).slots;
    if (index < 1 || index > std::ssize(slots)) return {};
    const StoreSlot& slot = *slots[index - 1];
    const auto ware = wareIn(group, slot);
    if (!ware) return {};
    ware->index = index;
    // Tells whether this player has bought it. That the last piece is gone shows in count instead.
    ware->sold = std::ranges::count(slot.buyers, visit.id()) > 0;
    return ware;
}

bool isOpenForGood(const Visit& visit, int group) {
    return group != Store::StoreGroup_Occult || vipRow(visit).lv >= visit.config().OCCULT_STORE_OPEN_LIMIT_VIP;
}

int secondsUntilMerchantLeaves(Visit& visit) {
    return visit.realm.clock.secondsLeft(visit.state<StoreStocks>().merchantLeavesAt, MERCHANT_STAYS);
}

bool isOldEnough(const Visit& visit) { return visit.player().grade >= visit.config().*GateLevel::limitedStores; }

Ref<Store> oneStore(Visit& visit, int group) {
    const auto store = make<Store>();
    store->storeGroup = group;
    // Comes before the loop because stockOf may renew the stock here. It also refuses a group that
    // doesn't exist.
    store->oddRefreshTime = stockOf(visit, group).renewsAt - visit.realm.clock.now();
    store->open = true;
    // Slots without an offer are skipped, but the wares keep their slot number as index, which buy
    // expects back.
    for (int index = 1; index <= SLOTS; ++index)
        if (const auto ware = offer(visit, group, index)) store->items.push_back(ware);
    if (isOpenForGood(visit, group)) return store;

    // Filled before the items are cleared, so that a closed store still shows what it would have.
    store->previewItems = store->items;
    store->oddCloseTime = secondsUntilMerchantLeaves(visit);
    store->open = store->oddCloseTime > 0;
    if (!store->open) store->items.clear();
    return store;
}

Ref<ListDto> allStores(Visit& visit) {
    const auto list = make<ListDto>();
    for (int group = 0; group < STORES; ++group) list->items.push_back(oneStore(visit, group));
    return list;
}

void requireOpen(Visit& visit, int group) {
    if (!isOldEnough(visit)) throw Refusal(Errors::PLAYER_GRADE_NOT_ENOUGH, "等级不足");
    // Building the store also refuses unknown groups and renews a stock that is due, before buy or
    // refresh take a price.
    if (!oneStore(visit, group)->open) throw Refusal(Errors::OCCULT_STORE_NOT_OPEN, "商店未开放");
    if (group == Store::StoreGroup_Sociaty) requireGuild(visit);
}

Ref<BuyOccultStoreItemDto> buy(Visit& visit, int group, int index) {
    requireOpen(visit, group);
    const auto ware = offer(visit, group, index);
    if (!ware) throw Refusal(Errors::OCCULT_STORE_ITEM_NOT_EXIST, "商品不存在");
    if (ware->sold) throw Refusal(Errors::OCCULT_STORE_ITEM_SOLD, "已经买过这件商品了");
    if (ware->count <= 0) throw Refusal(Errors::DISCOUNT_STORE_CANNOT_BUY, "商品已售罄");
    requireVip(visit, ware->vipLv);
    const auto paid = visit.pay(ware->virtualItem, ware->virtualItemCount);
    // offer has found a ware at this index, so the slot exists. The buyer is entered after the
    // payment, so a refusal thrown there would leave the piece on sale.
    stockOf(visit, group).slots[index - 1]->buyers.push_back(visit.id());
    const auto reply = make<BuyOccultStoreItemDto>();
    reply->getItem = visit.give(Units{ware->item}, paid);
    reply->storeGroup = group;
    reply->index = index;
    return reply;
}

Ref<RefreshStoreDto> refresh(Visit& visit, int group) {
    requireOpen(visit, group);
    const auto price = refreshPrice(visit.config(), group);
    if (!price) throw Refusal(Errors::OCCULT_STORE_CANNOT_REFRESH, "这家商店不能刷新");
    const auto [token, count] = price->tokens;
    const auto reply = make<RefreshStoreDto>();
    // Either tokens or diamonds, never a mix: who has 2 of 3 tokens keeps them and pays the full
    // price in diamonds.
    reply->petOrItemDto = visit.owned(token) >= count ? visit.pay(token, count) : visit.pay(DIAMONDS, price->diamonds);
    // renewsAt isn't moved, so a bought refresh doesn't put off the regular renewal.
    putUpNewWares(stockOf(visit, group), group, visit.realm.chance);
    reply->listDto = listOf(std::vector{oneStore(visit, group)});
    return reply;
}

/// The day's first won stage brings the merchant of the occult store for an hour.
void stageWon(Visit& visit) {
    constexpr int group = Store::StoreGroup_Occult;
    if (!isOldEnough(visit) || isOpenForGood(visit, group)) return;
    // Tests and marks the day in one step. It comes after the check above, so a player who is
    // still below the grade doesn't use up the day's visit.
    if (std::exchange(visit.today<MerchantsDay>().came, true)) return;
    StoreStocks& stocks = visit.state<StoreStocks>();
    stocks.merchantLeavesAt = visit.realm.clock.now() + MERCHANT_STAYS;
    // The client counts down to his leaving, and wouldn't notice new wares before that.
    StoreStock& stock = stockOf(visit, group);
    // stockOf comes first because it may itself set a new renewal time. If that is 20 minutes away
    // and the merchant leaves in 60, the renewal waits 40 minutes longer.
    stock.renewsAt = std::max(stock.renewsAt, stocks.merchantLeavesAt);
    const auto notice = make<StartTempStoreNotify>();
    notice->stroeGroup = group;
    visit.push(notice);
}

const Feature limitedStoreAnswers("limited stores", [](Answers& answers) {
    answers.on(StoreAction::occultStoreDto, allStores);
    answers.on(StoreAction::singleOccultStoreDto, oneStore);
    answers.on(StoreAction::buyOccultStoreItem, buy);
    answers.on(StoreAction::refreshOccultStore, refresh);
    answers.onEvent([](Visit& visit, Event event, int) {
        if (event == Event::battle) stageWon(visit);
    });
});

} // namespace
} // namespace zizod::practice
