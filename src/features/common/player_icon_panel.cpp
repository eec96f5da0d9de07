/*
 * Shows a player's head, chosen by role or directly by picture number; the constructor looks the
 * role up and goes through the same icon() setter.
 */
#include "features/common/player_icon_panel.h"

#include "controls/finger.h"
#include "messages/fashion.h"
#include "shell/records/game_info.h"
#include "ui/icons/player_role_panel.h"

namespace zizod {

PlayerIconPanel::PlayerIconPanel(int roleId) {
    touchGroup(true);
    if (const auto role = GameInfo::instance().staticPlayerRoleDic.row(roleId)) icon(role->icon);
}

void PlayerIconPanel::icon(int number) {
    // Stores the number and draws only on a change. A fresh panel holds 0, so icon(0) draws
    // nothing.
    if (std::exchange(icon_, number) != number) showHeadIn(*this, number);
}

void PlayerIconPanel::setFun(std::function<void()> begin, std::function<void()> end) {
    setEventListener(scope(), "touch", [this, begin, end](TouchEvent& touch) {
        if (touch.phase == Phase::began && begin) begin();
        if (touch.phase == Phase::ended && end) end();
    });
}

} // namespace zizod
