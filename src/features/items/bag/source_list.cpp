/*
 * Finds the places where a unit is to be had and lists them as rows that can be tapped.
 * sourcesOf() takes the destinations from the rune's or item's record, and showSources() makes a
 * row for each. A tap has to pass leadsOn(), which tells the player the reason if it goes no
 * further.
 */
#include "features/items/bag/source_list.h"

#include "controls/tap.h"
#include "game/data/pack_unit.h"
#include "ui/notice.h"
#include "views/ui101.h"

namespace zizod {

namespace {

Ref<Container> makeRow(const Destination& source) {
    const auto row = make<UI101_L_win_SourcePanel>();
    row->name("source" + std::to_string(int(source.link.place)));
    row->touchGroup(true);
    row->titleTxt->isHtmlText(true);
    row->titleTxt->text(source.title);
    row->fromNameTxt->isHtmlText(true);
    row->fromNameTxt->text(source.words);
    // Marks only closed places without an unlocking level. leadsOn() makes the same distinction in
    // its messages.
    row->isOpen->visible(!source.isOpen && !source.opensAt);
    row->arrow->visible(source.isOpen && source.leadsOn);
    row->icon->select(int(source.link.place));
    return row;
}

Ref<Container> makeEmptyRow() {
    const auto row = make<UI101_L_item_NontHaveSourcePanel>();
    row->decTxt->text(gettext("暂未开放，敬请期待"));
    return row;
}

/// Whether the player can go there now. If not, he is told why.
bool leadsOn(const Destination& source) {
    // The level is tested first, so that a closed place which has one names it instead of just
    // being reported as closed.
    if (source.opensAt)
        red("召唤师{0}级解锁", source.opensAt);
    else if (!source.isOpen)
        red("未开放");
    else if (!source.leadsOn)
        green("任意副本掉落");
    return source.isOpen && source.leadsOn;
}

} // namespace

std::vector<Destination> sourcesOf(const Ref<PackUnitDto>& unit) {
    if (const auto rune = runeOf(unit)) return destinationsOf(rune->bornDesc);
    const auto item = itemOf(unit);
    return destinationsOf(item ? item->comeFrom : "");
}

void showSources(Ref<List> list, const Ref<PackUnitDto>& unit, std::function<void()> leave) {
    const auto sources = sourcesOf(unit);
    list->flow({.gapY = SOURCE_GAP});
    // There is at least one row, so without sources the function runs for index 0 and must return
    // the placeholder before it reaches sources[index]. The captures are copies, because rows may
    // be made after showSources() has returned.
    list->rows(std::max<int>(1, sources.size()), [sources, leave](int index) -> Ref<DisplayObject> {
        if (sources.empty()) return makeEmptyRow();
        const auto row = makeRow(sources[index]);
        tap(row, [source = sources[index], leave] {
            if (!leadsOn(source)) return;
            const PlaceLink link = source.link; // `leave` may take the row away.
            if (leave) leave();
            follow(link);
        });
        return row;
    });
    list->scrollToPosition(0, 0);
}

} // namespace zizod
