/*
 * Cuts a number of seconds into a readable span.
 */
#include "features/chat/data/time_style.h"

#include "shell/gettext.h"

namespace zizod {

// For 93784: 93784 / 86400 = 1, 26 % 24 = 2, 1563 % 60 = 3 and 93784 % 60 = 4. Nothing is padded
// with zeros.
std::string TimeStyle::timeToString(int seconds) {
    const std::string colon = gettext(":");
    return std::to_string(seconds / 86400) + gettext("天") + std::to_string(seconds / 3600 % 24) + colon +
           std::to_string(seconds / 60 % 60) + colon + std::to_string(seconds % 60);
}

} // namespace zizod
