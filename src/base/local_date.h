#pragma once

#include <cstdint>
#include <string>

namespace zizod {

/// The day of a moment since 1970 by the device's time zone, such as "2026-3-7".
std::string localDate(int64_t seconds, char separator);

} // namespace zizod
