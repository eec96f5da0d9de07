/*
 * Holds what the equipment panels share: taking over the selected records, carrying a reply into
 * roster, preview cache and backpack, and wording a price in gold.
 */
#include "features/items/equipment/equip_panel.h"

#include "game/data/back_pack_data_model.h"
#include "game/data/equip_data_model.h"
#include "game/data/pet_team_data.h"
#include "game/pack_icon_count_panel.h"
#include "game/price.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"

namespace zizod {

void ITranControl::update(Ref<PetDto> hero, Ref<EquipDto> piece) {
    hero_ = std::move(hero);
    piece_ = std::move(piece);
    fill();
}

// The preview comes between the two: a changed piece drops it, and who hears of the backpack looks for it.
void takePiece(int heroId, const Ref<EquipDto>& piece, const Ref<BackpackChangeDto>& change,
               const Ref<EquipDto>& preview) {
    // If the hero has left the roster or the reply has no piece, only the backpack's change is
    // applied.
    if (const auto hero = PetTeamData::getPetByStaticId(heroId); hero && piece) {
        replaceBy(&EquipDto::part, hero->equips, piece);
        PetTeamData::updatePets({hero});
        if (preview) EquipDataModel::pushEquipToCache(preview, *hero);
    }
    // Without a change an empty one is passed, so the backpack's update runs after every reply.
    BackPackDataModel::update(change ? change : make<BackpackChangeDto>());
}

Ref<BackpackChangeDto> changeIn(const Ref<PetOrItemDto>& bundle) { return bundle ? bundle->backpackChange : nullptr; }

std::string goldCostText(int amount) {
    return redUnless(affordable(gold(amount)), gettext("x") + std::to_string(amount));
}

} // namespace zizod
