#include "features/common/digits.h"

#include "controls/display_group.h"
#include "shell/records/player_info.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/common_util.h"

namespace zizod {

Ref<Container> digitRow(const std::string& digitTemplate, int number) {
    const auto row = make<Container>();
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
    holder.removeAll(true);
    holder.add(CommonUtil::getVipNumDisplay(PlayerInfo::vipLevel(), 5));
}

} // namespace zizod
