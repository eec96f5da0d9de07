#pragma once

#include "messages/tables.h"

#include <string>

namespace zizod {

/// One way to foster a fate weapon, with its costs read out of the static row.
struct DestinedUtensilVO {
    explicit DestinedUtensilVO(const StaticFateWeaponFoster& row);

    int id = 0;
    std::string name;
    int items = 0; ///< Of the item that the constant `FATE_WEAPON_PAY_ITEM_ID` names.
    int gold = 0;
    int diamonds = 0;
};

} // namespace zizod
