/*
 * Pins down how price texts are read, above all when a text is empty, malformed or asked beyond
 * its last step.
 */
#include "rules/prices.h"

#include <gtest/gtest.h>

namespace zizod {

TEST(Prices, RiseToTheLastStepAndStayThere) {
    const struct {
        const char* prices;
        int bought, expected;
    } cases[] = {{"50,100,200", 0, 50}, {"50,100,200", 2, 200}, {"50,100,200", 9, 200}, {"50,100", -1, 50}, {"", 3, 0}};
    for (const auto& [prices, bought, expected] : cases)
        EXPECT_EQ(risingPrice(prices, bought), expected) << prices << " after " << bought;
}

TEST(Prices, AreWrittenAsAKindAnIdAndAnAmount) {
    // An amount of 0 is a price, and so differs from a text without a readable one, which gives an
    // empty optional.
    const std::pair<const char*, std::optional<int>> cases[] = {
        {"0:2:280", 280}, {"0:2:280,0:1:5", 280}, {"0:2:0", 0}, {"", {}}, {"280", {}}, {"0:2:", {}}, {"0:2:abc", {}}};
    for (const auto& [text, diamonds] : cases) EXPECT_EQ(diamondsIn(text), diamonds) << text;
}

// Of one to three fields the last is the amount; four fields, or an amount that isn't wholly a
// number, give 0. Blanks are cut off and 7.9 loses its fraction.
TEST(Prices, TellTheAmountOfTheirFirstEntry) {
    const std::pair<const char*, int> cases[] = {{"1:0:500", 500}, {"2:300", 300}, {"1:0:500,2:0:20", 500},
                                                 {"500", 500},     {"1:2:3:4", 0}, {"1:0:abc", 0},
                                                 {"1:0: 7.9 ", 7}, {"", 0},        {"1:12x", 0}};
    for (const auto& [text, count] : cases) EXPECT_EQ(getMoneyCount(text), count) << text;
    EXPECT_EQ(getMoneyCount("3|7", '|'), 7);
}

} // namespace zizod
