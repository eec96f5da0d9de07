/*
 * Asks the server for the activities, adds a tab for each and chooses one to begin with. Choosing
 * a tab swaps the one panel above the strip: a fixed tab makes its panel at once, while the others
 * first ask for the activity's details. Tabs are known by their index in `tabs_`, which only
 * grows, so the indexes held by the tap handlers stay right.
 */
#include "features/activities/hub/activity_win.h"

#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/activities/data/hub_data.h"
#include "features/activities/hub/activity_axe_win.h"
#include "features/activities/hub/crowdfunding_win.h"
#include "features/activities/hub/power_reward_win.h"
#include "features/activities/hub/small_panels.h"
#include "features/activities/hub/total_pay_win.h"
#include "features/activities/hub/vip_week_win.h"
#include "features/common/page.h"
#include "rules/states.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "ui/builder/common_uis.h"
#include "ui/red_dot.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double TAB_GAP = 10;
constexpr int PLAIN_ICON = 99;
// An id listed here is also the number of its icon; `iconOf` gives `PLAIN_ICON` to the rest.
constexpr int LOGICS_WITH_ICON[] = {1, 2, 3, 6, 7, 8, 9, 10, 12, 15, 16, ActivityLogic::DOUBLE_DIAMONDS};
enum TabState { CURRENT, OTHER };

/// A tab whose panel fetches its data itself.
struct FixedTab {
    int icon;
    Ref<HubPanel> (*makePanel)();
};

template<class Panel> Ref<HubPanel> makePanel() { return make<Panel>(); }

// Keyed by `partyType` and consulted before `logicId`, for the icon as well as for the panel.
const std::map<int, FixedTab> FIXED_TABS = {
    {PartyTypeDto::PartyType_Bonfire, {0, makePanel<PowerRewardWin>}},
    {PartyTypeDto::PartyType_VipWeek, {95, makePanel<VipWeekWin>}},
    {PartyTypeDto::PartyType_FindAxe, {96, makePanel<ActivityAxeWin>}},
    {PartyTypeDto::PartyType_WorldBoon, {97, makePanel<CrowdfundingWin>}},
    {PartyTypeDto::PartyType_Key, {98, makePanel<GiftCodeWin>}},
};

int iconOf(const PartyTypeDto& activity) {
    if (FIXED_TABS.contains(activity.partyType)) return FIXED_TABS.at(activity.partyType).icon;
    return std::ranges::count(LOGICS_WITH_ICON, activity.logicId) ? activity.logicId : PLAIN_ICON;
}

Ref<HubPanel> panelOf(int logicId, Ref<PartyDto> activity) {
    if (logicId == PartyDto::PartyLogicType_InstanceRewardRate) return make<ActivityCopyWin>(*activity);
    if (logicId == ActivityLogic::DOUBLE_DIAMONDS) return make<ActivityDoublePointWin>();
    return make<TotalPayWin>(logicId, activity);
}

} // namespace

void ActivityWinIII::build() {
    bar_ = page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, {.close = [this] { close(); }});
    strip_->name("tabs");
    strip_->flow({.kind = Flow::row, .gapX = TAB_GAP});
    view->add(strip_);
    // This scope is apart from the window's own, so it has to be ended with it, or a pending
    // answer could still call `show` on a closed window.
    scope().atEnd([this] { whileCurrent_.end(); });
    on(scope(), HubData::TAB_MARKED, [this] { showDots(); });
    ask(PartyAction::partyTypes(), gettext("活动")).apply(HubData::keepTabs).then(scope(), [this] {
        for (const auto& activity : HubData::tabs()) addTab(activity);
        showDots();
        chooseFirstTab();
    });
}

void ActivityWinIII::resize() {
    Window::resize();
    const double stripTop = Layers::screenHeight() - view->iconLayout->height();
    strip_->place(view->iconLayout->x(), stripTop);
    strip_->size(view->iconLayout->width(), view->iconLayout->height());
    // The window can be laid out before a tab has been chosen; `show` calls this method again once
    // there is a panel.
    if (!panel_) return;
    panel_->y(bar_->height());
    panel_->fit(stripTop - bar_->height());
}

