/*
 * Connects each class of server push to the step that handles it, through two helpers. `handle`
 * calls a function with the push, while `passOn` only posts it as a notification for whoever
 * listens. The named steps above `setup` are those that need a condition or more than one action;
 * the short ones stand in the table as lambdas. No state is kept here: the steps write to the data
 * models and the session.
 */
#include "features/broadcasts.h"

#include "connector/connector_manager.h"
#include "features/activities/activity_datas.h"
#include "features/activities/experience_data.h"
#include "features/activities/mail_data_manager.h"
#include "features/activities/quest_data_manager.h"
#include "features/arena/title_match_data.h"
#include "features/battle/battle_events.h"
#include "features/campaign/instance_data.h"
#include "features/campaign/team_battle_datas.h"
#include "features/chat/chat_data_model.h"
#include "features/chat/friends_data_model.h"
#include "features/growth/shenmo_data_model.h"
#include "features/guild/sociaty_data.h"
#include "features/shop/limit_store_data.h"
#include "features/shop/store_data.h"
#include "game/data/back_pack_data_model.h"
#include "game/link/connector_client.h"
#include "game/link/player_pushes.h"
#include "messages/achievement.h"
#include "messages/activity.h"
#include "messages/battle_room.h"
#include "messages/campaign.h"
#include "messages/chat.h"
#include "messages/contest.h"
#include "messages/fashion.h"
#include "messages/friends.h"
#include "messages/guild.h"
#include "messages/mail.h"
#include "messages/opening.h"
#include "messages/payment.h"
#include "messages/player.h"
#include "messages/qualifying.h"
#include "messages/quest.h"
#include "messages/store.h"
#include "messages/team_battle.h"
#include "messages/tournament.h"
#include "messages/vip.h"
#include "messages/world_boss.h"
#include "shell/on.h"
#include "shell/server_time.h"
#include "ui/notice.h"

