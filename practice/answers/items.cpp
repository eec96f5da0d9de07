/*
 * Shows the backpack and lets the player use, sell and merge what is in it, or buy more room. A
 * use is checked once in useItem and then passed to the first registered handler whose test fits
 * the item. That handler takes the items itself, which lets it refuse beforehand on grounds of its
 * own. Handlers may be registered from other source files through ItemUse constants, so the list
 * of them is reached through a function. Payments return a bundle that gifts are added to, and
 * this becomes the reply.
 */
#include "rules/items.h"
#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "practice/answers/item_use.h"
#include "practice/answers/nickname.h"
#include "practice/answers/requirements.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

// The count is kept in the record of the day, so it is read through today and not through the
// account.
struct DuelTickets : Record {
    int32_t used = 0;
    RECORD(DuelTickets, Record, "practice.DuelTickets", used)
};
SAVED_RECORDS(DuelTickets)

auto& itemUses() {
    // The list is built on the first call. ItemUse constants in various source files register
    // before main in no fixed order, and a plain global might not exist yet when the first of them
    // does.
    static std::vector<std::pair<ItemUse::Fits, ItemUse::Handler>> all;
    return all;
}

Ref<ZizodBackpackDto> backpack(Visit& visit) {
    const auto reply = make<ZizodBackpackDto>();
    reply->capacity = visit.account().capacity;
    // The reply gets a list of its own, though the stacks in it are still shared with the account.
    reply->packs = std::vector(visit.account().packs);
    return reply;
}

Ref<PackUnitDto> stackOf(Visit& visit, const std::string& packId) {
    return findOrRefuse(visit.account().packs, packId, &PackUnitDto::packId, {Errors::ITEM_NOT_EXIST, "物品不存在"});
}

/// A pack gives all that it holds; one whose `sundry` is "2:n" gives n of it at random.
Units contents(Realm& realm, const ZizodItemDto& pack, int packs) {
    // For "2:3" this is 3, otherwise the number of all units. The sample takes no unit twice
    // within one pack, and takes all if fewer are there than asked for.
    const size_t drawn = pack.sundry.starts_with("2:") ? toWhole(pack.sundry.substr(2)) : pack.subUnits.size();
    // Equal units from several packs are summed here, so each kind appears once. Three packs of
    // "2:1" mean three separate draws, and should all hit a unit of 5, the result is one unit of
    // 15.
    std::map<int, int> counts;
    for (int i = 0; i < packs; ++i) {
        Units found;
        std::ranges::sample(pack.subUnits, std::back_inserter(found), drawn, realm.chance);
        for (const auto& unit : found) counts[unit->staticId] += unit->count;
    }
    Units units;
    for (const auto& [staticId, count] : counts) units.push_back(realm.world.unit(staticId, count));
    return units;
}

void checkCount(int count, int most = INT32_MAX) {
    if (count < 1 || count > most) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "数量错误");
}

Ref<ItemLogicResult> useItem(Visit& visit, const std::string& packId, int itemId, const Value& with) {
    // Gear is no item stack and gives null here. Holding the stack also keeps its item alive,
    // which handlers still read after payment may have emptied the stack.
    const auto stack = as<ZizodPackItemDto>(stackOf(visit, packId));
    if (!stack || stack->staticId != itemId) throw Refusal(Errors::ITEM_ID_IS_ERROR, "物品不存在");
    const int count = toWhole(with["itemCount"].text(), 1);
    checkCount(count, MOST_USED_AT_ONCE);
    // This tests that he has so many without taking them, which keeps the promise that Use makes
    // to its handlers.
    visit.require({{itemId, count}});
    // The first fitting entry wins, and the order across source files is not fixed, so the tests
    // of two handlers must not overlap.
    for (const auto& [fits, handler] : itemUses())
        if (fits(*stack->item)) return handler(visit, {*stack->item, count, with});
    throw Refusal(Errors::ZIZOD_ITEM_CAN_NOT_USE, "该物品无法使用");
}

Ref<ItemLogicResult> openPacks(Visit& visit, const Use& use) {
    const auto paid = visit.pay(use.item.id, use.count);
    return itemResult(visit.give(contents(visit.realm, use.item, use.count), paid));
}

Ref<ItemLogicResult> useRenameCard(Visit& visit, const Use& use) {
    // The name is tested before the card is taken, so a refused name costs nothing. One card is
    // spent whatever count was sent.
    const std::string nickname = acceptedNickname(visit, use.with["nickname"].text());
    const auto result = make<ItemLogicResult_3>();
    result->petOrItemDto = visit.pay(use.item.id, 1);
    result->newNickName = visit.player().nickname = nickname;
    return result;
}

