#pragma once

#include <string>

namespace zizod {

/// Seconds as "01:01:01". Hours go on beyond a day, fractions are dropped, and less than nothing is nothing.
std::string countDownFormat(double seconds);

} // namespace zizod
