/*
 * Tries the known record types one after another and reads the quality from the record itself or
 * from the part it wraps.
 */
#include "ui/quality.h"

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/equip.h"
#include "messages/item.h"
#include "messages/pet.h"

namespace zizod {

int qualityOf(Ref<Counted> record) {
    // Generic since the wrapped parts differ in type; a missing part counts as 0.
    const auto held = [](const auto& part) { return part ? part->quality : 0; };
    if (const auto hero = as<PetDto>(record)) return held(hero->quality);
    if (const auto item = as<ZizodPackItemDto>(record)) return held(item->item);
    if (const auto rune = as<PackRuneDto>(record)) return held(rune->rune);
    if (const auto unit = as<BattleMemberUnitDto>(record)) return unit->quality;
    if (const auto equipment = as<EquipDto>(record)) return equipment->quality;
    // An unknown type ends here too: the cast comes back empty, which gives 0.
    return held(as<ZizodItemDto>(record));
}

} // namespace zizod
