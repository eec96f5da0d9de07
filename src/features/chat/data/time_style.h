#pragma once

#include <string>

namespace zizod {

struct TimeStyle {
    /// A span as "1天2:3:4": days, hours, minutes and seconds.
    static std::string timeToString(int seconds);
};

} // namespace zizod
