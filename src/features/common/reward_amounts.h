#pragma once

#include "display/container.h"
#include "display/ui_text_field.h"
#include "messages/backpack.h"
#include "shell/records/rows.h"

namespace zizod {

struct AmountStyle {
    double gap = 5, scale = 0.5;
    int places = 0; ///< Of more rewards than places the last are shown, and fewer keep to the right.
};

/// A small picture with "x5" beside it. A tap on the picture tells about the unit.
void showAmount(Container& picture, UITextField& amount, const Ref<PackUnitDto>& unit, double scale);

/// Puts rewards side by side into the holder, each in a cell of its own: `showAmounts(*row.rewards, units,
/// &Cell::icon, &Cell::numTxt)`.
template<class Cell, class Picture>
void showAmounts(Container& holder, const std::vector<Ref<PackUnitDto>>& rewards, Ref<Picture> Cell::*picture,
                 Ref<UITextField> Cell::*amount, AmountStyle style = {}) {
    holder.removeAll(true);
    auto units = present(rewards);
    int place = 0;
    if (style.places > 0) {
        units.erase(units.begin(), units.end() - std::min<int>(units.size(), style.places));
        place = style.places - int(units.size());
    }
    for (const auto& unit : units) {
        const auto cell = make<Cell>();
        const Ref<UITextField> text = (*cell).*amount;
        cell->x(place++ * (text->bounds().right() + style.gap));
        showAmount(*((*cell).*picture), *text, unit, style.scale);
        holder.add(cell);
    }
}

} // namespace zizod
