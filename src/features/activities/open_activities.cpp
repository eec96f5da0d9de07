#include "features/activities/open_activities.h"

#include "features/activities/hub/activity_win.h"
#include "features/activities/hub/first_recharge_win.h"
#include "features/activities/opening/server_open_activity_win.h"

namespace zizod {

void openActivities() { openWindow<ActivityWinIII>(); }

void openQuests() { notOpenYet(); }

void openMail() { notOpenYet(); }

void openRanks() { notOpenYet(); }

void openAlchemy() { notOpenYet(); }

void openFirstTopUp(bool verify) { FirstRechargeWin::open(verify); }

void openOpeningEvent(int group) { ServerOpenActivityWin::open(group); }

void openAchievements() { notOpenYet(); }

void announceAchievement(Ref<ExperienceDto>, Callback<> done) { done(); }

void announceHeldAchievements() {}

} // namespace zizod
