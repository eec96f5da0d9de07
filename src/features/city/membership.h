#pragma once

#include "views/ui101.h"

namespace zizod {

/// What the city knows of the web platform's paid membership.
struct ZeltData {
    static constexpr auto GOT_GIFT = "ZeltPrivilgeWin.GOT_GIFT";

    /// The player has come through that platform.
    static bool isPlatform();
    /// A gift can be claimed.
    static bool hasTips();
};

/// A member's badge, which stands before the name.
class ZeltVipPanel : public UI101_L_panel_ZeltVipPanel {
public:
    /// Puts the badge of any record with the membership fields where the label begins, which gives up that room.
    /// None for whoever is no member.
    template<class Player> static Ref<ZeltVipPanel> before(Ref<DisplayObject> label, const Player& player) {
        if (player.zelt_vip_level <= 0) return {};
        return make<ZeltVipPanel>(*label, player.zelt_vip_level, player.is_super_zelt_vip, player.is_zelt_year_vip);
    }

    ZeltVipPanel(DisplayObject& label, int rank, bool super, bool yearly);
};

/// Lists a member's privileges for as long as the mouse rests on the object.
void explainMembershipOnHover(Ref<DisplayObject> object);

} // namespace zizod
