#pragma once

#include "messages/backpack.h"
#include "ui/icons/pack_icon_panel.h"

namespace zizod {

struct IconStyle {
    double scale = 1;
    /// The count or level; the name, where a template has room for one. Unless told, each kind shows what it usually
    /// does: an item its count, but a rune none, and a hero no level.
    std::optional<bool> number = {}, name = {};
    bool money = false;    ///< A currency stands alone, without frame and count.
    bool info = false;     ///< A tap opens the info popup, without use and sale.
    std::string skin = ""; ///< A template such as "icon.ItemIconlLink"; none: by the record's class.

    bool operator==(const IconStyle&) const = default;
};

/// Shows any item, hero, skill or reward as an icon. The holder keeps its icon and the next call refills it; a missing
/// record leaves it empty.
Ref<PackIconPanel> showIcon(Ref<Container> holder, Ref<Counted> record, IconStyle style = {});

/// Lays a row of icons over `place`, from the left, in place of the one before. It scrolls when it is longer; a place
/// without a size lets it be as long as it is.
void showIcons(Ref<DisplayObject> place, std::vector<Ref<PackUnitDto>> units, double gap, IconStyle style = {});

/// A record that is made only to be shown.
Ref<ZizodItemDto> pictured(int icon, int quality);

} // namespace zizod
