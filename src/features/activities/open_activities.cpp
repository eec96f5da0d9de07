/*
 * The entry points through which other features open the activity windows, so that callers need
 * not include the windows themselves. Most calls open a window directly; the rest first look for
 * one that is open, ask the server, or leave the checks to the window's own open().
 */
#include "features/activities/open_activities.h"

#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "features/activities/achievements/experience_complete_win.h"
#include "features/activities/achievements/experience_win.h"
#include "features/activities/alchemy_min_panel.h"
#include "features/activities/hub/activity_win.h"
#include "features/activities/hub/first_recharge_win.h"
#include "features/activities/mail/mail_win.h"
#include "features/activities/money_origin_win.h"
#include "features/activities/opening/server_open_activity_win.h"
#include "features/activities/quests/quest_win.h"
#include "features/activities/ranks/rank_panel_win.h"
#include "ui/popups.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

/// One of its own activities may lead to it.
void openHub(int firstTab) {
    // The old hub is closed first, because the new one gets its first tab only through its
    // constructor.
    if (const auto hub = openedWindow<ActivityWinIII>()) hub->close();
    openWindow<ActivityWinIII>(firstTab);
}

} // namespace

void openActivities() { openHub(PartyTypeDto::PartyType_Null); }

void openBonfire() { openHub(PartyTypeDto::PartyType_Bonfire); }

void openQuests() { openWindow<QuestWin>(); }

void openMail() { openWindow<MailWin>(); }

void openRanks() {
    // The popups are cleared only when the board has arrived, so they stay as they are while the
    // request runs.
    ask(PlayerAction::leaderBoard()).then(Scenes::stay(), [](LeaderBoardDto& board) {
        Popups::instance().clear();
        openWindow<RankPanelWin>(Ref(&board));
    });
}

void openAlchemy() { openWindow<MoneyOriginWin>(); }

void getMoreGold() {
    if (!openedWindow<AlchemyMinPanel>()) openAlchemy();
}

void openFirstTopUp(bool verify) { FirstRechargeWin::open(verify); }

void openOpeningEvent(int group) { ServerOpenActivityWin::open(group); }

void openAchievements(int group) { openWindow<ExperienceWin>(group); }

void announceAchievement(Ref<ExperienceDto> achievement, Callback<> done) {
    // Cards share one window: a second achievement joins the first instead of opening another
    // window over it.
    const auto shown = openedWindow<ExperienceCompleteWin>();
    (shown ? shown : openWindow<ExperienceCompleteWin>())->addItem(std::move(achievement), std::move(done));
}

void raiseAchievementCards() {
    const auto shown = openedWindow<ExperienceCompleteWin>();
    // Adding the popup again is what raises it. A window that isn't shown is left alone, or this
    // would bring it up.
    if (shown && shown->shown()) Popups::instance().addPopUp(shown, false, false);
}

} // namespace zizod
