/*
 * Shows the gains of one fight as a row of icons that appear in turn. The constructor merges equal
 * items and makes the cells, with their icons transparent and deaf to touch. playTween() then
 * brings the icons in, and iconShown() scrolls the row along and reports the end.
 */
#include "features/campaign/map/sweep_item_panel.h"

#include "controls/list.h"
#include "display/tween.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {

namespace {

constexpr double side = 117; // Of a cell: five of them fill the row.
constexpr int quickIcons = 4;

// Two of A, one of B and three of A become five of A and one of B, in order of first appearance.
// The entries are copies, so the sums don't change the fight's own gains.
std::vector<Ref<PackUnitDto>> merged(const std::vector<Ref<PackUnitDto>>& units) {
    std::vector<Ref<PackUnitDto>> kinds;
    for (const auto& unit : present(units)) {
        if (const auto same = firstWith(kinds, &PackUnitDto::staticId, unit->staticId))
            same->count = toWhole(double(same->count) + unit->count);
        else
            kinds.push_back(copyOf(unit));
    }
    return kinds;
}

Ref<Control> makeCell(const Ref<PackUnitDto>& unit) {
    const auto cell = make<Control>();
    const auto icon = showIcon(cell, unit, {.number = true, .info = true, .skin = PackIconPanel::ITEM_ICON_PANEL_LINK});
    cell->size(side, side);
    // The pivot in the middle lets the icon grow and shrink about the cell's centre.
    icon->alignPivot();
    icon->place(side / 2, side / 2);
    icon->alpha(0);
    icon->touchable(false);
    return cell;
}

} // namespace

SweepItemPanel::SweepItemPanel(int number, const PetOrItemDto& gains) {
    add(view_);
    view_->lbl_name->text(gettext("第{0}战", number));
    // What the cells leave free is halved to centre them: in a width of 585, three cells leave
    // 234, so the row starts at 117. A row that is too long starts at 0.
    double room = view_->itemList->width();
    for (const auto& unit : merged(gains.addPackUnit)) room -= cells_.emplace_back(makeCell(unit))->width();
    view_->itemList->flow({.kind = Flow::row, .left = std::max(room / 2, 0.0), .across = Side::middle});
    view_->itemList->rows(cells_.size(), [this](int index) -> Ref<DisplayObject> { return cells_[index]; });
    // The list may not hold every cell as a child, so the panel disposes of them itself.
    scope().atEnd([this] {
        for (const auto& cell : cells_) cell->dispose();
    });
}

void SweepItemPanel::playTween(std::function<void()> done) {
    if (cells_.empty()) return done();
    done_ = std::move(done);
    double delay = 0;
    for (int i = 0; i < std::ssize(cells_); ++i, delay += 0.15) {
        // The icons start at 0, 0.15, 0.3 and 0.45 seconds, then at 0.7 and 0.95: the slower pace
        // leaves time to scroll.
        if (i >= quickIcons) delay += 0.1;
        const auto icon = cells_[i]->at(0);
        icon->scale(1.16);
        const auto settle = makeTween(scope(), icon, 0.05);
        settle->scaleTo(0.94, 0.94).onEnd([this, i] { iconShown(i); });
        tween(scope(), icon, 0.1).delay(delay).fadeTo(1).scaleTo(0.5, 0.5).next(settle);
    }
}

void SweepItemPanel::iconShown(int index) {
    if (index + 1 < std::ssize(cells_)) {
        // After icon 4 the row scrolls to cell 1, after icon 5 to cell 2, which makes room for the
        // next icon.
        if (index >= quickIcons) view_->itemList->scrollToRow(index + 1 - quickIcons, 0.2);
        return;
    }
    // Only when the last icon stands do they all take touches.
    for (const auto& cell : cells_) cell->at(0)->touchable(true);
    done_();
}

} // namespace zizod
