/*
 * Turns reward states into the looks and behaviour of shared buttons, tabs and reward rows.
 */
#include "features/activities/reward_rows.h"

#include "base/string_utils.h"
#include "controls/tap.h"
#include "features/common/destinations.h"
#include "messages/opening.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "ui/icon.h"
#include "ui/red_dot.h"

namespace zizod {

void showClaimButton(Ref<ZizodButton> button, int status, std::string redirect, std::function<void()> claim) {
    // An unmet goal leads on only if it has a redirect. Without one the button still reads "领取"
    // but is disabled, as it is once the reward is collected or expired.
    const bool leadsOn = status == PartyUnitDto::RewardStatus_Disable && !redirect.empty();
    const char* label = leadsOn ? "前往" : "领取";
    if (status == PartyUnitDto::RewardStatus_Collected) label = "已领取";
    if (status == PartyUnitDto::RewardStatus_Expire) label = "已过期";
    button->label(gettext(label));
    button->isEnabled(leadsOn || status == PartyUnitDto::RewardStatus_Enable);
    // The handler runs long after this call, so it holds copies of the redirect and the claim.
    tap(button, [=] { leadsOn ? followLinks(redirect) : claim(); });
}

void showRewards(Ref<DisplayObject> place, std::vector<Ref<PackUnitDto>> rewards) {
    showIcons(place, std::move(rewards), design(42), {.info = true});
}

void dressTab(Ref<DisplayGroup> tab, bool dot, const std::string& label) {
    for (const auto& state : tab->displays()) {
        // Every state of the tab must begin with a ZizodButton, which carries both the label and
        // the dot.
        const auto button = as<ZizodButton>(state.front());
        if (!label.empty()) button->label(label);
        redDot(button, dot, Point{button->width() - design(38), 0});
    }
}

std::string daysAndTime(int seconds) { return StringUtils::simpleDateFormat(seconds, gettext("yy天hh:ss:mm"), true); }

} // namespace zizod
