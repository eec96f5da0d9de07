/*
 * Breaks the moment into local calendar fields without padding; a moment that can't be converted
 * gives an empty text.
 */
#include "base/local_date.h"

#include <ctime>

namespace zizod {

std::string localDate(int64_t seconds, char separator) {
    const std::time_t moment = seconds;
    std::tm day{};
    if (!localtime_r(&moment, &day)) return "";
    return std::to_string(day.tm_year + 1900) + separator + std::to_string(day.tm_mon + 1) + separator +
           std::to_string(day.tm_mday);
}

} // namespace zizod
