#include "base/text.h"
#include "connector/actions/player_action.h"
#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "practice/answers/nickname.h"

namespace zizod::practice {
namespace {

enum ItemLogic { PACK = 1, RENAME_CARD = 3, MORE_ROOM = 6 };

Ref<ZizodBackpackDto> backpack(Visit& visit) {
    const auto reply = make<ZizodBackpackDto>();
    reply->capacity = visit.account().capacity;
    reply->packs = std::vector(visit.account().packs);
    return reply;
}

Ref<PackUnitDto> stackOf(Visit& visit, const std::string& packId) {
    const auto& packs = visit.account().packs;
    const auto found = std::ranges::find(packs, packId, &PackUnitDto::packId);
    if (found == packs.end()) throw Refusal(Errors::ITEM_NOT_EXIST, "物品不存在");
    return *found;
}

/// A pack gives all that it holds; one whose `sundry` is "2:n" gives n of it at random.
Units contents(Realm& realm, const ZizodItemDto& pack, int packs) {
    const size_t drawn = pack.sundry.starts_with("2:") ? toWhole(pack.sundry.substr(2)) : pack.subUnits.size();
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

Ref<ItemLogicResult> useItem(Visit& visit, const std::string& packId, int /*itemId*/, const Value& with) {
    const auto stack = as<ZizodPackItemDto>(stackOf(visit, packId));
    switch (stack ? stack->item->logicType1 : 0) {
    case PACK: {
        const int count = toWhole(with["itemCount"].text(), 1);
        const auto result = make<ItemLogicResult>();
        const auto paid = visit.pay(stack->staticId, count);
        result->petOrItemDto = visit.give(contents(visit.realm, *stack->item, count), paid);
        return result;
    }
    case RENAME_CARD: {
        checkNickname(visit, with["nickname"].text());
        const auto result = make<ItemLogicResult_3>();
        result->petOrItemDto = visit.pay(stack->staticId, 1);
        result->newNickName = visit.player().nickname = with["nickname"].text();
        return result;
    }
    case MORE_ROOM: {
        const auto result = make<ItemLogicResult_6>();
        result->petOrItemDto = visit.pay(stack->staticId, 1);
        result->capacity = visit.account().capacity += visit.config().ADD_PET_COLUMN_COUNT;
        return result;
    }
    default: throw Refusal(Errors::ZIZOD_ITEM_CAN_NOT_USE, "该物品无法使用");
    }
}

Ref<SellItemDto> sell(Visit& visit, const std::string& packId, int count) {
    const auto stack = stackOf(visit, packId);
    const auto gear = as<PackRuneDto>(stack);
    const int price = gear ? gear->rune->costMoney : as<ZizodPackItemDto>(stack)->item->systemMoney;
    const auto paid = visit.pay(stack->staticId, count);
    const auto reply = make<SellItemDto>();
    reply->petOrItemDto = visit.give(GOLD, toWhole(double(price) * count), paid);
    return reply;
}

Ref<BuyCapacityDto> buyCapacity(Visit& visit) {
    if (visit.account().capacity >= visit.config().PET_COLUMN_MAX)
        throw Refusal(Errors::BACKPACK_CAPACITY_MAX, "背包已达上限");
    visit.pay(DIAMONDS, visit.config().PET_COLUMN_NEET_POINT);
    const auto reply = make<BuyCapacityDto>();
    reply->capacity = visit.account().capacity += visit.config().ADD_PET_COLUMN_COUNT;
    return reply;
}

const Feature feature("items", [](Answers& answers) {
    answers.on(PlayerAction::backpack, backpack);
    answers.on(PlayerAction::useItem, useItem);
    answers.on(PlayerAction::sellItem2, sell);
    answers.on(StoreAction::buyCapacity, buyCapacity);
});

} // namespace
} // namespace zizod::practice
