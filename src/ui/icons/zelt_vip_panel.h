#pragma once

#include "views/ui101.h"

namespace zizod {

/// The badge of the platform's members, which stands left of a player's name.
class ZeltVipPanel : public UI101_L_panel_ZeltVipPanel {
public:
    /// Puts the badge of a player's record where the name stood, and moves the name aside. Call it once for a name;
    /// none for a player who is no member.
    template<class Player> static Ref<ZeltVipPanel> getSelf(const Ref<DisplayObject>& name, const Ref<Player>& player) {
        if (!player || player->zelt_vip_level <= 0) return {};
        return make<ZeltVipPanel>(*name, player->zelt_vip_level, player->is_super_zelt_vip, player->is_zelt_year_vip);
    }

    ZeltVipPanel(DisplayObject& name, int memberLevel, bool super, bool yearly);
};

} // namespace zizod
