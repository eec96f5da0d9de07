/*
 * Shows the backpack's stacks as a grid under tabs and their number against the capacity.
 * readBackpack() rebuilds the sorted stacks_ at the start and at each BACK_UPDATED, then calls
 * showTab(), which only filters them. A change of tab therefore doesn't read the backpack again.
 */
#include "features/items/bag/pack_list_win.h"

#include "features/common/page.h"
#include "game/data/back_pack_data_model.h"
#include "rules/items.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "ui/icon.h"
#include "ui/icons/zizod_icon_win_manager.h"

namespace zizod {

namespace {

constexpr uint32_t roomColour = 0xffd75a, fullColour = 0xff8a7a;

void fillCell(Ref<Container> cell, Ref<PackUnitDto> unit) {
    cell->name("unit" + std::to_string(unit->staticId));
    showIcon(cell, unit, {.scale = 0.9, .number = true, .skin = PackIconPanel::ITEM_ICON_PANEL_LINK});
}

} // namespace

void PackListWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, {.gap = 3, .holder = view->moneyPoint});
    const double gap = design(21);
    const Flow tiles{
        .kind = Flow::tiles, .lines = 6, .gapX = gap, .gapY = gap, .top = gap, .bottom = gap, .across = Side::middle};
    grid_ = {view->myPackList, tiles, &PackUnitDto::packId, fillCell};
    grid_.onPick([this] { ZizodIconWinManager::instance().openWinToPopupsByPackUnitDto(grid_.selected(), true); });
    const auto tabs = view->labelPanel->fiterItem->toggleGroup;
    // Selected before the listener is added, so that opening the window doesn't set a way back.
    // The grid is filled for this tab by readBackpack() below.
    tabs->select(firstTab_, true);
    tabs->addEventListener(scope(), "change", [this, own = tabs.get()] {
        // Going back opens a new window, which has to be told the tab that was chosen last.
        comeBack([tab = own->selectedIndex()](Done done) { openWindow<PackListWin>(tab)->whenShown(std::move(done)); });
        showTab();
        view->myPackList->scrollToPosition(0, 0);
    });
    on(scope(), PackListEvent::BACK_UPDATED, [this] { readBackpack(); });
    readBackpack();
}

void PackListWin::readBackpack() {
    // Empties stacks_ for the refill while the former entries are still at hand, to drop the
    // grid's cells for stacks that have left the backpack.
    for (const Stack& former : std::exchange(stacks_, {}))
        if (!BackPackDataModel::getPackUnitDto(former.unit->packId)) grid_.drop(former.unit->packId);

    // A unit that is neither an item nor a rune gets no entry, so it is missing from the grid and
    // from the count in the title.
    for (const auto& [packId, unit] : BackPackDataModel::packDic()) {
        if (const auto item = itemOf(unit))
            stacks_.push_back({unit, isHeros(*item) ? Tab::fragments : Tab::items, item->quality});
        else if (const auto rune = runeOf(unit))
            stacks_.push_back({unit, Tab::runes, rune->quality});
    }
    // Descending by quality, then by staticId: (5, 10) comes before (4, 99). Equal pairs keep the
    // order in which packDic() gave them.
    std::ranges::stable_sort(stacks_, std::greater(),
                             [](const Stack& stack) { return std::pair(stack.quality, stack.unit->staticId); });
    view->title->count->text(stacks_.size());
    view->title->count->color(BackPackDataModel::isFull() ? fullColour : roomColour);
    view->title->maxCount->text("/" + std::to_string(BackPackDataModel::capacity()));
    showTab();
}

void PackListWin::showTab() {
    const Tab tab{view->labelPanel->fiterItem->toggleGroup->selectedIndex()};
    std::vector<Ref<PackUnitDto>> units;
    for (const Stack& stack : stacks_)
        if (tab == Tab::all || tab == stack.tab) units.push_back(stack.unit);
    grid_.show(std::move(units));
}

} // namespace zizod
