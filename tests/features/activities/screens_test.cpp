/*
 * Names the windows of the activities in one table, each with the steps that bring it up and,
 * where needed, another account or a name, and hands the table to a random player. The functions
 * before the table are such steps: they fetch data or change the gateway's account, open the
 * window, and wait until it can be used. Several rows show the same window in different states and
 * are told apart by their names. The account may have been played with already, so the steps make
 * what they need instead of counting on it.
 */
#include "features/random_player.h"

#include "features/activities/achievements/experience_complete_win.h"
#include "features/activities/achievements/experience_win.h"
#include "features/activities/activities_fixture.h"
#include "features/activities/alchemy_min_panel.h"
#include "features/activities/data/experience_data.h"
#include "features/activities/hub/activity_axe_win.h"
#include "features/activities/hub/activity_win.h"
#include "features/activities/hub/first_recharge_win.h"
#include "features/activities/mail/mail_detail_win.h"
#include "features/activities/mail/mail_win.h"
#include "features/activities/money_origin_win.h"
#include "features/activities/open_activities.h"
#include "features/activities/opening/server_open_activity_win.h"
#include "features/activities/quests/quest_win.h"
#include "features/activities/ranks/rank_panel_win.h"
#include "practice/visit.h"

namespace zizod {
namespace {

// Opens the window once the data has arrived and returns when the game is at rest, so a row can go
// on at once with a tap on a tab.
void showAchievements(PlayerFixture& game) {
    ExperienceData::requestExperience({game.scope, [] { openAchievements(); }});
    game.comeToRest();
}

// Announces the first three achievements from inside the callback, because getAllData() has to be
// filled before at(i) can find them. Fewer than three would make at() throw.
void congratulate(PlayerFixture& game) {
    ExperienceData::requestExperience({game.scope, [] {
                                           for (int i = 0; i < 3; ++i)
                                               announceAchievement(ExperienceData::getAllData().at(i));
                                       }});
    game.comeToRest();
    // The cards appear with time and go by themselves, so this wait has to be long enough to show
    // them and short enough not to outlast them.
    game.pass(1.5);
}

/// A new one, since the random player may have thrown away all others.
void showLetter(PlayerFixture& game, const practice::Units& gifts) {
    // Puts the letter into the gateway's account and settles before the mailbox is opened, so that
    // the letter is listed when its title is tapped. Empty gifts give a letter with nothing to
    // take.
    game.server.gateway.change([&](practice::Visit& visit) { visit.mail("ladder", {"3"}, gifts); });
    game.server.settle();
    openMail();
    game.comeToRest();
    game.tapOn("~竞技场每日奖励");
}

void showLastDaysLook(PlayerFixture& game) {
    // Opens the event the usual way first. If that brought up no window, none is forced open, and
    // the row has nothing to show.
    showOpeningEvent(game);
    // The random player may have played on for longer than the event lasts.
    if (openedWindow<ServerOpenActivityWin>()) openWindow<ServerOpenActivityWin>(1, 7, 4);
}

// The steps after a window's name run from left to right, so a tap in a row can count on the
// screen opened before it. Rows for the same window need different names, as with the ten of
// ActivityWinIII. The two windows marked withoutWayOut are a result and a congratulation, reached
// here by playing and not by a plain opening.
const ScreenTable screens = {
    SCREEN(ActivityWinIII, showActivity(game, 1)).named("bonfire"),
    SCREEN(ActivityWinIII, showActivity(game, 1002)).named("topUps"),
    SCREEN(ActivityWinIII, showActivity(game, 1012)).playedBy("novice").named("holidays"),
    SCREEN(ActivityWinIII, showActivity(game, 1010)).named("instances"),
    SCREEN(ActivityWinIII, showActivity(game, 1100)).named("doubleDiamonds"),
    SCREEN(ActivityWinIII, showActivity(game, 5)).named("weeklyPacks"),
    SCREEN(ActivityWinIII, showActivity(game, 2)).named("axeHunt"),
    SCREEN(ActivityWinIII, showActivity(game, 6)).named("giftCode"),
    SCREEN(ActivityWinIII, showActivity(game, 3)).named("fund"),
    SCREEN(ActivityWinIII, showActivity(game, 3), game.tapAndWait("tag1")).named("fundBuyers"),
    SCREEN(AxeResultWin, showActivity(game, 2), game.tapAndWait("findBtn"), game.pass(1)).withoutWayOut(),
    WINDOW(AlchemyMinPanel),
    WINDOW(FirstRechargeWin),
    WINDOW(MoneyOriginWin),
    WINDOW(MoneyOriginWin).playedBy("novice").named("ofANewPlayer"),
    SCREEN(RankPanelWin, openRanks()),
    SCREEN(ServerOpenActivityWin, showOpeningEvent(game, 3)),
    SCREEN(ServerOpenActivityWin, showOpeningEvent(game, 4)).playedBy("novice").named("sale"),
    SCREEN(ServerOpenActivityWin, showLastDaysLook(game)).named("fashion"),
    SCREEN(QuestWin, openQuests()),
    SCREEN(QuestWin, openQuests()).playedBy("novice").named("new"),
    SCREEN(ExperienceWin, showAchievements(game)),
    SCREEN(ExperienceWin, showAchievements(game), game.tapOn("tab_PVP")).playedBy("novice").named("new"),
    SCREEN(ExperienceCompleteWin, congratulate(game)).withoutWayOut(),
    SCREEN(MailWin, openMail()),
    SCREEN(MailDetailWin, showLetter(game, {practice::World::get().unit(practice::GOLD, 20000)})),
    SCREEN(MailDetailWin, showLetter(game, {})).named("withoutGifts"),
};
// Has to stay below the table: objects of one source file are initialised in the order of their
// definitions, so the table is complete when it is passed on here.
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
