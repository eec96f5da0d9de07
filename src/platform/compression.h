#pragma once

#include <cstddef>
#include <string_view>

#include "base/text.h"

namespace zizod {

/// Unpacks a zlib stream. Throws when it is broken, cut short or holds more than `limit` bytes.
Bytes inflate(std::string_view packed, size_t limit);

/// Packs bytes as a zlib stream; levels go from 1 (fastest) to 12 (smallest).
Bytes deflate(std::string_view plain, int level = 6);

} // namespace zizod
