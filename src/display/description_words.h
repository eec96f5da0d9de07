#pragma once

#include "display/blend.h"

#include <charconv>
#include <cstdint>
#include <optional>
#include <string_view>

/// The words that descriptions of particles and skeletons share. What is written otherwise gives none.
namespace zizod {

/// "#rrggbb".
inline std::optional<uint32_t> colourNamed(std::string_view text) {
    const char* const end = text.data() + text.size();
    uint32_t colour = 0;
    if (text.size() != 7 || text[0] != '#' || std::from_chars(&text[1], end, colour, 16).ptr != end) return {};
    return colour;
}

inline std::optional<Blend> blendNamed(std::string_view text) {
    if (text == "normal") return Blend::normal;
    if (text == "add") return Blend::add;
    if (text == "screen") return Blend::screen;
    return {};
}

} // namespace zizod
