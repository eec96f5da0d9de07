#pragma once

#include <sstream>
#include <string>

namespace zizod {

/// The bytes of "00 0E 09".
inline std::string hex(const std::string& text) {
    std::istringstream in(text);
    std::string bytes;
    for (int byte; in >> std::hex >> byte;) bytes += static_cast<char>(byte);
    return bytes;
}

} // namespace zizod
