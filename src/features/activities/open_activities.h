#pragma once

#include "base/scope.h"
#include "messages/achievement.h"

namespace zizod {

void openActivities();
/// The activities with the bonfire in front.
void openBonfire();
void openQuests();
void openMail();
void openRanks();
/// The gold sources, with the alchemy that turns diamonds into gold.
void openAlchemy();
/// The same for the resource bar, unless the small alchemy is open.
void getMoreGold();
/// With `verify` the server is asked first, and a pack that has been claimed is refused.
void openFirstTopUp(bool verify = true);
/// The server-opening event, on a group that `ActivityDatas` holds.
void openOpeningEvent(int group);

/// On one group of them, or on all.
void openAchievements(int group = 0);
/// Congratulates on one achievement; `done` runs when its card has gone.
void announceAchievement(Ref<ExperienceDto> achievement, Callback<> done = {});
/// Brings the cards of achievements in front of a popup that has just opened.
void raiseAchievementCards();

} // namespace zizod
