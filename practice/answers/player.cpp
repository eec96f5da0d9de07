/*
 * Handles a player's backpack: showing it, using and selling items, and changing the nickname.
 * Requests name a stack by its `packId`, which `stackOf` turns into the unit, and its static id
 * then tells `pay` what to take. Where something is given in return, the result of `pay` goes on
 * into `give`, whose result is put in the reply.
 */
#include "base/log.h"
#include "base/text.h"
#include "connector/actions/player_action.h"
#include "practice/answers.h"
#include "practice/answers/nickname.h"

#include <random>

namespace zizod::practice {
namespace {

// Matched against an item's `logicType1`; an item with another value is refused by `useItem`.
enum ItemLogic { PACK = 1, RENAME_CARD = 3, MORE_ROOM = 6 };

Ref<ZizodBackpackDto> backpack(Visit& visit) {
    const auto reply = make<ZizodBackpackDto>();
    reply->capacity = visit.account().capacity;
    // The reply gets a list of its own, but its entries refer to the same units as the account's.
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
std::vector<Ref<PackUnitDto>> contents(const World& world, const ZizodItemDto& pack, int packs) {
    static std::mt19937 chance(std::random_device{}());
    // "2:3" draws three entries from each pack; without the prefix the sample is as large as the
    // list, so it takes everything.
    const size_t drawn = pack.sundry.starts_with("2:") ? toWhole(pack.sundry.substr(2)) : pack.subUnits.size();
    // Keyed by static id, so equal items from several packs end up as one unit with the summed
    // count.
    std::map<int, int> counts;
    for (int i = 0; i < packs; ++i) {
        std::vector<Ref<PackUnitDto>> found;
        // Sampling is without replacement: one pack yields an entry at most once, but the next
        // pack may draw it again.
        std::ranges::sample(pack.subUnits, std::back_inserter(found), drawn, chance);
        for (const auto& unit : found) counts[unit->staticId] += unit->count;
    }
    std::vector<Ref<PackUnitDto>> units;
    for (const auto& [staticId, count] : counts) units.push_back(world.unit(staticId, count));
    return units;
}

Ref<ItemLogicResult> useItem(Visit& visit, const std::string& packId, int /*itemId*/, const Value& with) {
    const auto stack = as<ZizodPackItemDto>(stackOf(visit, packId));
    // A stack that isn't a `ZizodPackItemDto`, such as gear, counts as type 0 and falls through to
    // the refusal.
    switch (stack ? stack->item->logicType1 : 0) {
    case PACK: {
        const int count = toWhole(with["itemCount"].text(), 1);
        const auto result = make<ItemLogicResult>();
        // Paying comes before drawing and giving, so if `pay` throws, nothing has been handed out.
        const auto paid = visit.pay(stack->staticId, count);
        result->petOrItemDto = visit.give(contents(visit.world, *stack->item, count), paid);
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
        // The capacity is raised first and the new total, not the increase, goes into the reply.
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
    // The product is formed as a double because an int could overflow: 50000 pieces at 50000 make
    // 2500000000, above the int limit of 2147483647.
    reply->petOrItemDto =
        visit.give({visit.world.unit(ZizodItemDto::VirtualItem_Money, toWhole(double(price) * count))}, paid);
    return reply;
}

void changeNickName(Visit& visit, const std::string& nickname) {
    checkNickname(visit, nickname);
    // The name is set after the payment, so a throw from `pay` leaves the old one.
    visit.pay(ZizodItemDto::VirtualItem_Point, visit.config().CHANGE_NICK_NAME_NEED_POINT);
    visit.player().nickname = nickname;
}

} // namespace

void answerPlayer(Answers& answers) {
    answers.on(PlayerAction::backpack, backpack);
    answers.on(PlayerAction::useItem, useItem);
    answers.on(PlayerAction::sellItem2, sell);
    answers.on(PlayerAction::changeNickName, changeNickName);
    answers.on(PlayerAction::errorLog,
               [](Visit&, const std::string& report) { logLine("a client reports: " + report); });
}

} // namespace zizod::practice
