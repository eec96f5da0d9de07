/*
 * Shows a unit's icon with the owned and needed amounts. The unit is set first, then `count` looks
 * up the backpack and writes the text; a new unit doesn't refresh the numbers by itself.
 */
#include "game/pack_icon_count_panel.h"

#include "game/data/back_pack_data_model.h"
#include "views/ui101.h"

namespace zizod {

std::string redUnless(bool enough, const std::string& amount) {
    return enough ? amount : "<font color='#f7231d'>" + amount + "</font>";
}

PackIconCountPanel::PackIconCountPanel() : view_(make<UI101_L_icon_PackIconCount>()) {
    add(view_);
    view_->countTxt->touchable(false);
    view_->countTxt->autoScale(false);
    view_->countTxt->isHtmlText(true);
}

void PackIconCountPanel::setDataWithLink(Ref<PackUnitDto> unit) {
    unit_ = std::move(unit);
    icon_ = showIcon(view_, unit_, {.scale = 0.8, .number = false, .name = false});
}

void PackIconCountPanel::update(Ref<PackUnitDto> unit) {
    unit_ = std::move(unit);
    // Before the first `setDataWithLink` the unit is only remembered, for `count` to use.
    if (icon_) setDataWithLink(unit_);
}

void PackIconCountPanel::count(int needed) {
    needed_ = needed;
    owned_ = unit_ ? BackPackDataModel::getUnitNum(unit_) : 0;
    // Without a unit the old text stays, and `isEnough` compares with 0 owned.
    if (!unit_) return;
    // With 3 owned of 5 needed, the 3 is wrapped in red and "/5" follows in the normal colour.
    view_->countTxt->text(redUnless(isEnough(), std::to_string(owned_)) + "/" + std::to_string(needed_));
}

} // namespace zizod
