/*
 * Reads prices and charges out of delimited setting texts; the stamina and ladder prices only
 * choose which setting risingPrice reads.
 */
#include "rules/prices.h"

#include "base/text.h"

#include <algorithm>

namespace zizod {

Charge chargeOf(const std::string& setting) {
    const auto fields = split(setting, ':');
    // A missing count means one piece: "0:40031" is one of item 40031.
    return {fields.size() > 1 ? toWhole(fields[1]) : 0, fields.size() > 2 ? toWhole(fields[2]) : 1};
}

int risingPrice(std::string_view prices, int bought) {
    const auto steps = wholeNumbers(prices, ',');
    // With "10,20,50", `bought` 0 costs 10, and 2 or more costs 50.
    return steps.empty() ? 0 : steps[std::clamp<int>(bought, 0, steps.size() - 1)];
}

std::optional<int> diamondsIn(std::string_view price) {
    const auto fields = split(price, ':');
    // -1 marks a missing amount, so 0 remains a valid price.
    const int amount = fields.size() < 3 ? -1 : toWhole(fields[2], -1);
    return amount < 0 ? std::nullopt : std::optional(amount);
}

int getMoneyCount(std::string_view price, char separator) {
    const auto fields = split(price.substr(0, price.find(',')), separator);
    if (fields.empty() || fields.size() > 3) return 0;
    // The amount is the last field, so "500", "0:500" and "1:0:500" all give 500.
    const auto count = trimmed(fields.back());
    return count.find_first_not_of("+-.0123456789") == count.npos ? toWhole(count) : 0;
}

int staminaPrice(const ZizodConfigDto& config, int bought) {
    return risingPrice(config.BUY_STRENGTH_NEED_POINT, bought);
}

int ladderAttemptPrice(const ZizodConfigDto& config, int bought) {
    return risingPrice(config.BUY_RIVAL_QUOTA_NEED_POINT, bought);
}

} // namespace zizod
