/*
 * Connects the activities to the rest of the game: server pushes, logins and player events each
 * get a handler here. The handlers pass the work on to the data classes and keep no state of their
 * own, and the listeners are bound to the game's scope rather than to a window.
 */
#include "features/install.h"

#include "features/activities/data/activity_datas.h"
#include "features/activities/data/experience_data.h"
#include "features/activities/data/hub_data.h"
#include "features/activities/data/mail_data_manager.h"
#include "features/activities/data/quest_data_manager.h"
#include "features/activities/open_activities.h"
#include "features/common/day_counts.h"
#include "game/data/red_dots.h"
#include "shell/records/player_info.h"

namespace zizod {

void installActivities(Installer& game) {
    game.hooks.openAlchemy = openAlchemy;
    game.onPush<FinishExperienceNotify>(ExperienceData::finished);
    game.onPush<QuestStatusNotify>(QuestProcessor::process);
    game.onPush<QuestProgressNotify>(QuestProgressProcessor::process);
    game.onPush<MailDto>(MailDataManager::addNewMail);
    // A push can only set the tab's mark. TotalPayWin passes false once none of its tiers can be
    // claimed.
    game.onPush<PartyRewardNotify>([](auto push) { HubData::markTab(push->partyId, true); });
    game.onPush<CreateServerPartyMiniDto>(ServerOpenMiniProcessor::process);
    game.onPush<CreateServerPartyRewardNotify>(ServerOpenProcessor::process);
    // The hunt is asked for again only if HubData already has an axe activity.
    whenDayCountsChange(game.scope(), [] {
        if (HubData::findAxeDto()) HubData::askForHunt();
    });
    game.atLogin(ActivityDatas::forgetGroups); // Without a link they don't hear what has become of their tasks.
    game.atLogin(MailDataManager::catchUp);
    on(game.scope(), PlayerInfo::WEALTH_NOTIFY, HubData::wealthChanged);
    on(game.scope(), PlayerInfo::WEALTH_NOTIFY, ActivityDatas::wealthChanged);
    on(game.scope(), RedDots::CHANGED, ActivityDatas::notePayment);
    // The lambda lets `done` take its default, which a plain pointer to announceAchievement()
    // would not carry.
    on(game.scope(), ExperienceData::EXPERIENCE_FINISH_NOTIFY,
       [](const Ref<ExperienceDto>& achievement) { announceAchievement(achievement); });
}

} // namespace zizod
