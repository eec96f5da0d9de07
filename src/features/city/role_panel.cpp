/*
 * Fills the player's corner of the city from the player record and refills it when a notification
 * tells of a change. The constructor writes only the power; level, name and figure wait for the
 * first fill(). Power has its own path: gains add up in uncountedPower_ while the panel is off
 * stage, and the next update or fill() on stage counts them up.
 */
#include "features/city/role_panel.h"

#include "base/text.h"
#include "controls/tap.h"
#include "features/activities/data/experience_data.h"
#include "features/city/membership.h"
#include "features/city/open_city.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/counting.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/scenes.h"

namespace zizod {

RolePanel::RolePanel() {
    figure_->name("figure");
    figure_->scale(0.24);
    figure_->place(design(445), design(184));
    // A figure's box is far wider than the figure, and would cover the buildings beside it.
    figure_->touchable(false);
    // One place above the background, so that the parts after it are drawn over the figure.
    addAt(figure_, indexOf(bg) + 1);
    if (const auto muscle = CommonUIs::createUI("Common.PowerEffect")) {
        muscle->place(design(18), design(20));
        muscle->scale(0.85);
        add(muscle);
    }
    if (const auto badge = ZeltVipPanel::getSelf(*this, lbl_name)) explainMembershipOnHover(badge);

    tap(this, [] { ExperienceData::requestExperience({Scenes::stay(), openOwnInfo}); });
    on(scope(), PlayerInfo::CAPABILITY_NOTIFY, [this](int change) { updateCapability(change); });
    for (const auto name : {PlayerInfo::EXP_NOTIFY, PlayerInfo::UPDATE_FASHION, PlayerInfo::NAME_CHANGED})
        on(scope(), name, [this] { fill(); });
    lbl_power->text(PlayerInfo::playerDto()->capability);
}

void RolePanel::fill() {
    const auto player = PlayerInfo::playerDto();
    lbl_level->text("Lv." + std::to_string(player->grade));
    lbl_name->text(player->nickname);
    if (const auto role = GameInfo::instance().staticPlayerRoleDic.row(player->roleId))
        figure_->skeletonId(role->spine);
    // A change of 0 adds nothing and only hands over the sum that was saved up off stage.
    if (uncountedPower_ != 0) updateCapability(0);
}

// The record already holds the new power, so the count starts below it. After gains of 50 and 30
// off stage and a power of 1200, it starts at 1120 and covers 80.
void RolePanel::updateCapability(int change) {
    const int power = PlayerInfo::playerDto()->capability;
    // Added as double, so that the sum can't overflow an int.
    uncountedPower_ = toWhole(double(uncountedPower_) + change);
    // On stage the sum is taken and emptied, so no gain is counted twice; off stage it is kept.
    const int gained = onStage() ? std::exchange(uncountedPower_, 0) : 0;
    if (gained > 0) return countUp(toWhole(double(power) - gained), lbl_power, gained);
    // A count that still runs must end first, or it would write over the number.
    endCount(lbl_power);
    lbl_power->text(power);
}

} // namespace zizod
