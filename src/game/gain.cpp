#include "game/gain.h"

#include "game/data/back_pack_data_model.h"
#include "game/link/doubts.h"
#include "messages/item.h"
#include "ui/tip_win.h"

namespace zizod {

void gain(Ref<PetOrItemDto> bundle) {
    if (!bundle) return;
    // The backpack comes first, so that a fault in the showing can't lose the goods.
    stow(bundle);
    TipWin::goodsTween(bundle->addPackUnit);
}

void gain(ItemLogicResult& reply) {
    if (const auto room = as<ItemLogicResult_6>(reply)) BackPackDataModel::capacity(room->capacity);
    gain(reply.petOrItemDto);
}

void stow(const Ref<PetOrItemDto>& bundle) {
    if (bundle) BackPackDataModel::update(bundle->backpackChange);
}

void fetchHeroesAndBackpack() { Doubts::askServer(); }

} // namespace zizod
