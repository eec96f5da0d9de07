#pragma once

#include "messages/tables.h"

#include <string>

namespace zizod {

/// One way to foster a fate weapon, with what one fostering costs.
struct DestinedUtensilVO {
    DestinedUtensilVO() = default;
    explicit DestinedUtensilVO(const StaticFateWeaponFoster& row);

    int id = -1;
    std::string name;
    int duPay = 0; ///< Of the fate item, which the constant `FATE_WEAPON_PAY_ITEM_ID` names.
    int moneyPay = 0, pointPay = 0;
};

/// The rules of fostering fate weapons that the client checks itself.
struct DestinedUtensilUtil {
    /// Without a name and for nothing when the server's table lacks it.
    static DestinedUtensilVO option(int id);
    /// Whether the player can pay for so many fosterings; tells them what is missing first.
    static bool isHaveItems(int optionId, int times = 1);
    /// How many fate items the player holds.
    static int heldItems();

    /// The free fosterings that are left today.
    static int freeCount();
    /// Notes whether any are left, and returns what `isHaveFree` says then.
    static bool checFree();
    /// Whether there has been a free fostering at any check since the login, also when none is left now.
    static bool isHaveFree();
};

} // namespace zizod
