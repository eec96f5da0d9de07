#pragma once

#include "messages/config.h"

#include <optional>
#include <string_view>

namespace zizod {

/// So much of a currency or an item, by its catalogue id.
struct Charge {
    int staticId = 0, count = 0;
};

/// Reads "0:40031:1", of which the first field means nothing.
Charge chargeOf(const std::string& setting);

/// The price of something that gets dearer with each purchase of the day. `prices` are joined by ","; the last one
/// repeats, and none at all is 0.
int risingPrice(std::string_view prices, int bought);

/// The diamonds of a price that reads like "0:2:280"; none when the text names no amount.
std::optional<int> diamondsIn(std::string_view price);

/// The amount of the first entry of a price text such as "1:0:500,2:0:20"; 0 when it can't be read.
int getMoneyCount(std::string_view price, char separator = ':');

/// The diamonds that the next purchase of stamina costs.
int staminaPrice(const ZizodConfigDto& config, int bought);
/// The same for attempts on the ladder.
int ladderAttemptPrice(const ZizodConfigDto& config, int bought);

} // namespace zizod