namespace zizod {

namespace {

/// Hands the pushes of exactly this class to the step, as a `Ref`.
template<class Push, class Handler> void handle(Handler step) {
    // The `Ref` lets a step store the push or hand it on after the processor has returned, as
    // `opponentCameOrWent` does.
    ConnectorManager::addBroadcastProcessor<Push>([step](Push& push) { step(Ref<Push>(&push)); });
}

/// Posts them under this name, with the record as data.
template<class Push> void passOn(const char* notification) {
    // Only the pointer is captured, so the name must outlive the subscription; a constant does,
    // the buffer of a temporary string would not.
    handle<Push>([notification](Ref<Push> push) { post(notification, push); });
}

// Looked up for each push instead of being captured in `setup`, so a step works on the instance
// that is current when the push arrives.
FriendsDataModel& friends() { return FriendsDataModel::instance(); }

// The push is stored before it is posted, so a listener that reads `OpponentPresence` during the
// post already finds it, and a screen that opens later can still look it up.
void opponentCameOrWent(Ref<BattleMembeInOutNotify> push) {
    Session::get<OpponentPresence>().battleMembeInOutNotify = push;
    post(BattleEvents::MEMBER_IN_OUT, push);
}

// A push without `die` is ignored. Otherwise the activity instances are requested again, since the
// push is not used to edit the list that is held.
void worldBossChanged(Ref<WorldBossDieNotify> push) {
    if (push->die) InstanceData::requestSpecialData();
}

// Every push goes to `advanceTo`, but the reset follows only when that returns true.
void serverTimePassed(Ref<ServerTimeNotify> push) {
    // The gifts of stamina that may be given and taken are counted by the day.
    if (ServerTimeManager::advanceTo(push->serverTime)) FriendsDataModel::resetSns({}, true);
}

// `petOrItemDto` may be null, and then the backpack stays as it is.
void fashionGiven(Ref<FashionNotify> push) {
    if (push->petOrItemDto) BackPackDataModel::instance().update(push->petOrItemDto->backpackChange, false);
}

} // namespace

// Each class stands in the table once, so the order of the lines carries no meaning. A second line
// for a class would need a look at how the connector treats two processors.
void Broadcasts::setup() {
    handle<VipDto>(StoreData::vipChanged);
    handle<ChannelTalk>([](auto line) { ChatDataModel::instance().receive(line); });
    // `passOn` stores nothing, so these pushes leave no trace here for a screen that starts to
    // listen later.
    passOn<MonsterMatchNotify>(PvpEvents::TITLE_MATCH_MONSTER);
    passOn<RandomBattleTimeoutNotify>(PvpEvents::RANDOM_BATTLE_TIMEOUT);
    passOn<BattleRoomNotify>(PvpEvents::BATTLE_ROOM_CHANGE);
    passOn<MoraResultNotify>(PvpEvents::MORA_RESULT);
    passOn<PvpRoundResultNotify>(BattleEvents::PVP_ROUND_RESULT);
    passOn<CountdownNotify>(BattleEvents::COUNTDOWN);
    // Not a plain `passOn` like its neighbours, because the presence must also be kept in the
    // session.
    handle<BattleMembeInOutNotify>(opponentCameOrWent);
    passOn<BattleMemberExitNotify>(BattleEvents::MEMBER_EXIT);
    passOn<ActiveSkillResult2Notify>(BattleEvents::ACTIVE_SKILL);
    passOn<BattleChatNotify>(BattleEvents::ANOTHER_BATTLE_CHAT);
    handle<CapabilityNotify>(CapabilityNotifyProcessor::process);
    handle<ExpNotify>(ExpNotifyProcessor::process);
    handle<StrengthNotify>(StrengthNotifyProcessor::process);
    handle<WealthNotify>(WealthNotifyProcessor::process);
    // For this push and the next the arrival alone matters, so the record is dropped.
    handle<DuplicateLoginNotify>([](auto) { ConnectorClient::duplicateLogin(); });
    handle<LogoutNotify>([](auto) { ConnectorClient::restart(); });
    handle<InviteDto>([](auto application) { friends().newApplay(application); });
    handle<NewFriendNotify>([](auto push) { friends().newFriend(push->friendPlayerDto); });
    handle<FinishExperienceNotify>(ExperienceData::finished);
    // The slot holds one push: a second one replaces the first if that has not been taken yet.
    handle<StartTempStoreNotify>([](auto push) { LimitStoreData::newStore() = push; });
    handle<PresentStrengthNotify>([](auto push) { friends().presentSrtength(push->friendPlayerDto); });
    handle<LabelDto>(ActivityDatas::labelChanged);
    handle<QuestStatusNotify>(QuestDataManager::statusChanged);
    handle<FriendStatusNotify>([](auto push) { friends().friendOnLine(*push); });
    handle<RemoveFriendNotify>([](auto push) { friends().removeFriendByID(push->friendId); });
    handle<GeneralBroadcastNotify>(NoticeNotifyProcessor::process);
    handle<TreasureStoreDto>([](auto offer) { InstanceData::newTreasure() = offer; });
    // One push can name several players, and the lines of all of them go.
    handle<DelPlayerTalkNotify>([](auto push) { ChatDataModel::instance().removeLinesOf(push->playerIds); });
    handle<MailDto>(MailDataManager::addNewMail);
    handle<CreateServerPartyRewardNotify>([](auto push) { ActivityDatas::newServerOpenReward() = push; });
    handle<GodSoulNotify>([](auto push) { ShenmoDataModel::instance().godSoulChanged(*push); });
    handle<PartyRewardNotify>(ActivityDatas::rewardReady);
    handle<QuestProgressNotify>(QuestDataManager::progressed);
    handle<CreateServerPartyMiniDto>(ActivityDatas::UpdateServerPartyMiniDto);
    handle<BuyPointNotify>(StoreData::buyPointChanged);
    handle<WorldBossDieNotify>(worldBossChanged);
    handle<SociatyNotify>(SociatyData::changed);
    handle<ServerTimeNotify>(serverTimePassed);
    handle<InviteBattleNotify>(TitleMatchData::addInvite);
    handle<JoinTeamRoomNotify>(TeamBattleDatas::memberJoined);
    handle<LeaveTeamRoomNotify>(TeamBattleDatas::memberLeft);
    handle<ChangeMemberIndexNotify>(TeamBattleDatas::seatsChanged);
    // The name takes the place of {0}: for a refuser called player7 the notice reads
    // "player7拒绝了您的邀请", which says that he has declined the invitation.
    handle<RefuseInviteBattleNotify>([](auto push) { red("{0}拒绝了您的邀请", push->refuser); });
    handle<PaymentItemDto>(StoreData::updatePayItem);
    // This is a friend's change of fashion; `ChangeFashionDto` below is a separate class and goes
    // to another model.
    handle<ChangeFashionNotify>([](auto push) { friends().myFriendChangeFashion(*push); });
    handle<FriendUpgradeNotify>([](auto push) { friends().updataFriendGread(*push); });
    // Takes back what `addInvite` has entered, found by the inviter's id.
    handle<DeleteInviteBattleNotify>([](auto push) { TitleMatchData::deleteInvite(push->inviterId); });
    handle<FashionNotify>(fashionGiven);
    handle<ChangeFashionDto>([](auto push) { ShenmoDataModel::instance().fashionChanged(*push); });
    passOn<ContestRoomDto>(PvpEvents::ROOM_NOTIFY);
    passOn<ContestDto>(PvpEvents::CONTEST_DATA_CHANGE);
    passOn<BattleStartNotify>(PvpEvents::BATTLE_START_NOTIFY);
}

} // namespace zizod