/// Returns the backpack's change; the new capacity is the account's.
Ref<PetOrItemDto> enlarge(Visit& visit, Cost cost) {
    if (visit.account().capacity >= visit.config().PET_COLUMN_MAX)
        throw Refusal(Errors::BACKPACK_CAPACITY_MAX, "背包已达上限");
    // The room grows after the payment, so a player who cannot pay keeps his old capacity.
    const auto paid = visit.pay({cost});
    visit.account().capacity += visit.config().ADD_PET_COLUMN_COUNT;
    return paid;
}

Ref<ItemLogicResult> useMoreRoom(Visit& visit, const Use& use) {
    const auto result = make<ItemLogicResult_6>();
    result->petOrItemDto = enlarge(visit, {use.item.id, 1});
    result->capacity = visit.account().capacity;
    return result;
}

Ref<BuyCapacityDto> buyCapacity(Visit& visit) {
    enlarge(visit, {DIAMONDS, visit.config().PET_COLUMN_NEET_POINT});
    const auto reply = make<BuyCapacityDto>();
    reply->capacity = visit.account().capacity;
    return reply;
}

Ref<ItemLogicResult> useDuelTickets(Visit& visit, const Use& use) {
    // The level is tested before the tickets are counted, so an early user neither loses tickets
    // nor gains attempts.
    requireLevel(visit, visit.config().*GateLevel::ladder, "竞技场{0}级开启", Errors::ZIZOD_ITEM_CAN_NOT_USE);
    visit.today<DuelTickets>().used += use.count;
    return itemResult(visit.pay(use.item.id, use.count));
}

Ref<SellItemDto> sell(Visit& visit, const std::string& packId, int count) {
    const auto stack = stackOf(visit, packId);
    const auto gear = as<PackRuneDto>(stack);
    // A stack is either gear or an item, and each kind keeps its selling price in another field.
    const int price = gear ? gear->rune->costMoney : as<ZizodPackItemDto>(stack)->item->systemMoney;
    checkCount(count);
    if (price <= 0) throw Refusal(Errors::ZIZOD_ITEM_CAN_NOT_USE, "该物品不能出售");
    const auto paid = visit.pay(stack->staticId, count);
    const auto reply = make<SellItemDto>();
    // The price is multiplied in double because a large stack could exceed int, as 50,000 pieces
    // at 50,000 would.
    reply->petOrItemDto = visit.give(GOLD, toWhole(double(price) * count), paid);
    return reply;
}

Ref<PetOrItemDto> mergeRune(Visit& visit, int runeId) {
    const auto gear = as<PackRuneDto>(visit.world.unit(runeId, 1));
    if (!gear || gear->rune->createNeed.empty()) throw Refusal(Errors::RUNE_NOT_EXIST, "该装备不能合成");
    const Costs recipe = costsOf(gear->rune->createNeed);
    // Gold is left out here, so that lacking it is answered by the payment and not as a lack of
    // materials.
    for (const auto [staticId, count] : recipe)
        if (staticId != GOLD && visit.owned(staticId) < count)
            throw Refusal(Errors::RUNE_MERGE_ITME_NOT_ENOUGH, "合成材料不足");
    return visit.give(runeId, 1, visit.pay(recipe));
}

// Each number yields a plain function of its own, which fits the function pointer that ItemUse
// keeps.
template<int logic> bool hasLogic(const ZizodItemDto& item) { return item.logicType1 == logic; }

const ItemUse uses[] = {{hasLogic<ItemLogic::PACK>, openPacks},
                        {hasLogic<ItemLogic::RENAME_CARD>, useRenameCard},
                        {hasLogic<ItemLogic::MORE_ROOM>, useMoreRoom},
                        {hasLogic<ItemLogic::DUEL_TICKET>, useDuelTickets}};

const Feature itemAnswers("items", [](Answers& answers) {
    answers.on(PlayerAction::backpack, backpack);
    answers.on(PlayerAction::useItem, useItem);
    answers.on(PlayerAction::sellItem2, sell);
    // This older way of selling is refused outright, whatever its arguments are.
    answers.on(PlayerAction::sellItem, [](Visit&, auto&&...) -> Ref<SellItemDto> {
        throw Refusal(Errors::ZIZOD_ITEM_CAN_NOT_USE, "该物品不能出售");
    });
    answers.on(StoreAction::buyCapacity, buyCapacity);
    answers.on(PetAction::mergeRune, mergeRune);
});

} // namespace

ItemUse::ItemUse(Fits fits, Handler handler) { itemUses().emplace_back(fits, handler); }

Ref<ItemLogicResult> itemResult(Ref<PetOrItemDto> bundle) {
    const auto result = make<ItemLogicResult>();
    result->petOrItemDto = std::move(bundle);
    return result;
}

int duelTicketsUsed(Visit& visit) { return visit.today<DuelTickets>().used; }

} // namespace zizod::practice
