/*
 * Parses a comma-separated price list into charges, skipping entries with fewer than three
 * colon-separated parts.
 */
#include "rules/fate_weapon.h"

#include "base/text.h"

namespace zizod {

std::vector<Charge> fateCosts(std::string_view list) {
    std::vector<Charge> costs;
    for (const auto& entry : split(list, ','))
        if (split(entry, ':').size() > 2) costs.push_back(chargeOf(entry));
    return costs;
}

} // namespace zizod
