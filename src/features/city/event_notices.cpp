/*
 * Matches the column to the records of tournament, contest, invitation and bosses. The constructor
 * ties the events to the methods that fetch or show; these work out whether a notice is open, and
 * `show` adds or removes its button by name and stacks the column anew. Tournament and contest go
 * there through `showUntil`, whose timers take their buttons down when the time runs out.
 */
#include "features/city/event_notices.h"

#include "display/frame_clock.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/open_arena.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/city/city_rules.h"
#include "features/common/picture_button.h"
#include "features/guild/data/sociaty_data.h"
#include "features/guild/open_guild.h"
#include "game/data/main_city_data.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/server_time.h"
#include "ui/builder/common_uis.h"

namespace zizod {

struct EventNotices::Notice {
    const char *name, *picture;
    void (*open)();
};

namespace {

constexpr double GAP = 3;

} // namespace

EventNotices::EventNotices(Ref<Town> town) : town_(std::move(town)) {
    nowAndOn(scope(), {PlayerInfo::EXP_NOTIFY, ServerTimeManager::DATE_CHANGE_CHECK_TIME},
             [this] { fetchPvpEvents(); });
    nowAndOn(scope(),
             {PlayerInfo::EXP_NOTIFY, InstanceData::UPDATE_SPECIAL_INSTANCE, SociatyData::UPDATE_SOCIATY_TEAMINSTANCE,
              ServerTimeManager::DATE_CHANGE_CHECK_TIME},
             [this] { showBossNotices(); });
    on(scope(), SociatyData::OPEN_BOSS, [this] {
        guildBossesChanged_ = true;
        followGuildBosses();
    });
    on(scope(), PvpEvents::TOURNAMENT_CHANGE, [this](const auto&) { showTitleMatchNotice(); });
    on(scope(), TitleMatchData::UPDATE_PK_INVITE, [this] {
        show({PK_NAME, UI1004::mainCity_PkButton, openPkInvitations}, TitleMatchData::hasPkInvite());
    });
    TitleMatchData::accpetInviteDto();
}

// Can be repeated at will: a button that is there already isn't built again. The first child
// stands at 0 and the next ones above it: with heights of 80 they get 0, -83 and -166.
void EventNotices::show(const Notice& notice, bool open) {
    if (!open) remove(find(notice.name), true);
    if (open && !find(notice.name)) {
        const auto button = as<Container>(CommonUIs::createUI(notice.picture));
        button->name(notice.name);
        pictureButton(
            button,
            [this, follow = notice.open] {
                if (!town_->scroller->isScrolling()) follow();
            },
            Click::silent);
        add(button);
    }
    double y = 0;
    for (const auto& button : children()) {
        button->y(y);
        y -= std::round(button->height()) + GAP;
    }
    // Has to follow the changes above, as it goes by the buttons that are there now. An invitation
    // alone doesn't light the mark.
    town_->parts->mc_pvpNew->visible(find(TITLE_MATCH_NAME) || find(CONTEST_NAME));
}

void EventNotices::fetchPvpEvents() {
    TitleMatchData::requestTitleMatch(Callback<>(scope(), [this] { showTitleMatchNotice(); }));
    TitleMatchData::requestContest(Callback<>(scope(), [this] { showContestNotice(); }));
}

void EventNotices::showPvpNotices() {
    showTitleMatchNotice();
    showContestNotice();
}

void EventNotices::showTitleMatchNotice() {
    const auto tournament = TitleMatchData::titleMatchDto();
    if (!tournament) return;
    const bool open = tournament->startRemainSeconds == 0 && pkGate.reached();
    showUntil({TITLE_MATCH_NAME, UI1004::mainCity_titleMatchButton, openTournament}, open,
              TitleMatchData::getTurnTime(), tournamentTimer_);
}

// Unlike the tournament, it passes a refresh: when the time is over the record is asked for again,
// and the reply comes back here.
void EventNotices::showContestNotice() {
    const auto contest = TitleMatchData::contestDto();
    if (!contest) return;
    const bool open = contest->state == ContestDto::ContestState_OPENING && contestGate.reached();
    showUntil({CONTEST_NAME, UI1004::mainCity_contestButton, gotoContest}, open, TitleMatchData::getContestLeftTime(),
              contestTimer_,
              [this] { TitleMatchData::requestContest(Callback<>(scope(), [this] { showContestNotice(); }), true); });
}

// With no seconds left the button goes and no timer is set. If 90 seconds were left and the app
// then slept for 120, the timer is still active though `seconds` is no longer positive, so the
// refresh that it owed is made here. That test has to precede `cancel`; after it, a further call
// with no time left doesn't ask again.
void EventNotices::showUntil(const Notice& notice, bool open, int seconds, Task& timer, std::function<void()> refresh) {
    add(find(notice.name)); // To the top of the column. It isn't built anew, since a finger may rest on it.
    show(notice, open && seconds > 0);
    // The timer runs on the frame clock, which stands still in the background: it may be overdue.
    const bool overdue = seconds <= 0 && timer.active();
    timer.cancel();
    if (overdue && refresh) refresh();
    if (seconds <= 0) return;
    timer = after(scope(), seconds, [this, notice, refresh] {
        show(notice, false); // Its time is over, whatever becomes of the request.
        if (refresh) refresh();
    });
}

void EventNotices::showBossNotices() {
    const auto special = playableSpecial();
    const bool worldBoss = special && special->type == PartyInstanceDto::InstanceType_WorldBoss;
    town_->parts->mc_bossNew->visible(bool(special));
    show({WORLD_BOSS_NAME, UI1004::mainCity_worldBossBtn, openWorldBoss}, worldBoss);

    // The two bosses share a picture, so they never show together.
    const bool guildMatters = !worldBoss && SociatyData::hasSociaty() && guildGate.reached() &&
                              !MainCityData::showEffect(OpenFunction::guild);
    show({SOCIATY_BOSS_NAME, UI1004::mainCity_worldBossBtn, openGuildBosses},
         guildMatters && guildBossIn(SociatyBossDto::SociatyBossState_Opening));
    // Asks only while no list is held, so that the events which lead here don't send a request
    // each time.
    if (guildMatters && !SociatyData::sociatyBossList()) SociatyData::requestBoss();
}

void EventNotices::followGuildBosses() {
    // `onStage` has to be tested first: off stage the `exchange` isn't reached, and the flag stays
    // set for a later call.
    if (onStage() && std::exchange(guildBossesChanged_, false)) SociatyData::requestBoss();
}

} // namespace zizod
