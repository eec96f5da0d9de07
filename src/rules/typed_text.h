#pragma once

#include "rules/forbidden_words.h"

namespace zizod {

/// What a player may type for others to read. Lengths are measured by `getStrActualLen`, texts not yet translated.
struct TypedText {
    int longest;
    const char *empty, *tooLong, *forbidden;
    int shortest = 1;
    const char* tooShort = "";
    bool keepsBlanks = false; ///< Then those around it count, too, but for a single one alone.
};

inline constexpr TypedText NICKNAME{14,
                                    "更改昵称不能为空！",
                                    "昵称不能大于7个字符或者14个字母",
                                    "昵称中包含敏感字！",
                                    4,
                                    "昵称不能少于2个字符或者4个字母"};
/// Of a new role. Its limit is more generous than its text, since the names on offer can be long.
inline constexpr TypedText FIRST_NICKNAME{
    20, "请输入昵称", NICKNAME.tooLong, NICKNAME.forbidden, NICKNAME.shortest, NICKNAME.tooShort};

/// Whether it is too short or too long as it was typed: all that a client need know before it asks the server.
const char* lengthFaultIn(std::string_view text, const TypedText& rule);

/// What is stored of it: the text without the blanks around it, where the rule doesn't keep them.
std::string_view storedOf(std::string_view text, const TypedText& rule);

/// Why such a text is refused, not yet translated; null while it may be sent.
const char* faultIn(std::string_view text, const TypedText& rule, const ForbiddenWords& forbidden = ForbiddenWords());

} // namespace zizod
