#pragma once

#include "controls/display_group.h"
#include "controls/zizod_button.h"
#include "messages/backpack.h"

/// What the activity hub and the server-opening event show alike.
namespace zizod {

/// Labels a row's button by a `RewardStatus_`. It claims what is claimable, and follows the redirect, if there is one,
/// while the goal isn't met.
void showClaimButton(Ref<ZizodButton> button, int status, std::string redirect, std::function<void()> claim);

/// A row's rewards over their place; a tap on one tells about it.
void showRewards(Ref<DisplayObject> place, std::vector<Ref<PackUnitDto>> rewards);

/// Labels a tab in both of its states, unless the label is empty, and shows or hides its red dot.
void dressTab(Ref<DisplayGroup> tab, bool dot, const std::string& label = "");

/// "01天01:02:03".
std::string daysAndTime(int seconds);

} // namespace zizod
