/*
 * Tests the basic text functions and `Value` on input that is malformed, hostile to a terminal or
 * simply absent.
 */
#include "base/printable.h"
#include "base/text.h"
#include "base/value.h"

#include <gtest/gtest.h>

namespace zizod {
namespace {

// A bad sequence gives one replacement character, not one per byte, whether it is cut short,
// overlong (C0 AF), a surrogate (ED A0 80) or a stray byte. In "\xE6z" the z is kept.
TEST(Text, MalformedUtf8BecomesReplacementCharacters) {
    const std::pair<std::string, std::u32string> cases[] = {
        {"aé星🂡", U"aé星🂡"},     {"\xE6\x98", U"\uFFFD"},     {"\xE6z", U"\uFFFDz"},
        {"\xC0\xAF", U"\uFFFD"}, {"\xED\xA0\x80", U"\uFFFD"}, {"\x80", U"\uFFFD"},
    };
    for (const auto& [bytes, points] : cases) EXPECT_EQ(decodeUtf8(bytes), points);
    EXPECT_EQ(encodeUtf8(U"aé星🂡"), "aé星🂡");
}

TEST(Text, NothingPrintedCommandsATerminal) {
    // Each control character becomes one space, including U+009B, which some terminals take for
    // ESC and "[" in one. What followed it stays as harmless text.
    EXPECT_EQ(printable("星\r\nweb: x\t\x1B[31m\x7F\u009B2J"), "星  web: x  [31m  2J");
}

TEST(Text, NumbersAreReadAsFarAsTheyGo) {
    // Fractions are cut towards zero, trailing text is ignored and 1e30 stops at the largest int.
    // The fallback -1 appears where no number can be read.
    const std::pair<const char*, int> cases[] = {
        {" 12 ", 12}, {"-3.9", -3}, {"0xFF", 255}, {"7级", 7}, {"", -1}, {"nan", -1}, {"1e30", 2147483647},
    };
    for (const auto& [text, number] : cases) EXPECT_EQ(toWhole(text, -1), number) << text;
}

TEST(Value, CopiesShareTheirListsAndReadingNeverFails) {
    Value first = Value::map({{"ids", Value::list({1, 2.0})}, {"name", "星"}});
    Value second = first;
    second.set("on", true);
    // `second` was changed, but both refer to the same map.
    EXPECT_TRUE(first["on"].flag());
    EXPECT_EQ(first["ids"], Value::list({1.0, 2}));
    EXPECT_EQ(first["ids"][0].toText(), "1");
    // Looking into a text or past the end gives nothing instead of throwing, so the fallback 9
    // comes through.
    EXPECT_EQ(first["name"]["deeper"][5].whole(9), 9);
}

} // namespace
} // namespace zizod
