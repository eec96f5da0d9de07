#include "features/items/bag/source_list.h"

#include "controls/tap.h"
#include "shell/records/game_info.h"
#include "ui/notice.h"
#include "views/ui101.h"

namespace zizod {

SourcePanel::SourcePanel(ComfromData source) : data(std::move(source)) {
    name("source" + std::to_string(data.comfromid));
    touchGroup(true);
    if (data.isNontHaveComFrom) {
        const auto view = make<UI101_L_item_NontHaveSourcePanel>();
        view->decTxt->text(data.dec);
        add(view);
        return;
    }
    const auto view = make<UI101_L_win_SourcePanel>();
    view->titleTxt->isHtmlText(true);
    view->titleTxt->text(data.title);
    view->fromNameTxt->isHtmlText(true);
    view->fromNameTxt->text(data.dec);
    view->isOpen->visible(!data.isOpen && data.isOpenLv);
    view->arrow->visible(data.isOpen && data.event);
    view->icon->select(data.comfromid);
    add(view);
}

void showSources(Ref<List> list, const Ref<PackUnitDto>& unit, std::function<void(const ComfromData&)> picked) {
    auto sources = ComfromData::getComfromByPackUintDto(unit);
    if (sources.empty()) sources.push_back({.dec = gettext("暂未开放，敬请期待"), .isNontHaveComFrom = true});
    list->flow({.gapY = SOURCE_GAP});
    list->rows(std::ssize(sources), [sources, picked](int index) {
        const auto row = make<SourcePanel>(sources[index]);
        // The row may be gone before `picked` has finished.
        tap(row, [picked, source = sources[index]] { picked(ComfromData(source)); });
        return row;
    });
    list->scrollToPosition(0, 0);
}

bool leadsOn(const ComfromData& source) {
    if (!source.isOpenLv)
        red("召唤师{0}级解锁", source.openLv);
    else if (!source.isOpen)
        red("未开放");
    else if (ConfigItemComfrom(source.comfromid) == ConfigItemComfrom::RANDOM)
        green("任意副本掉落");
    return source.isOpen && source.event;
}

} // namespace zizod
