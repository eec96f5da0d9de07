/*
 * Shows a unit's name and icon, the places that give it and, for a hero's fragments, how far they
 * go. build() fills the window, and endBelowLastRow() then shortens it to the number of sources.
 */
#include "features/items/bag/item_com_from_win.h"

#include "features/items/bag/source_list.h"
#include "features/items/bag/stacks.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "rules/hero_growth.h"
#include "rules/items.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "ui/icon.h"

namespace zizod {

namespace {

std::string heldAgainstNeeded(int held, int needed) {
    return gettext(held > needed ? "拥有{0}/{1}" : "拥有<font color='#CC9966'>{0}</font>/{1}", held, needed);
}

/// How far a hero's fragments go towards calling him up, or towards his next star. Empty for any other unit.
std::string fragmentsText(const Ref<PackUnitDto>& unit) {
    const auto item = itemOf(unit);
    const auto entry = item && isHeros(*item) ? PetTeamData::getPetByFragment(item->id) : nullptr;
    if (!entry) return "";
    // A hero the player doesn't have yet is measured by the entry's own counts. For one he has,
    // the next star's price counts, and without a next star only the number held is shown.
    const auto hero = PetTeamData::getPetByStaticId(entry->pet->staticId);
    if (!hero) return heldAgainstNeeded(entry->haveNeedItem, entry->needCount);
    const int held = BackPackDataModel::getUnitNum(unit);
    const auto price = priceOfNextStar(*hero);
    return price ? heldAgainstNeeded(held, BackPackDataModel::getCountByPackUnitDto(price))
                 : gettext("拥有{0}件", held);
}

} // namespace

void ItemComFromWin::build() {
    const auto& win = view->win;
    win->labelTxt->text(gettext("获得途经"));
    win->nameTxt->text(Goods(unit_).name);
    win->decTxt->isHtmlText(true);
    win->decTxt->text(fragmentsText(unit_));
    // Without a fragments line the name moves halfway towards its place: from 20, with the line at
    // 50, to 35.
    if (win->decTxt->text().empty()) win->nameTxt->y((win->nameTxt->y() + win->decTxt->y()) / 2);
    showIcon(win->icon, unit_, {.number = false, .name = false});
    showSources(win->myFormList, unit_, [this] { stepAside(); });
    endBelowLastRow();
}

void ItemComFromWin::endBelowLastRow() {
    const auto& win = view->win;
    // Room for two rows stays even with fewer sources. If the list is 500 high and a row 100, two
    // rows with their gaps take 230 and leave 270 to spare.
    const size_t rows = std::max<size_t>(2, sourcesOf(unit_).size());
    const double spare = win->myFormList->height() - rows * (make<UI101_L_win_SourcePanel>()->height() + SOURCE_GAP);
    if (spare <= 0) return;
    win->win->height(win->win->height() - spare);
    win->myFormList->height(win->myFormList->height() - spare);
    view->y(spare / 2);
}

} // namespace zizod
