/*
 * Checks using, selling and merging items, and how the backpack divides them into stacks. Refused
 * requests must leave money and items alone, and a ticket counts only for the day of its use. The
 * stack test skips the requests and calls give and pay on Ann's visit directly, with a backpack
 * made so small that the room runs out.
 */
#include "practice/realm_fixture.h"

#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "practice/answers/item_use.h"

namespace zizod {
namespace {

using practice::Errors;

struct Items : RealmFixture {
    Items() { login("veteran"); }

    practice::Visit& veteran() { return visitOf("veteran"); }
    // Takes the first stack of the kind. The search result is used unchecked, so the veteran must
    // own at least one.
    std::string packIdOf(int staticId) {
        return (*std::ranges::find(veteran().account().packs, staticId, &PackUnitDto::staticId))->packId;
    }
    auto use(int itemId) { return PlayerAction::useItem(packIdOf(itemId), itemId); }
};

TEST_F(Items, WhatIsRefusedCostsNothing) {
    // With the capacity already at its maximum, the item 40016 has nothing left to enlarge and is
    // refused. The money is set too low for merging 50201.
    veteran().account().capacity = veteran().config().PET_COLUMN_MAX;
    veteran().player().money = 2999;
    // Adds money and the sizes of the stacks into one number, so that a payment for a refused
    // request would lower it.
    const auto pieces = [this] {
        int sum = veteran().player().money;
        for (const auto& stack : veteran().account().packs) sum += stack->count;
        return sum;
    };
    const int before = pieces();
    // The first case names a stack of 43001 but claims it holds 43003; the two must agree. Selling
    // 7 is more than there are, and selling 0 is refused too.
    const std::pair<GeneralRequest, int> cases[] = {
        {PlayerAction::useItem(packIdOf(43001), 43003), Errors::ITEM_ID_IS_ERROR},
        {use(42051), Errors::ZIZOD_ITEM_CAN_NOT_USE},
        {use(40015), Errors::PARAM_IS_NULL_OR_ERROR},
        {use(40016), Errors::BACKPACK_CAPACITY_MAX},
        {PlayerAction::sellItem2(packIdOf(43001), 7), Errors::ZIZOD_ITEM_NOT_ENOUGH},
        {PlayerAction::sellItem2(packIdOf(43001), 0), Errors::PARAM_IS_NULL_OR_ERROR},
        {PlayerAction::sellItem2(packIdOf(40015), 1), Errors::ZIZOD_ITEM_CAN_NOT_USE},
        {PetAction::mergeRune(50101), Errors::RUNE_NOT_EXIST},
        {PetAction::mergeRune(43001), Errors::RUNE_NOT_EXIST},
        {PetAction::mergeRune(50301), Errors::RUNE_MERGE_ITME_NOT_ENOUGH},
        {PetAction::mergeRune(50201), Errors::MONEY_NOT_ENOUGH},
    };
    for (const auto& [request, error] : cases) EXPECT_EQ(errorOf(request), error) << request.action;
    EXPECT_EQ(pieces(), before);
}

TEST_F(Items, ADuelTicketCountsForItsDay) {
    replyTo(use(40033));
    EXPECT_EQ(practice::duelTicketsUsed(veteran()), 1);
    EXPECT_EQ(veteran().owned(40033), 1);
    skip(std::chrono::hours(24));
    // The use is forgotten on the next day, without the ticket coming back.
    EXPECT_EQ(practice::duelTicketsUsed(veteran()), 0);
}

TEST_F(Items, StacksEndAndNothingIsLostWhenNoPlaceIsLeft) {
    constexpr int POTION = 40011, MOST = 999;
    login("ann");
    practice::Visit& ann = visitOf("ann");
    auto& packs = ann.account().packs;
    const auto sizes = [&] {
        std::vector<int> found;
        for (const auto& stack : packs)
            if (stack->staticId == POTION) found.push_back(stack->count);
        return found;
    };
    // One of Ann's stacks is the potion she starts with; the rest are others. The capacity below
    // thus leaves room for three stacks of potions.
    const auto others = packs.size() - 1;
    ann.account().capacity = others + 3;
    // Makes 2003 in all, whatever she had before: two full stacks of 999 and one of 5.
    ann.give(POTION, 2 * MOST + 5 - ann.owned(POTION));
    EXPECT_THAT(sizes(), testing::ElementsAre(MOST, MOST, 5));
    // The small stack goes first: 5 come from it, which removes it, and the sixth from the first
    // full one.
    ann.pay(POTION, 6);
    EXPECT_THAT(sizes(), testing::ElementsAre(MOST - 1, MOST));
    // Now 1997 + 2997 = 4994 potions have to fit into three places, although three full stacks
    // hold only 2997. The surplus goes beyond the usual size of a stack and is not dropped.
    ann.give(POTION, 3 * MOST);
    EXPECT_EQ(sizes().size(), 3);
    EXPECT_EQ(ann.owned(POTION), 5 * MOST - 1);
    ann.give(40012, 1);
    EXPECT_EQ(ann.owned(40012), 1) << "a new kind finds its place in a full backpack, too";
}

} // namespace
} // namespace zizod
