#pragma once

#include "messages/pet.h"
#include "rules/prices.h"

#include <vector>

namespace zizod {

/// One of the numbers that a fate weapon adds to its hero. A weapon whose `cap` for it is 0 doesn't have it.
struct FateNumber {
    int32_t FateWeaponDto::*value, FateWeaponDto::*cap;
    int32_t FateWeaponDto::*pending;            ///< What keeping the last result would add.
    int32_t FateWeaponDto::*multiple = nullptr; ///< The luckiest multiple of the last result; some have none.
};

/// In the order of their ids, in which they are also shown.
inline constexpr FateNumber FATE_NUMBERS[] = {
    {&FateWeaponDto::attack, &FateWeaponDto::attackMax, &FateWeaponDto::fosterAttack, &FateWeaponDto::critAttack},
    {&FateWeaponDto::hp, &FateWeaponDto::hpMax, &FateWeaponDto::fosterHp, &FateWeaponDto::critHp},
    {&FateWeaponDto::armor, &FateWeaponDto::armorMax, &FateWeaponDto::fosterArmor, &FateWeaponDto::critArmor},
    {&FateWeaponDto::backHp, &FateWeaponDto::backHpMax, &FateWeaponDto::fosterBackHp, &FateWeaponDto::critBackHp},
    {&FateWeaponDto::critDef, &FateWeaponDto::critDefMax, &FateWeaponDto::fosterCritDef},
    {&FateWeaponDto::critHurt, &FateWeaponDto::critHurtMax, &FateWeaponDto::fosterCritHurt},
};

/// What a fostering or a higher rank costs: reads "0:40041:20,0:1:50000". An entry without an amount is none.
std::vector<Charge> fateCosts(std::string_view list);

} // namespace zizod