void ActivityWinIII::addTab(Ref<PartyTypeDto> activity) {
    const auto icon = make<UI100991_L_iconBtn>("iconBtn___" + std::to_string(iconOf(*activity)));
    const auto newMark = CommonUIs::createUI(UI100991::NewTip);
    newMark->name("newTips");
    newMark->place(design(8), design(12));
    newMark->visible(activity->newStatus);
    icon->add(newMark);
    icon->name("tab" + std::to_string(activity->partyId));
    icon->icon->select(OTHER);
    // The index is taken before the `push_back` below, so it is the place this tab is about to
    // get.
    tap(icon, [this, index = tabs_.size()] {
        bringIntoView(*tabs_[index].icon);
        choose(index);
    });
    strip_->content().add(icon);
    tabs_.push_back({activity, icon, newMark});
}

void ActivityWinIII::bringIntoView(const DisplayObject& tab) {
    const double now = strip_->position().x;
    // Scrolls no further than needed. A tab at 500 that is 150 wide fits a strip of 600 at
    // positions 50 to 500: from 0 the strip moves to 50, and at 200 it stays. The tab must not be
    // wider than the strip, as `clamp` needs ordered bounds.
    const double best = std::clamp(now, tab.x() + tab.width() - strip_->width(), tab.x());
    if (best != now) strip_->scrollToPosition(best, 0, 0.2);
}

/// The one that the player has asked for, else the first new one, else the first with a reward, else
/// the first.
void ActivityWinIII::chooseFirstTab() {
    // The lowest rank wins, and among equals the leftmost tab, because `min_element` returns the
    // first.
    const auto best = std::ranges::min_element(tabs_, {}, [this](const Tab& tab) {
        if (firstTab_ && tab.activity->partyType == firstTab_) return 0;
        return tab.activity->newStatus ? 1 : tab.activity->reward ? 2 : 3;
    });
    if (best == tabs_.end()) return;
    const size_t index = best - tabs_.begin();
    // Relies on tabs of equal width: with 140 and the gap of 10, index 3 begins at 450.
    strip_->scrollToPosition(index * (best->icon->width() + TAB_GAP), 0);
    choose(index);
}

void ActivityWinIII::choose(size_t index) {
    // Stores the new index and compares the former one, so a tap on the current tab changes
    // nothing. At the first choice `current_` is empty and equals no index.
    if (std::exchange(current_, index) == index) return;
    for (size_t i = 0; i < tabs_.size(); ++i) tabs_[i].icon->icon->select(i == index ? CURRENT : OTHER);
    tabs_[index].newMark->visible(false);
    // Drops the request of the tab just left; otherwise its late answer would put the wrong panel
    // under the new tab.
    whileCurrent_.renew();
    const PartyTypeDto& tab = *tabs_[index].activity;
    if (FIXED_TABS.contains(tab.partyType)) return show(FIXED_TABS.at(tab.partyType).makePanel());
    ask(PartyAction::partyDto(tab.partyId), gettext("兑换"))
        .then(whileCurrent_, [this, logicId = tab.logicId](PartyDto& activity) { show(panelOf(logicId, &activity)); })
        .failed(whileCurrent_, [this] { current_.reset(); });
}

void ActivityWinIII::show(Ref<HubPanel> panel) {
    view->remove(std::exchange(panel_, panel), true);
    panel->name("panel");
    view->addAt(panel, view->indexOf(view->iconLayout));
    // The new panel has neither place nor height until this sets them.
    resize();
}

void ActivityWinIII::showDots() {
    for (const Tab& tab : tabs_) redDot(tab.icon, tab.activity->reward, Point{design(132), design(16)});
}

} // namespace zizod
