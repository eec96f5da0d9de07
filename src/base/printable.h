#pragma once

#include "base/text.h"

namespace zizod {

/// The text on one line and without a command for a terminal: a blank stands for each control character.
inline std::string printable(std::string_view text) {
    std::u32string points = decodeUtf8(text);
    for (char32_t& point : points)
        if (point < ' ' || (point >= 0x7F && point < 0xA0)) point = ' ';
    return encodeUtf8(points);
}

} // namespace zizod
