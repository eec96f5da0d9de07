#pragma once

#include "features/guild/hall/guild_page.h"
#include "features/guild/hall/guildless_page.h"

namespace zizod {

/// The guild building: the page of the player's guild, or that for finding one. It turns by itself from one to the
/// other.
class SociatyWin : public Window<GuildlessPage> {
public:
    /// Fetches what it shows first. `shown` runs when the window is on the stage.
    static void openSociaty(std::function<void()> shown = {});

    SociatyWin() : Window({.back = Back::yes}) {}

private:
    void build() override;
    void showPage();

    Ref<GuildPage> guildPage_;
};

} // namespace zizod
