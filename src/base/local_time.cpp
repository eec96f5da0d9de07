/*
 * Converts by the device's zone and formats into 100 characters; a result that doesn't fit with
 * its closing null comes back empty.
 */
#include "base/local_time.h"

#include <array>

namespace zizod {

std::tm localTime(int64_t seconds) {
    const std::time_t moment = seconds;
    std::tm parts{};
    localtime_r(&moment, &parts);
    return parts;
}

std::string localTime(int64_t seconds, const char* pattern) {
    const std::tm parts = localTime(seconds);
    std::array<char, 100> text{};
    return {text.data(), std::strftime(text.data(), text.size(), pattern, &parts)};
}

} // namespace zizod
