#pragma once

#include <string_view>

namespace zizod::fuzz {

/// Reads the input as the body of a stranger's line and as rich text, and lays that out. Throws only when it finds a
/// fault.
void chat(std::string_view input);

} // namespace zizod::fuzz
