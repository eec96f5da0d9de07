#include "base/count_down_format.h"
#include "base/lru_cache.h"
#include "base/math_util.h"
#include "base/split.h"
#include "base/string_utils.h"

#include <gmock/gmock.h>

#include <set>

namespace zizod {
namespace {

using namespace StringUtils;
using testing::ElementsAre;
using testing::Pair;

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
    };
    for (const auto& [made, expected] : cases) EXPECT_EQ(made, expected);
}

TEST(StringUtils, MeasuresNamesAndReadsTheirDigits) {
    EXPECT_EQ(getStrActualLen("abé中"), 5);
    EXPECT_EQ(getStrActualLen("😀"), 4);
    EXPECT_EQ(getNumFromStr("a1b2"), 12);
    EXPECT_EQ(getNumFromStr("btn"), 0);
    EXPECT_EQ(getNumFromStr("x99999999999"), INT32_MAX);
}

TEST(StringUtils, SplitsMarkupIntoVisibleLetters) {
    EXPECT_THAT(splitHtml("<b>星b</b>c"), ElementsAre("<b>星", "b</b>", "c"));
    EXPECT_THAT(splitHtml("<b></b>"), ElementsAre());
    EXPECT_THAT(splitHtml("a<b"), ElementsAre("a", "<", "b"));
}

TEST(SplitUtils, ReadsListsAndMaps) {
    using namespace SplitUtils;
    EXPECT_THAT(split2IntStringDictionary("12:end;5:hit", ';', ':'), ElementsAre(Pair(5, "hit"), Pair(12, "end")));
    EXPECT_THAT(split2IntDictionary("1: -7x;2:x", ';', ':'), ElementsAre(Pair(1, -7), Pair(2, 0)));
    EXPECT_EQ(split2IntArray2("1,,2;;3;;", ';', ','), (std::vector<std::vector<int>>{{1, 0, 2}, {}, {3}}));
}

TEST(LRUCache, EvictsTheOldestBeforeANewKeyEnters) {
    std::string held, evicted;
    LRUCache<char, int> cache([&] { return held.size() > 2; },
                              [&](char key) {
                                  std::erase(held, key);
                                  evicted += key;
                              });
    for (const char key : std::string("abcad")) {
        cache.refresh(key, static_cast<int>(held.size()));
        if (held.find(key) == held.npos) held += key;
    }
    EXPECT_EQ(evicted, "b");
    EXPECT_EQ(*cache.getData('a'), 0);
    EXPECT_EQ(cache.getData('b'), nullptr);
    while (cache.removeCacheElement()) {
    }
    EXPECT_EQ(evicted, "bcad");
}

TEST(MathUtil, DrawsWithinItsBounds) {
    EXPECT_EQ(MathUtil::sum({INT32_MAX, 2, -1}), INT32_MIN);
    std::set<int> picks, wholes;
    for (int draw = 0; draw < 1000; ++draw) {
        picks.insert(MathUtil::percentRandom(3));
        wholes.insert(static_cast<int>(MathUtil::intervalRandom(7, 5)));
    }
    EXPECT_THAT(picks, ElementsAre(1, 2, 3));
    EXPECT_THAT(wholes, ElementsAre(5, 6));
}

} // namespace
} // namespace zizod
