/*
 * Splits the whole seconds, held at 0 or above, into padded fields: 3661 gives 1, 1 and 1.
 */
#include "base/count_down_format.h"

#include "base/string_utils.h"

#include <algorithm>

namespace zizod {

std::string countDownFormat(double seconds) {
    using StringUtils::fullZero;
    const int left = std::max(toWhole(seconds), 0);
    return fullZero(left / 3600) + ":" + fullZero(left / 60 % 60) + ":" + fullZero(left % 60);
}

} // namespace zizod
