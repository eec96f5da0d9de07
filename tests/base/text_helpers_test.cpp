/*
 * Tests the helpers for texts, split lists, caching and numbers, mostly at the edges: empty,
 * malformed or overflowing input. Where cases are many they stand in a table that a loop runs
 * through. The expected values fix some odd habits of these helpers, so a change that looks like a
 * tidy-up may fail here.
 */
#include "base/count_down_format.h"
#include "base/lru_cache.h"
#include "base/math_util.h"
#include "base/split.h"
#include "base/string_utils.h"
#include "base/text_kinds.h"

#include <gmock/gmock.h>

#include <set>

namespace zizod {
namespace {

using namespace StringUtils;
using testing::ElementsAre;
using testing::Pair;

// In the date patterns "ss" stands for minutes and "mm" for seconds: 3725 seconds are 1 hour, 2
// minutes and 5 seconds, and "hh:ss:mm" gives "1:2:5". The full day before them is left out when
// the pattern has no "yy". `format` doesn't look again at text it has put in, and leaves a
// placeholder without an argument as it stands. `uintToChineseNumber(100)` adds nothing to its
// line, as the numbers end at 99.
TEST(StringUtils, MakesTheTextsThatScreensShow) {
    const std::pair<std::string, const char*> cases[] = {
        {format("{0}/{1}", 3, 10), "3/10"},
        {format("{1}{0}{1}", "{1}", 0.5), "0.5{1}0.5"},
        {format("{2} {x} {} {0", 1), "{2} {x} {} {0"},
        {format("{99999999999999999999}", 1), "{99999999999999999999}"},
        {renewZero("7", 3), "007"},
        {renewZero("1234", 3), "1234"},
        {simpleDateFormat(90061, "yy天hh:ss:mm", true), "01天01:01:01"},
        {simpleDateFormat(86400 + 3725, "hh:ss:mm"), "1:2:5"},
        {countDownFormat(59.9), "00:00:59"},
        {countDownFormat(3661), "01:01:01"},
        {countDownFormat(360000), "100:00:00"},
        {countDownFormat(-5), "00:00:00"},
        {htmlFontColorCheck("<font color=#ff0>a</font><font color='#00f'>b<font color=#1"),
         "<font color='#ff0'>a</font><font color='#00f'>b<font color=#1"},
        {ignoreEmoji("星😀a☀"), "星口a口"},
        {ignoreEmoji("星🚀", ""), "星"},
        {limitStringLengthByByteCount("abcdef", 4), "abcd..."},
        {limitStringLengthByByteCount("中文字", 3), "中..."},
        {limitStringLengthByByteCount("ab", 3), "ab"},
        {changeToBj("Ａ！　中"), "A! 中"},
        {changeToQj("A! 中"), "Ａ！　中"},
        {judge("a中é文"), "'中' '文' "},
        {uintToChineseNumber(0) + uintToChineseNumber(10) + uintToChineseNumber(11), "零十十一"},
        {uintToChineseNumber(20) + uintToChineseNumber(99) + uintToChineseNumber(100), "二十九十九"},
    };
    for (const auto& [made, expected] : cases) EXPECT_EQ(made, expected);
}

TEST(StringUtils, MeasuresNamesAndReadsTheirDigits) {
    EXPECT_EQ(getStrActualLen("abé中"), 5);
    EXPECT_EQ(getStrActualLen("😀"), 4);
    // Digits are gathered across the letters between them, none at all gives 0, and too many stop
    // at the largest int.
    EXPECT_EQ(getNumFromStr("a1b2"), 12);
    EXPECT_EQ(getNumFromStr("btn"), 0);
    EXPECT_EQ(getNumFromStr("x99999999999"), INT32_MAX);
}

TEST(StringUtils, SplitsMarkupIntoVisibleLetters) {
    // An opening tag goes with the letter after it and a closing tag with the letter before it.
    // Tags without a letter yield nothing, and a "<" that never closes counts as a letter.
    EXPECT_THAT(splitHtml("<b>星b</b>c"), ElementsAre("<b>星", "b</b>", "c"));
    EXPECT_THAT(splitHtml("<b></b>"), ElementsAre());
    EXPECT_THAT(splitHtml("a<b"), ElementsAre("a", "<", "b"));
}

// Some tests look at the whole text and others at a part: `isEmail` finds an address within a
// sentence and `isNumber` is content with a number at the start. "a[" is there because "[" follows
// "Z" in ASCII, so a range from A to z would let it through.
TEST(StringUtils, TellsKindsOfText) {
    const struct {
        bool (*test)(std::string_view);
        std::vector<const char*> yes, no;
    } cases[] = {
        {isEmail, {"to a.b@c-d.example.org!"}, {"", "@a.org", "a@org", "a@b.c"}},
        {isNumber, {" -12px", "0x1F"}, {"", "-", "px1"}},
        {isInteger, {" +12 "}, {"1.5", "1 2"}},
        {isDouble, {"-1.5", "2"}, {"1.", ".5", "1.5x"}},
        {isEnglish, {" Az "}, {"", "a1", "a["}},
        {isChinese, {"星牌"}, {"星a", " "}},
        {hasChineseChar, {"a星"}, {"aé"}},
        {isURL, {" HTTP://a.example/x"}, {"https://a.example", "http://a", "http://a.example/<"}},
    };
    for (const auto& [test, yes, no] : cases) {
        for (const char* text : yes) EXPECT_TRUE(test(text)) << text;
        for (const char* text : no) EXPECT_FALSE(test(text)) << text;
    }
}

TEST(StringUtils, EncodesEachUnitByItself) {
    const std::u16string units = {u'a', 0, u'é', u'中', 0xD83D};
    // Zero takes two bytes, C0 80, so the result has no zero byte. The lone surrogate D83D is
    // encoded like any other unit, as ED A0 BD.
    EXPECT_EQ(utf16to8(units), "a\xC0\x80é中\xED\xA0\xBD");
    // The stray byte in front and the cut-off one at the end are dropped, and the units between
    // them survive the round trip.
    EXPECT_EQ(utf8to16("\x80" + utf16to8(units) + "\xE4"), units);
}

TEST(SplitUtils, ReadsListsAndMaps) {
    using namespace SplitUtils;
    // Empty entries are skipped, the later 101 wins, a third part is ignored and a missing value
    // is empty.
    EXPECT_THAT(split2StringDictionary(";101,1;102;101,3,9;", ';', ','),
                ElementsAre(Pair("101", "3"), Pair("102", "")));
    EXPECT_THAT(split2IntStringDictionary("12:end;5:hit", ';', ':'), ElementsAre(Pair(5, "hit"), Pair(12, "end")));
    EXPECT_THAT(split2IntDictionary("1: -7x;2:x", ';', ':'), ElementsAre(Pair(1, -7), Pair(2, 0)));
    // An empty number between commas is 0 and an empty row in the middle stays, but the empty rows
    // at the end are dropped.
    EXPECT_EQ(split2IntArray2("1,,2;;3;;", ';', ','), (std::vector<std::vector<int>>{{1, 0, 2}, {}, {3}}));
}

TEST(LRUCache, EvictsTheOldestBeforeANewKeyEnters) {
    std::string held, evicted;
    // The cache asks the first function whether there is too much and tells the second what goes;
    // the count itself is kept in `held`, out here.
    LRUCache<char, int> cache([&] { return held.size() > 2; },
                              [&](char key) {
                                  std::erase(held, key);
                                  evicted += key;
                              });
    for (const char key : std::string("abcad")) {
        // The data are the sizes at that moment: 0 for a, 1 for b, 2 for c. The second a passes 3
        // but keeps its 0 and only becomes newer, so b is the oldest when d needs room.
        cache.refresh(key, static_cast<int>(held.size()));
        if (held.find(key) == held.npos) held += key;
    }
    EXPECT_EQ(evicted, "b");
    EXPECT_EQ(*cache.getData('a'), 0);
    EXPECT_EQ(cache.getData('b'), nullptr);
    // Empties the cache from the oldest on: c, a, d. Reading a with `getData` above did not make
    // it newer.
    while (cache.removeCacheElement()) {
    }
    EXPECT_EQ(evicted, "bcad");
}

TEST(MathUtil, DealsAndDrawsWithinItsBounds) {
    // The shares are running totals, rounded down: 10 / 3 = 3, 20 / 3 = 6, 30 / 3 = 10. With
    // INT32_MAX the product 2 x INT32_MAX must not overflow.
    EXPECT_THAT(MathUtil::dealSeveral(10, 3), ElementsAre(3, 6, 10));
    EXPECT_THAT(MathUtil::dealSeveral(INT32_MAX, 2), ElementsAre(INT32_MAX / 2, INT32_MAX));
    EXPECT_THAT(MathUtil::dealSeveral(0, 3), ElementsAre());
    // The sum is one above INT32_MAX and wraps round to the smallest int.
    EXPECT_EQ(MathUtil::sum({INT32_MAX, 2, -1}), INT32_MIN);
    std::set<int> picks, wholes;
    for (int draw = 0; draw < 1000; ++draw) {
        picks.insert(MathUtil::percentRandom(3));
        // The bounds may come in either order. The cast cuts off fractions, and the upper bound 7
        // is not reached, which leaves 5 and 6.
        wholes.insert(static_cast<int>(MathUtil::intervalRandom(7, 5)));
    }
    EXPECT_THAT(picks, ElementsAre(1, 2, 3));
    EXPECT_THAT(wholes, ElementsAre(5, 6));
}

} // namespace
} // namespace zizod
