#pragma once

namespace zizod {

/// Asks whether stamina or room in the backpack suffice, and tells the player when they don't.
struct ValidateUtil {
    /// Opens the stamina window when the player is short.
    static bool validateStrength(int needStrength);
    static bool validatePack();
};

} // namespace zizod
