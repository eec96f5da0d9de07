#include "ui/effects/common_util.h"

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/equip.h"
#include "messages/item.h"
#include "messages/pet.h"

namespace zizod {

int CommonUtil::getQualityByObject(Ref<Counted> record) {
    const auto qualityOf = [](const auto& part) { return part ? part->quality : 0; };
    if (const auto hero = as<PetDto>(record)) return qualityOf(hero->quality);
    if (const auto item = as<ZizodPackItemDto>(record)) return qualityOf(item->item);
    if (const auto rune = as<PackRuneDto>(record)) return qualityOf(rune->rune);
    if (const auto unit = as<BattleMemberUnitDto>(record)) return unit->quality;
    if (const auto equipment = as<EquipDto>(record)) return equipment->quality;
    return qualityOf(as<ZizodItemDto>(record));
}

} // namespace zizod
