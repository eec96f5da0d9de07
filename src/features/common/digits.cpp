/*
 * Builds numbers from digit groups, one group for each character, placed by how many the row
 * already holds. If the template can't be made, the row stays as short as it is.
 */
#include "features/common/digits.h"

#include "controls/display_group.h"
#include "features/shop/data/store_data.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/builder/common_uis.h"
#include "ui/ui_sprite.h"

namespace zizod {
namespace {

/// A single digit stands at `off`.
Ref<UISprite> vipDigits(int rank, double off) {
    const auto row = make<UISprite>();
    const std::string digits = std::to_string(rank);
    for (const char digit : digits) {
        const auto group = as<DisplayGroup>(CommonUIs::createUI("Common.vipNum"));
        if (!group) break;
        group->select(digit == '-' ? 0 : digit - '0');
        // Several digits start at -5 and overlap by 5: with groups 25 wide they stand at -5, 15
        // and 35.
        group->x(digits.size() == 1 ? off : -5 + row->count() * (group->width() - 5));
        row->add(group);
    }
    return row;
}

} // namespace

Ref<Container> digitRow(const std::string& digitTemplate, int number) {
    const auto row = make<Container>();
    // A negative number is shown as 0, since a minus sign has no group to select here.
    for (const char digit : std::to_string(std::max(number, 0))) {
        const auto group = as<DisplayGroup>(CommonUIs::createUI(digitTemplate));
        if (!group) break;
        group->select(digit - '0');
        group->x(row->count() * group->width());
        row->add(group);
    }
    return row;
}

void showVipLevel(Container& holder) {
    // The listener lies in the holder's own scope, which is why it may keep a plain reference to
    // it.
    nowAndOn(holder.scope(), {StoreData::VIP_UPDATE}, [&holder] {
        holder.removeAll(true);
        holder.add(vipDigits(PlayerInfo::vipLevel(), 5));
    });
}

} // namespace zizod
