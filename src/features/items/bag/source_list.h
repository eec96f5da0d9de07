#pragma once

#include "controls/list.h"
#include "features/items/data/comfrom_data.h"

namespace zizod {

/// Between two rows.
constexpr double SOURCE_GAP = 15;

/// One place where something is to be had, as a row.
class SourcePanel : public Container {
public:
    explicit SourcePanel(ComfromData source);

    const ComfromData data;
};

/// Lists where a unit is to be had, or says that it is nowhere yet. `picked` gets the row that is tapped.
void showSources(Ref<List> list, const Ref<PackUnitDto>& unit, std::function<void(const ComfromData&)> picked);

/// Whether the player can follow a source's `event` now. If not, he is told why.
bool leadsOn(const ComfromData& source);

} // namespace zizod
