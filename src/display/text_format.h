#pragma once

#include <cstdint>
#include <string>

namespace zizod {

/// Left or top, centre, right or bottom.
enum class Side { start, middle, end };

/// How words look.
struct TextFormat {
    /// A name that ends in "*" is the bitmap font registered without the star; all others are the shipped font.
    std::string font;
    double size = 12;
    uint32_t colour = 0;
    bool bold = false;
    Side align{};
    /// A rim round the shipped font's letters, this many units wide.
    double outline = 0;
    uint32_t outlineColour = 0x1B1030;

    bool operator==(const TextFormat&) const = default;
};

} // namespace zizod
