#include "game/gain.h"

#include "game/data/back_pack_data_model.h"
#include "ui/tip_win.h"

namespace zizod {

void gain(Ref<PetOrItemDto> bundle) {
    if (!bundle) return;
    // The backpack comes first, so that a fault in the showing can't lose the goods.
    BackPackDataModel::instance().update(bundle->backpackChange);
    TipWin::goodsTween(bundle->addPackUnit);
}

} // namespace zizod
