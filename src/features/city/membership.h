#pragma once

#include "display/display_object.h"

namespace zizod {

/// What the city knows of the web platform's paid membership.
struct ZeltData {
    static constexpr auto GOT_GIFT = "ZeltPrivilgeWin.GOT_GIFT";

    /// The player has come through that platform.
    static bool isPlatform();
    /// A gift can be claimed.
    static bool hasTips();
};

/// Lists a member's privileges for as long as the mouse rests on the object.
void explainMembershipOnHover(Ref<DisplayObject> object);

} // namespace zizod
