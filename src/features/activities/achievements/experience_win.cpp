/*
 * Lists achievements by group and by whether they are finished. build sets up the list and its
 * listeners, and each change of tab or filter, like each newly finished achievement, leads to
 * showList, which reads both selections afresh and fills the list from ExperienceData. The score
 * beside it follows the player's wealth notice instead.
 */
#include "features/activities/achievements/experience_win.h"

#include "base/local_time.h"
#include "base/string_utils.h"
#include "features/activities/data/experience_data.h"
#include "features/common/page.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/icon.h"

namespace zizod {
namespace {

// Compared with the selected index of the filter's buttons, so the order here must match theirs.
enum Filter { all, finished, unfinished };

constexpr double ICON_SCALE = 0.9;

void fillRow(const Ref<UI1051_L_List_Item>& row, const Ref<ExperienceDto>& achievement) {
    // An empty finish time means unfinished. It decides which labels show, and both cases are set,
    // so a row can be filled again for another achievement.
    const bool done = !achievement->finishTime.empty();
    row->name("achievement" + std::to_string(achievement->id));
    row->lbl_name->text(achievement->name);
    row->lbl_condition->text(achievement->desc);
    showIcon(row->mc_icon, achievement, {.scale = ICON_SCALE});
    row->lbl_completeTime->visible(done);
    row->lbl_time->visible(done);
    row->lbl_unComplete->visible(!done);
    if (done) row->lbl_time->text(localTime(toNumber(achievement->finishTime), "%Y/%-m/%-d"));
}

} // namespace

void ExperienceWin::build() {
    const auto panel = view->herosListPanel;
    page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 15, .close = [this] { close(); }});
    achievements_ = {panel->itemList, {.gapY = 8, .top = 8}, &ExperienceDto::id, fillRow};
    const auto filter = panel->filterGroup->toggleGroup;
    // Selected before the listener is added, so the opening group doesn't run it; the list is
    // first filled at the end of build.
    panel->tabGroup->toggleGroup->select(group_);
    panel->tabGroup->toggleGroup->addEventListener(scope(), "change", [this, filter] {
        // A new group starts unfiltered, whatever was chosen in the last one.
        filter->select(all, true);
        showList();
    });
    filter->addEventListener(scope(), "change", [this] { showList(); });
    on(scope(), ExperienceData::EXPERIENCE_FINISH_NOTIFY, [this] { showList(); });
    nowAndOn(scope(), {PlayerInfo::WEALTH_NOTIFY}, [panel] {
        panel->lbl_experience->text(
            StringUtils::format("{0}/{1}", PlayerInfo::playerDto()->score, ExperienceData::totalExperience()));
    });
    showList();
}

void ExperienceWin::showList() {
    const int group = view->herosListPanel->tabGroup->toggleGroup->selectedIndex(); // 0 for all.
    const int filter = view->herosListPanel->filterGroup->toggleGroup->selectedIndex();
    auto shown = group ? ExperienceData::getDataByGroup(group) : ExperienceData::getAllData();
    // `shown` is a copy, so ExperienceData keeps its full list. With `all` neither condition holds
    // and nothing is removed.
    std::erase_if(shown, [&](const auto& one) {
        const bool done = !one->finishTime.empty();
        return (filter == finished && !done) || (filter == unfinished && done);
    });
    achievements_.show(shown);
    // An empty list under `unfinished` means that all here is done; otherwise the text says that
    // nothing is finished yet.
    const char* why = filter == unfinished ? "这里的成就都完成了" : "还没有完成的成就，继续冒险吧";
    view->herosListPanel->emptyTxt->text(shown.empty() ? gettext(why) : "");
}

} // namespace zizod
