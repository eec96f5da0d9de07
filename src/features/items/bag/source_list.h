#pragma once

#include "controls/list.h"
#include "features/common/destinations.h"
#include "messages/backpack.h"

namespace zizod {

/// Between two rows.
constexpr double SOURCE_GAP = 15;

/// Where an item or a rune is to be had; nowhere for any other unit.
std::vector<Destination> sourcesOf(const Ref<PackUnitDto>& unit);
/// Lists them, or says that there is none yet. A tap on an open one leads there, after `leave`; any other says why not.
void showSources(Ref<List> list, const Ref<PackUnitDto>& unit, std::function<void()> leave = {});

} // namespace zizod
