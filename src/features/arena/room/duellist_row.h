#pragma once

#include "controls/flow.h"
#include "controls/tap.h"
#include "display/ui_text_field.h"
#include "features/chat/open_chat.h"
#include "features/common/player_icon_panel.h"

namespace zizod {

inline constexpr Flow duellistFlow{.gapY = 8, .top = 8, .across = Side::middle};

/// Puts a head in place of all that the holder has.
inline Ref<PlayerIconPanel> showRowHead(Container& holder, int roleId = 0) {
    const auto head = make<PlayerIconPanel>(roleId);
    head->scale(0.85);
    holder.removeAll(true);
    holder.add(head);
    return head;
}

/// What the rows of sent and of received invitations both show of a player. A tap on the head tells more.
void showDuellist(auto& row, const auto& player, const std::string& name) {
    row.name(name);
    row.lbl_name->text(name);
    row.lbl_level->text("Lv." + std::to_string(player.grade));
    row.lbl_power->text(player.capability);
    tap(row.roleContainer, [id = player.id] { openPlayerInfo(id); });
}

} // namespace zizod
