#pragma once

namespace zizod {

/// What a player may type for others to read. Lengths are measured by `getStrActualLen`, texts not yet translated.
struct TypedText {
    int longest;
    const char *empty, *tooLong, *forbidden;
    int shortest = 1;
    const char* tooShort = "";
};

inline constexpr TypedText NICKNAME{14, "更改昵称不能为空！", "昵称不能大于7个字符或者14个字母",
                                    "昵称中包含敏感字！", 4, "昵称不能少于2个字符或者4个字母"};

} // namespace zizod
