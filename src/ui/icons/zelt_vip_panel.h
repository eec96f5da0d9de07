#pragma once

#include "shell/records/player_info.h"
#include "views/ui101.h"

namespace zizod {

/// The badge of the platform's members, which stands left of a player's name.
class ZeltVipPanel : public UI101_L_panel_ZeltVipPanel {
public:
    /// The badge of whatever shows a player, by default the one who is signed in; none when he is no member. The first
    /// call puts it where his name stands, if that is given, and moves the name aside. Later calls for the same owner
    /// only bring it up to date.
    template<class Player = const ZizodPlayerDto>
    static Ref<ZeltVipPanel> getSelf(DisplayObject& owner, const Ref<DisplayObject>& name = {},
                                     const Ref<Player>& player = PlayerInfo::playerDto()) {
        if (!player || player->zelt_vip_level <= 0) return {};
        const auto held = cached(owner), badge = held ? held : make<ZeltVipPanel>();
        badge->updata(player);
        if (!held) badge->belongTo(owner, name);
        return badge;
    }
    /// The owner's next badge is a new one. The end of the owner does the same.
    static void disposeFormChace(const DisplayObject& owner);

    ZeltVipPanel() { touchable(false); }

    template<class Player = const ZizodPlayerDto> void updata(const Ref<Player>& player = PlayerInfo::playerDto()) {
        constexpr unsigned SUPER_MEMBERS_FROM = 18;
        level->select(int(player->zelt_vip_level + (player->is_super_zelt_vip ? SUPER_MEMBERS_FROM : 0)));
        isYear->visible(player->is_zelt_year_vip);
    }

private:
    static Ref<ZeltVipPanel> cached(const DisplayObject& owner);
    void belongTo(DisplayObject& owner, const Ref<DisplayObject>& name);
};

} // namespace zizod
