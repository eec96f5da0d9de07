#include "game/gain.h"

#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "messages/item.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/tip_win.h"

namespace zizod {

void gain(Ref<PetOrItemDto> bundle) {
    if (!bundle) return;
    // The backpack comes first, so that a fault in the showing can't lose the goods.
    stow(bundle);
    TipWin::goodsTween(bundle->addPackUnit);
}

void gain(ItemLogicResult& reply) {
    if (const auto room = as<ItemLogicResult_6>(reply)) BackPackDataModel::instance().capacity(room->capacity);
    gain(reply.petOrItemDto);
}

void stow(const Ref<PetOrItemDto>& bundle) {
    if (bundle) BackPackDataModel::instance().update(bundle->backpackChange);
}

void fetchHeroesAndBackpack() {
    if (!PlayerInfo::playerDto()) return;
    ask(PetAction::myPets()).apply([](MyPets& reply) {
        if (reply.pets) PetTeamData::updataPetDto(reply.pets->itemsOf<PackUnitDto>());
    });
    ask(PlayerAction::backpack()).apply([](auto& reply) {
        BackPackDataModel::instance().backpackReceive(reply);
        post(PackListEvent::BACK_UPDATA);
    });
}

} // namespace zizod
