#pragma once

#include <cstdint>
#include <ctime>
#include <string>

namespace zizod {

/// A moment since 1970 by the device's time zone.
std::tm localTime(int64_t seconds);

/// The same as text, by a pattern of `strftime`.
std::string localTime(int64_t seconds, const char* pattern);

} // namespace zizod
