#include "features/activities/open_activities.h"

namespace zizod {

void openActivities() { notOpenYet(); }

void openQuests() { notOpenYet(); }

void openMail() { notOpenYet(); }

void openRanks() { notOpenYet(); }

void openAlchemy() { notOpenYet(); }

void openFirstTopUp(bool) { notOpenYet(); }

void openOpeningEvent(int) { notOpenYet(); }

void openAchievements() { notOpenYet(); }

void announceAchievement(Ref<ExperienceDto>, Callback<> done) { done(); }

void announceHeldAchievements() {}

} // namespace zizod
