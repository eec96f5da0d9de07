/*
 * Checks typed names and notices for length, blanks and forbidden words by looking for a telling
 * part of the message that comes back.
 */
#include "rules/guild_rules.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

// A Chinese character counts as two half widths: ten of them make 20 and fit a first nickname,
// while one more digit makes 21 and is refused. For NICKNAME the edge lies between 14 and 15.
TEST(TypedText, IsMeasuredInHalfWidthsAndOnlyANoticeKeepsItsBlanks) {
    const ForbiddenWords forbidden("官方\n");
    const struct {
        const TypedText& rule;
        std::string text;
        const char* fault; ///< A part of it; null for a text that passes.
    } cases[] = {
        {FIRST_NICKNAME, "", "请输入"},
        {FIRST_NICKNAME, "    ", "请输入"},
        {FIRST_NICKNAME, "\u3000\u3000", "请输入"},
        {FIRST_NICKNAME, "\u200B\uFEFF\u00AD ", "请输入"},
        {FIRST_NICKNAME, "月\u3000", nullptr},
        {FIRST_NICKNAME, "abc ", "少于"},
        {FIRST_NICKNAME, "星牌", nullptr},
        {FIRST_NICKNAME, "一二三四五六七八九十", nullptr},
        {FIRST_NICKNAME, "一二三四五六七八九十1", "大于"},
        {NICKNAME, "一二三四五六七", nullptr},
        {NICKNAME, "一二三四五六七8", "大于"},
        {NICKNAME, "\u3000\u3000", "不能为空"},
        {NICKNAME, "官方客服", "敏感字"},
        {NICKNAME, "two\nlines", "敏感字"},
        {GUILD_NAME, "  一  ", nullptr},
        {GUILD_NOTICE, " ", "请填写"},
        {GUILD_NOTICE, "  ", nullptr},
    };
    for (const auto& [rule, text, fault] : cases) {
        const char* found = faultIn(text, rule, forbidden);
        // An empty part is found in any message, so this check alone catches a fault where none is
        // expected.
        EXPECT_EQ(bool(found), bool(fault)) << text;
        EXPECT_THAT(found ? found : "", testing::HasSubstr(fault ? fault : "")) << text;
    }
}

} // namespace
} // namespace zizod
