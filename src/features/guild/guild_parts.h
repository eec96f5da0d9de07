#pragma once

#include "controls/kept_list.h"
#include "controls/tap.h"
#include "features/common/player_rows.h"
#include "features/common/typing.h"
#include "features/guild/data/sociaty_data.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/window.h"
#include "views/ui1003.h"

/// What the guild's screens have in common.
namespace zizod {

/// A window of a guild's member. It closes when he is one no more.
template<class View> class GuildWindow : public Window<View> {
protected:
    explicit GuildWindow(WindowStyle style = {.closeOutside = true}) : Window<View>(std::move(style)) {
        on(this->scope(), SociatyData::CHANGE_SOCIATY, [this] {
            if (!SociatyData::hasSociaty()) this->close();
        });
    }
};

/// Gives a full screen the guild's resource bar, whose button closes it.
void guildPage(WindowBase& window, std::function<void()> close);

/// A holder keeps its emblem, and the next call changes it.
void showEmblem(Container& holder, int emblem, double scale = 1);
/// A bar with its "120/300".
void showShare(ValueControl& bar, UITextField& text, int part, int whole);
std::string levelText(int level);

} // namespace zizod
