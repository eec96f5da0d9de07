#include "ui/icons/zelt_vip_panel.h"

#include <cmath>

namespace zizod {

ZeltVipPanel::ZeltVipPanel(DisplayObject& name, int memberLevel, bool super, bool yearly) {
    constexpr unsigned SUPER_MEMBERS_FROM = 18;
    level->select(int(memberLevel + (super ? SUPER_MEMBERS_FROM : 0)));
    isYear->visible(yearly);
    touchable(false);
    place(name.x(), name.y() + std::floor((name.height() - height()) / 2));
    name.x(name.x() + (yearly ? width() : level->width()));
    if (name.parent()) name.parent()->add(this);
}

}
