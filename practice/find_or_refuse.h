#pragma once

#include "practice/visit.h"

#include <algorithm>

namespace zizod::practice {

/// The one whose `key` is `value`. Without one the request is refused.
template<class Records, class Value, class Key>
std::ranges::range_value_t<Records> findOrRefuse(const Records& records, const Value& value, Key key,
                                                 const Refusal& refusal) {
    const auto found = std::ranges::find(records, value, key);
    if (found == std::ranges::end(records)) throw Refusal(refusal);
    return *found;
}

} // namespace zizod::practice
