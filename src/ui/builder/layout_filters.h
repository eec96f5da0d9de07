#pragma once

#include "display/filter.h"
#include "ui/layout/node.h"

namespace zizod {

/// The first entry of a node's `filters` that is one; none when there is none.
Ref<Filter> createObjectFilter(const Node& node);

/// All entries of a text node's `filters`, as they act on its letters.
std::vector<Ref<Filter>> createTextFilters(const Node& node);

/// The tint or brightness of a node's `colorMode`; none for any other mode.
Ref<Filter> createColourModeFilter(const Node& node);

} // namespace zizod
