#include "game/gain.h"

#include "game/data/back_pack_data_model.h"
#include "messages/item.h"
#include "ui/tip_win.h"

namespace zizod {

void gain(Ref<PetOrItemDto> bundle) {
    if (!bundle) return;
    // The backpack comes first, so that a fault in the showing can't lose the goods.
    BackPackDataModel::instance().update(bundle->backpackChange);
    TipWin::goodsTween(bundle->addPackUnit);
}

void gain(ItemLogicResult& reply) {
    if (const auto room = as<ItemLogicResult_6>(reply)) BackPackDataModel::instance().capacity(room->capacity);
    gain(reply.petOrItemDto);
}

} // namespace zizod
