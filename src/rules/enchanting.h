#pragma once

#include "messages/pet.h"

namespace zizod {

/// The experience that one unit of a stack gives to the gear that it is fed to; 0 for what is no material.
inline int runeExperience(const Ref<PackUnitDto>& unit) {
    if (const auto gear = as<PackRuneDto>(unit)) return gear->rune ? gear->rune->costExp : 0;
    const auto items = as<ZizodPackItemDto>(unit);
    return items && items->item ? items->item->costRuneExp : 0;
}

} // namespace zizod
