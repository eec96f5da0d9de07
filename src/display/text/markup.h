#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace zizod {

/// Characters, each with the colour that markup gave it.
struct StyledText {
    std::u32string characters;
    std::vector<std::optional<uint32_t>> colours;
};

StyledText readPlainText(std::string_view text);

/// Reads nested `<font color>`, `<br>` and character references. Other tags vanish; what is no tag stays as text.
StyledText readMarkup(std::string_view text);

} // namespace zizod
