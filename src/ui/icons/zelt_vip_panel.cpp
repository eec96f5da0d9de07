#include "ui/icons/zelt_vip_panel.h"

#include <cmath>

namespace zizod {

ZeltVipPanel::ZeltVipPanel(DisplayObject& name, int memberLevel, bool super, bool yearly) {
    constexpr double GAP = 4;
    constexpr unsigned SUPER_MEMBERS_FROM = 18;
    level->select(int(memberLevel + (super ? SUPER_MEMBERS_FROM : 0)));
    isYear->visible(yearly);
    touchable(false);
    place(name.x(), name.y() + std::floor((name.height() - height()) / 2));
    const double room = (yearly ? width() : level->width()) + GAP;
    name.x(name.x() + room);
    name.width(name.width() - room);
    if (name.parent()) name.parent()->add(this);
}

} // namespace zizod
