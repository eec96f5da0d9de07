#include "game/data/pack_unit.h"

namespace zizod {

PackClass getClass(const Ref<PackUnitDto>& unit) {
    if (const auto rune = runeOf(unit)) return rune->flashtype == 1 ? PackClass::rune : PackClass::other;
    const auto item = itemOf(unit);
    return item && item->flashtype >= 2 && item->flashtype <= 4 ? PackClass{item->flashtype} : PackClass::other;
}

Ref<ZizodItemDto> itemOf(const Ref<PackUnitDto>& unit) {
    const auto stack = as<ZizodPackItemDto>(unit);
    return stack ? stack->item : nullptr;
}

Ref<RuneDto> runeOf(const Ref<PackUnitDto>& unit) {
    const auto stack = as<PackRuneDto>(unit);
    return stack ? stack->rune : nullptr;
}

PackUnitVO::PackUnitVO(Ref<PackUnitDto> unit) : packUnit(unit) {
    if (const auto item = itemOf(unit)) {
        id = item->id;
        name = item->name;
        count = unit->count;
        quality = item->quality;
    } else if (const auto hero = as<PetDto>(unit)) {
        id = hero->staticId;
        name = hero->name;
        count = 1;
        quality = hero->quality ? hero->quality->quality : 0;
    } else if (const auto rune = runeOf(unit)) {
        id = unit->staticId;
        name = unit->name;
        count = unit->count;
        quality = rune->quality;
    }
}

} // namespace zizod
