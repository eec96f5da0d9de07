/*
 * Shows one group of the server-opening event by day and by tab. A tap on either goes through
 * choose(), which replaces the panel below, while an update of the data goes only through fill(),
 * which keeps the panel and what was picked in it. The group is read from ActivityDatas at each
 * use, and the window itself stores just the group, day and tab numbers.
 */
#include "features/activities/opening/server_open_activity_win.h"

#include "controls/parts.h"
#include "controls/tap.h"
#include "features/activities/data/activity_datas.h"
#include "features/activities/reward_rows.h"
#include "features/common/page.h"
#include "shell/assets.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "ui/builder/common_uis.h"
#include "ui/notice.h"
#include "ui/zizod_image_loader.h"

namespace zizod {
namespace {

constexpr int TAGS = 4;
constexpr double DAY_GAP = 6;

// The caption is kept as a bare pointer, so it must outlive the countdown, as a string literal
// does.
std::function<void(int)> timeWriter(Ref<UITextField> field, const char* caption) {
    field->isHtmlText(true);
    return [field, caption](int left) {
        field->text(gettext(caption) + "<font color=\"#AF0E0E\">" + daysAndTime(left) + "</font>");
    };
}

} // namespace

void ServerOpenActivityWin::open(int group) {
    // event() looks the group up with at(), which needs it to be there.
    if (ActivityDatas::groupDict().contains(group)) openWindow<ServerOpenActivityWin>(group);
}

const PartyGroupStruct& ServerOpenActivityWin::event() const { return ActivityDatas::groupDict().at(group_); }

void ServerOpenActivityWin::build() {
    page(this, {Counter::power, Counter::diamonds, Counter::gold});
    showPicture(view->role, event().icon2);
    showPicture(view->title, event().icon3);
    // Settled before buildDays(), which compares each day with it to scroll to the chosen one. An
    // event on day 0 opens on day 1.
    if (day_ == 0) day_ = std::max(event().day, 1);
    buildDays();
    const auto tags = view->toggleGroup->toggleGroup;
    // Tabs count from 1 here and from 0 in the toggle group, so tab 1 selects 0. The listener is
    // added afterwards, and choose() at the end makes the first panel.
    tags->select(tagIndex_ - 1, true);
    tags->addEventListener(scope(), "change",
                           [this] { choose(day_, view->toggleGroup->toggleGroup->selectedIndex() + 1); });
    on(scope(), ActivityDatas::SERVER_OPEN_UPDATE, [this] { fill(); });
    choose(day_, tagIndex_);
}

// Places the panel that choose() made and gives it the height left below winPos: on a screen 960
// high with winPos at 300, that is 660.
void ServerOpenActivityWin::resize() {
    Window::resize();
    panel_->place(view->winPos->x(), view->winPos->y());
    panel_->fit(view->winPos->width(), Layers::screenHeight() - view->winPos->y());
}

/// The layout's own picture stays until another has come.
void ServerOpenActivityWin::showPicture(Ref<DisplayObject> place, int id) {
    const auto picture = make<ZizodImageLoader>();
    putOver(*picture, *place);
    // The listener holds a raw pointer to its own picture, since a Ref would make the picture keep
    // itself alive. It is added before src() starts the loading, so an early end isn't missed.
    picture->addEventListener(scope(), "complete", [place, own = picture.get()] { place->visible(!own->texture()); });
    view->addAt(picture, view->indexOf(place));
    picture->src(Assets::getExloadPath(std::to_string(id) + ".png"));
}

void ServerOpenActivityWin::buildDays() {
    const auto strip = make<ScrollBox>();
    strip->name("days");
    putOver(*strip, *view->daycontainer);
    view->add(strip);
    strip->flow({.kind = Flow::row, .gapX = DAY_GAP});
    for (const auto& listed : event().partyDaysList) {
        const int day = listed->day;
        const auto tab = dayTabs_[day] = as<DisplayGroup>(CommonUIs::createUI(UI100994::DayToggle));
        tab->name("day" + std::to_string(day));
        // Days ahead of the event's current day are refused with a notice. tagIndex_ is read at
        // the tap, so the open tab is kept across days.
        tap(tab, [this, day] { day > event().day ? red("活动尚未开启") : choose(day, tagIndex_); });
        // Runs before the tab is added, so the count covers only the tabs to its left: the third
        // tab, at a width of 100, scrolls to 2 * 106 = 212.
        if (day == day_) strip->scrollToPosition(strip->content().count() * (tab->width() + DAY_GAP), 0);
        strip->content().add(tab);
    }
}

void ServerOpenActivityWin::choose(int day, int tagIndex) {
    day_ = day;
    tagIndex_ = tagIndex;
    const auto tag = event().tag(day, tagIndex);
    view->remove(panel_, true);
    // A day without this tag gets a task panel with an empty list, so panel_ is set either way.
    panel_ = tag && PartyGroupStruct::isSale(*tag) ? makeSalePanel(group_, tag) : makeTaskPanel(group_, tag);
    view->add(panel_);
    fill();
    resize();
}

void ServerOpenActivityWin::fill() {
    eventEnds_.start(scope(), event().lastPartyTime, timeWriter(view->activityLeftTimeTxt, "活动结束倒计时："));
    claimingEnds_.start(scope(), event().lastRewardTime, timeWriter(view->rewardLeftTxt, "领奖结束倒计时："));
    for (const auto& [day, tab] : dayTabs_) {
        tab->select(day == day_);
        dressTab(tab, event().dayHasReward(day), gettext("第{0}天", day));
    }
    // The layout names its tabs type1 to type4. Those without a tag on the chosen day are hidden,
    // so this has to run again when the day changes.
    for (int index = 1; index <= TAGS; ++index) {
        const auto tab = view->toggleGroup->child<DisplayGroup>("type" + std::to_string(index));
        const auto tag = event().tag(day_, index);
        tab->visible(bool(tag));
        if (tag) dressTab(tab, event().tagHasReward(day_, index), gettext(tag->tagName));
    }
    panel_->fill();
}

} // namespace zizod
