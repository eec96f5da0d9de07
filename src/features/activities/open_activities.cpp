#include "features/activities/open_activities.h"

#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "features/activities/hub/activity_win.h"
#include "features/activities/hub/first_recharge_win.h"
#include "features/activities/money_origin_win.h"
#include "features/activities/opening/server_open_activity_win.h"
#include "features/activities/ranks/rank_panel_win.h"
#include "shell/session.h"

namespace zizod {

void openActivities() { openWindow<ActivityWinIII>(); }

void openQuests() { notOpenYet(); }

void openMail() { notOpenYet(); }

void openRanks() {
    ask(PlayerAction::leaderBoard()).then(Session::scope(), [](LeaderBoardDto& board) {
        openWindow<RankPanelWin>(Ref(&board));
    });
}

void openAlchemy() { openWindow<MoneyOriginWin>(); }

void openFirstTopUp(bool verify) { FirstRechargeWin::open(verify); }

void openOpeningEvent(int group) { ServerOpenActivityWin::open(group); }

void openAchievements() { notOpenYet(); }

void announceAchievement(Ref<ExperienceDto>, Callback<> done) { done(); }

void announceHeldAchievements() {}

} // namespace zizod
