/*
 * Builds one entry per mode, keeps its time line running, and leads a tap through the checks to
 * the mode's own window. A tap passes the gate in `enter`, then `goOnTo` makes sure the timed
 * modes have a record before it looks whether they are open. An entry for a function that has just
 * been unlocked starts out looking locked, and its lock bursts once the window is shown. The
 * contest leads to the stakes or, for a player who is already entered, back to his bracket.
 */
#include "features/arena/hub/pk_win.h"

#include "base/count_down_format.h"
#include "controls/display_group.h"
#include "controls/list.h"
#include "controls/tap.h"
#include "features/arena/contest/contest_doors.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_modes.h"
#include "features/arena/ranked/pk_rank_win.h"
#include "features/common/page.h"
#include "features/common/picture_button.h"
#include "features/common/share_height.h"
#include "game/data/main_city_data.h"
#include "game/gates.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "ui/effects/effect.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr double LOCK_EFFECT_SIZE = 40, BANNER_HEIGHT = 408;

struct Banner {
    PkMode mode;
    int function; ///< The tournament has none, and never shows a lock.
};
// Gives the order of the rows. `build` and `celebrate` both rely on a row's index being its place
// here.
constexpr Banner banners[] = {{PkMode::tournament, 0},
                              {PkMode::ranked, OpenFunction::rankedPlay},
                              {PkMode::bet, OpenFunction::betRooms},
                              {PkMode::contest, OpenFunction::contest}};

std::string timeLine(EventTime time) {
    if (time.state == EventTime::over) return gettext("活动已结束");
    return gettext(time.state == EventTime::open ? "剩余时间：" : "开启倒数：") + countDownFormat(time.seconds);
}

} // namespace

void PkWin::open(std::function<void(PkWin&)> shown, int unlocked) {
    // Captures by value, as the city may be shown only after `open` has returned.
    const auto showHub = [=] {
        const auto hub = openWindow<PkWin>(unlocked);
        if (shown) hub->whenShown([shown, &own = *hub] { shown(own); });
    };
    Scenes::showCityThen(showHub);
}

PkWin::PkWin(int unlocked) : Window({.back = Back::node}), unlocked_(unlocked) { name("pkHub"); }

void PkWin::build() {
    comeBack([](Done done) { open([done](PkWin&) { done(); }); });
    for (const Banner& banner : banners) entries_[banner.mode] = makeEntry(banner.mode, banner.function);
    // The list gets entries that already exist, found by the mode of the row, so scrolling doesn't
    // lose their state.
    view->itemList->rows(std::size(banners), [this](int index) { return entries_.at(banners[index].mode); });
    // The entries are made by the window and not by the list, so the window disposes of them. The
    // lambda holds its own copy of the map and doesn't depend on the member at the end.
    scope().atEnd([entries = entries_] {
        for (const auto& [mode, entry] : entries) entry->dispose();
    });
    bar_ =
        page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 0, .notices = true, .clearScene = true});

    // Listening comes before the requests, so that no reply can slip past.
    on(scope(), PvpEvents::CONTEST_DATA_CHANGE, [this](const auto&) { showTimes(); });
    on(scope(), PvpEvents::TOURNAMENT_CHANGE, [this](const auto&) { showTimes(); });
    TitleMatchData::requestTitleMatch();
    TitleMatchData::requestContest();
    // Records that are already held bring no notification, so their times are drawn at once and
    // not after the first second.
    showTimes();
    every(scope(), 1, [this] { showTimes(); });
}

void PkWin::resize() {
    Window::resize();
    shareHeight(*view->itemList, {.gapY = 20, .across = Side::middle}, std::size(banners), design(BANNER_HEIGHT));
}

Ref<PkWin::Entry> PkWin::makeEntry(PkMode mode, int function) {
    const auto entry = make<Entry>();
    entry->name("mode" + std::to_string(int(mode)));
    entry->mc_open->bgGroup->select(int(mode));
    entry->mc_open->lbl_time->touchable(false);
    tap(entry->mc_open->bgGroup, [this, mode] { enter(mode); });
    tap(entry->mc_open->btn_tips, [mode] { openRules(mode); });

    // A function of 0 makes both conditions false, which keeps the tournament free of locks even
    // if `unlocked_` is 0.
    const bool locked = function && !gateOf(mode).reached();
    const bool celebrates = function && !locked && function == unlocked_ && !MainCityData::showEffect(function);
    entry->mc_lock->touchable(false);
    // An entry about to celebrate is no longer locked but still shows its lock, because the effect
    // needs one to break.
    entry->mc_lock->visible(locked || celebrates);
    entry->mc_lock->lbl_open->text(gettext("{0}级开放", gateOf(mode).level()));
    showLocked(entry->mc_open, locked || celebrates);
    if (celebrates) whenShown([this, entry] { celebrate(entry); });
    return entry;
}

void PkWin::celebrate(const Ref<Entry>& entry) {
    // The search can't fail, since `makeEntry` celebrates just the banner whose function is
    // `unlocked_`. For the contest it gives row 3, which is brought into view before the effect
    // plays.
    view->itemList->scrollToRow(int(std::ranges::find(banners, unlocked_, &Banner::function) - banners));
    const Rect padlock = entry->mc_lock->mc_Lock->bounds();
    entry->mc_lock->mc_Lock->visible(false);
    const auto holder = make<Container>();
    holder->place(padlock.x, padlock.y);
    // Fits the effect to the padlock: one 60 wide gives 60 / 40, a scale of 1.5.
    holder->scale(padlock.width / LOCK_EFFECT_SIZE);
    entry->mc_lock->add(holder);
    // The entry takes on its unlocked look when the effect is over, and the rest of the lock's
    // layer disappears with it.
    playOnce("Common.LockEffect", holder, {}, [own = entry.get()] {
        showLocked(own->mc_open, false);
        own->mc_lock->visible(false);
    });
}

void PkWin::showTimes() {
    for (const auto& [mode, entry] : entries_)
        if (const auto time = EventTime::of(mode)) entry->mc_open->lbl_time->text(timeLine(*time));
}

void PkWin::enter(PkMode mode) {
    if (!gateOf(mode).admits()) return;
    // The tournament is checked here against the held record, so a closed one is explained without
    // a request.
    if (mode != PkMode::tournament || tournamentIsOpen()) goOnTo(mode);
}

void PkWin::goOnTo(PkMode mode) {
    // Passed on for the tournament and the contest alone, which is why one comparison is enough to
    // choose the way. The state is read when the callback runs, by which time the record has been
    // fetched if it was missing.
    const auto whileOpen = [this, mode] {
        if (!EventTime::isOpen(mode)) return red("活动已结束！");
        mode == PkMode::tournament ? openTournament() : enterContest();
    };
    switch (mode) {
    case PkMode::ranked: return PkRankWin::openPkRankWin(scope());
    case PkMode::tournament: return TitleMatchData::requestTitleMatch(Callback<>(scope(), whileOpen));
    case PkMode::contest: return TitleMatchData::requestContest(Callback<>(scope(), whileOpen));
    case PkMode::bet:
        if (vipReached(GameInfo::config().CONTEST_1VS1_VIP_LIMIT, "Vip{0}开放功能！")) openStakes(mode);
        return;
    default: return;
    }
}

void PkWin::enterContest() {
    const auto contest = TitleMatchData::contestDto();
    if (!contest || !contest->enter) return openStakes(PkMode::contest);
    // The hub closes before the bracket opens. A missing record counts as not entered and has
    // already gone to the stakes.
    close();
    openContestBracket();
}

} // namespace zizod
