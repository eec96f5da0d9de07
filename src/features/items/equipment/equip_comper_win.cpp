/*
 * Shows two states of a piece side by side, with icons, stars and the numbers that matter after
 * the change.
 */
#include "features/items/equipment/equip_comper_win.h"

#include "controls/tap.h"
#include "features/items/equipment/piece_widgets.h"
#include "shell/layers.h"

namespace zizod {
namespace {

constexpr int MOST_NUMBERS = 2;
constexpr double ROW_HEIGHT = 78;

} // namespace

void EquipComperWin::build() {
    view->title->select(type_);
    showIcon(view->oldIcon, before_);
    showIcon(view->newIcon, after_);
    showStars(view->oldStar, *before_);
    showStars(view->newStar, *after_);
    showNumbers();
    tap(view->okBtn, [this] { close(); });
}

void EquipComperWin::showNumbers() {
    const auto& rows = view->paramList;
    for (const auto& kind : ParamItem::LABEL_LIST) {
        // The later piece decides: the first two kinds with a positive number there get a row.
        if (*after_.*kind.number <= 0 || rows->count() == MOST_NUMBERS) continue;
        const auto row = make<UI10086_L_item_EquipComperParamItem>();
        row->label->text(kind.caption());
        row->num->text(*before_.*kind.number);
        row->nextNum->text(*after_.*kind.number);
        row->y(rows->count() * design(ROW_HEIGHT));
        rows->add(row);
    }
    // Centres a short list: one row moves down by 39, two by 0. It adds to the present place, so a
    // second run would shift the rows again.
    rows->y(rows->y() + (MOST_NUMBERS - rows->count()) * design(ROW_HEIGHT) / 2);
}

} // namespace zizod
