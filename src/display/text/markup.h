#pragma once

#include "display/geometry.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace zizod {

/// Characters, each with the colour that markup gave it.
struct StyledText {
    std::u32string characters;
    std::vector<std::optional<uint32_t>> colours;
    /// The characters that only keep room for a picture, with its size. Their line is at least as high.
    std::map<size_t, Point> gaps;

    void addPlain(std::string_view text);
    void addGap(Point size);
    /// Keeps no more than so many characters.
    void cut(size_t most);
};

StyledText readPlainText(std::string_view text);

/// Reads nested `<font color>`, `<br>` and character references. Other tags vanish; what is no tag stays as text.
StyledText readMarkup(std::string_view text);

/// Markup that reads as exactly this text.
std::string escapeMarkup(std::string text);

} // namespace zizod
