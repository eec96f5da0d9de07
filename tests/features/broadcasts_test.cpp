/*
 * Sends the client the server's broadcasts and checks which events they post and what they change.
 * A table holds one row for each case, and its rows run in order within one session, on state that
 * the fixture puts in place beforehand. Two tests search the sources instead, to keep the table in
 * step with the handlers installed in the client and with the practice server. The rest look at
 * single broadcasts whose effect depends on the moment: before login, while held back, during a
 * battle, at a change of day or after a sleep.
 */
#include "features/activities/data/activity_datas.h"
#include "features/activities/data/experience_data.h"
#include "features/activities/data/quest_data_manager.h"
#include "features/arena/data/title_match_data.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/chat/data/chat_data_model.h"
#include "features/chat/data/friends_data_model.h"
#include "features/growth/data/shenmo_data_model.h"
#include "features/guild/data/sociaty_data.h"
#include "features/online.h"
#include "features/shop/data/limit_store_data.h"
#include "features/sources.h"
#include "game/coop_sdk.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/red_dots.h"
#include "game/data/summary_instance.h"
#include "game/link/player_pushes.h"
#include "shell/records/rows.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "views/ui114.h"

#include <regex>

namespace zizod {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Names = std::vector<std::string>;

// One row of the table. The events in posted are compared as a list, so their order and number
// matter: an event named twice must come twice, and an empty list means that none of the table's
// events may come. Without an effect just the events are checked.
struct Push {
    std::string record, fields;
    Names posted;
    std::function<bool()> effect = {}; ///< False before the push and true after it.
};

// The effects in the table are written outside any fixture, hence this way to the player's record.
ZizodPlayerDto& self() { return Online::me(); }
// There must be a friend in the list. The rows that use this stand between NewFriendNotify, which
// adds one, and RemoveFriendNotify, after which the list is empty.
FriendPlayerDto& newestFriend() { return *FriendsDataModel::snsDto()->friends.back(); }
// A seat beyond the end of the list counts as free, so the question can be asked before anybody
// has joined. A team record must be held, though it may be empty.
bool seatTaken(size_t seat) {
    const auto& members = TeamBattleDatas::haveTeamDto()->members;
    return seat < members.size() && members[seat];
}

// Later rows build on earlier ones. The names are spelt out, since windows that are yet to come rely on them.
const Push pushes[] = {
    {"VipDto", R"({"id": 15})", {"VIP_UPDATE", "UPDATE_SPECIAL_INSTANCE"}, [] { return PlayerInfo::vipLevel() == 14; }},
    {"BuyPointNotify", R"({"buyPoint": 77})", {"UPDATE_BUY_POINT"}, [] { return self().vipDto->buyPoint == 77; }},
    {"PaymentItemDto", R"({"item": {}})", {"STORE_UPDATE"}},
    {"StartTempStoreNotify", "{}", {}, [] { return bool(LimitStoreData::takeNewStore()); }},

    {"MonsterMatchNotify", "{}", {"TITLE_MATCH_MONSTER"}},
    {"RandomBattleTimeoutNotify", "{}", {"randomBattleTimeout"}},
    {"BattleRoomNotify", "{}", {"battleRoomChange"}},
    {"MoraResultNotify", "{}", {"moraResult"}},
    {"BattleStartNotify", "{}", {"BATTLE_START_NOTIFY"}},
    {"ContestRoomDto", "{}", {"ROOM_NOTIFY"}},
    {"ContestDto", "{}", {"CONTEST_DATA_CHANGE"}},
    {"InviteBattleNotify",
     R"({"lastTime": 60, "sender": {"id": "7"}})",
     {"UPDATE_PK_INVITE"},
     TitleMatchData::hasPkInvite},
    {"DeleteInviteBattleNotify",
     R"({"inviterId": "7"})",
     {"UPDATE_PK_INVITE"},
     [] { return !TitleMatchData::hasPkInvite(); }},
    {"RefuseInviteBattleNotify",
     R"({"refuser": "甲"})",
     {"INVITATION_REFUSED"},
     [] { return FloatText::shownText() == "甲拒绝了您的邀请"; }},

    {"PvpRoundResultNotify", "{}", {"pvpRoundResul"}},
    {"CountdownNotify", "{}", {"countdown"}},
    {"BattleMembeInOutNotify", "{}", {"battleMembeInOut"}},
    {"BattleMemberExitNotify", "{}", {"battleMemberExit"}},
    {"ActiveSkillResult2Notify", "{}", {"activeSkill"}},
    {"BattleChatNotify", "{}", {"Another_BattleChat"}},

    {"ZizodPlayerDto",
     R"({"petFateWeaponFreeCount": 2, "buyStrengthTimes": 1})",
     {"DAY_COUNTS_CHANGED"},
     [] { return self().petFateWeaponFreeCount == 2 && self().buyStrengthTimes == 1; }},
    {"CapabilityNotify", R"({"capability": 3})", {"CAPABILITY_NOTIFY"}, [] { return self().capability == 3; }},
    {"ExpNotify",
     R"({"grade": 99, "upgrade": true, "maxStrength": 999})",
     {"exp_notify", "strength_notify"},
     [] { return self().grade == 99 && self().maxStrength == 999; }},
    {"StrengthNotify",
     R"({"strength": 1, "recoverTime": 900500})",
     {"strength_notify"},
     [] { return self().strength == 1 && PlayerInfo::getStrengthLeftTime() == 900; }},
    {"WealthNotify",
     R"({"contribute": 321})",
     {"server_open_update", "wealth_notify"},
     [] { return self().contribute == 321; }},
    {"GeneralBroadcastNotify",
     R"({"message": "<font color=#00ff00>x</font>"})",
     {"NOTICE_NOTIFY"},
     [] { return std::ranges::count(NoticeNotifyProcessor::sNoticeList(), "<font color='#00ff00'>x</font>") == 1; }},
    {"ServerTimeNotify", R"({"serverTime": 1})", {"DATE_CHANGE_CHECK_TIME"}},

    {"ChannelTalk",
     R"({"type": 1, "sayerId": "7", "message": "{\"content\": \"hi\"}"})",
     {"ChatEvent.YOU_HAVE_A_NEW_MSG"},
     [] { return !ChatDataModel::word().empty(); }},
    {"ChannelTalk",
     R"({"type": -1, "message": "{\"content\": \"hi\"}"})",
     {"ChatEvent.UNREAD_WHISPERS", "ChatEvent.YOU_HAVE_A_NEW_MSG"}},
    {"DelPlayerTalkNotify",
     R"({"playerIds": ["7"]})",
     {"ChatEvent.DEL_MSG_FROM_WORD"},
     [] { return ChatDataModel::word().empty(); }},
    {"InviteDto", "{}", {"RedDots.CHANGED", "FriendEvent.APPLICATIONS"}, [] { return RedDots::lit(6); }},
    {"NewFriendNotify", R"({"friendPlayerDto": {"id": "7"}})", {"FriendEvent.YOU_HAVE_A_NEW＿FRIEND"}},
    {"PresentStrengthNotify",
     R"({"friendPlayerDto": {"id": "7"}})",
     {"FriendEvent.STRENGTH_FROM_MY_FRIEND"},
     [] { return FriendsDataModel::haveUnclaimedStrength(); }},
    {"FriendStatusNotify",
     R"({"friendId": "7"})",
     {"FriendEvent.MY_FRIEND_CHANGE_ON_LINE"},
     [] { return newestFriend().lastLoginTime == "0"; }},
    {"FriendUpgradeNotify", R"({"id": "7", "grade": 5})", {}, [] { return newestFriend().grade == 5; }},
    {"ChangeFashionNotify", R"({"friendId": "7", "inUseFashionId": 6})", {}, [] { return newestFriend().roleId == 6; }},
    {"RemoveFriendNotify",
     R"({"friendId": "7"})",
     {"FriendEvent.DELETE_A_FRIEND"},
     [] { return FriendsDataModel::snsDto()->friends.empty() && !FriendsDataModel::haveUnclaimedStrength(); }},

    {"FinishExperienceNotify", R"({"finishTask": {"type": 1}})", {"EXPERIENCE_FINISH_NOTIFY"}},
    {"FinishExperienceNotify",
     R"({"finishTask": {"type": 15}})",
     {},
     [] { return bool(ExperienceData::takePassedArea()); }},
    {"LabelDto", R"({"labelType": 8, "hasChange": true})", {"RedDots.CHANGED"}, [] { return RedDots::lit(8); }},
    {"PartyRewardNotify", "{}", {"RedDots.CHANGED", "HubData.TAB_MARKED"}, [] { return RedDots::lit(5); }},
    {"LabelDto", R"({"labelType": 5})", {"RedDots.CHANGED"}, [] { return !RedDots::lit(5); }},
    {"QuestStatusNotify", R"({"questId": 4, "status": 2})", {}},
    {"QuestStatusNotify",
     R"({"questId": 4, "status": 1})",
     {"RedDots.CHANGED", "EVENT_QUEST_UPDATE"},
     [] { return RedDots::lit(3) && QuestDataManager::quests().at(4)->status == 1; }},
    {"QuestProgressNotify",
     R"({"id": 4, "goals": [{}]})",
     {"EVENT_QUEST_UPDATE"},
     [] { return !QuestDataManager::quests().at(4)->quest->goals.empty(); }},
    {"com.trelo.zizod.mail.msg.MailDto", "{}", {"RedDots.CHANGED"}, [] { return RedDots::lit(0); }},
    {"CreateServerPartyRewardNotify",
     R"({"group": 7, "status": 1})",
     {"RedDots.CHANGED"},
     [] { return RedDots::lit(RedDots::openingEvent(7)); }},
    {"CreateServerPartyMiniDto",
     R"({"curDay": 2, "partys": [{}]})",
     {"server_open_update"},
     [] { return ActivityDatas::groupDict().at(0).day == 2; }},

    {"TreasureStoreDto", "{}", {}, [] { return bool(InstanceData::takeNewTreasure()); }},
    {"WorldBossDieNotify", R"({"die": true})", {"UPDATE_SPECIAL_INSTANCE"}},
    {"JoinTeamRoomNotify", R"({"member": {"index": 2000000000}})", {}},
    {"JoinTeamRoomNotify", R"({"member": {"index": 2}})", {"Teambattle_update"}, [] { return seatTaken(2); }},
    {"LeaveTeamRoomNotify", R"({"index": 2})", {"Teambattle_update"}, [] { return !seatTaken(2); }},
    {"ChangeMemberIndexNotify", R"({"members": [{}]})", {"Teambattle_update"}, [] { return seatTaken(0); }},

    // Again with the list of the other guilds.
    {"SociatyNotify",
     R"({"type": 1})",
     {"CHANGE_SOCIATY", "CHANGE_SOCIATY"},
     [] { return !SociatyData::hasSociaty(); }},
    {"SociatyNotify", R"({"type": 2})", {"CHANGE_SOCIATY"}, SociatyData::hasSociaty},
    {"SociatyNotify", R"({"type": 5, "msg": "来"})", {"OPEN_BOSS"}, [] { return FloatText::shownText() == "来"; }},

    {"GodSoulNotify", R"({"displayOldLv": true})", {}, [] { return ShenmoDataModel::GodSoulInfo()->displayOldLv; }},
    {"FashionNotify",
     R"({"petOrItemDto": {"backpackChange": {"modifyPacks": [{"@record": "PackRoleDto", "staticId": 11002}]}}})",
     {"PackListEvent.BACK_UPDATED"},
     [] { return itemsOf<FashionInfoDto>(ShenmoDataModel::GodSoulInfo()->fashionInfos).size() == 1; }},
    {"ChangeFashionDto", R"({"inFashionId": 6})", {"UPDATE_FASHION"}, [] { return self().roleId == 6; }},
};

struct Pushes : Online {
    /// What some pushes act on, and only a screen would fetch.
    void holdWhatScreensFetch() {
        // The rows that light a dot expect it to be dark before their push, so the dots start from
        // an empty list.
        RedDots::keep({}, true);
        // The rows of SociatyNotify need him in a guild at first: type 1 must take him out of it,
        // and type 2 must bring him into one again.
        me().sociatyId = "1";
        FriendsDataModel::keep(filled<SnsDto>([](auto& sns) { sns.laveAccept = 1; }));
        // The rows of quest 4 look it up with at(), before their push as well as after it, so the
        // quest has to be there from the start.
        QuestDataManager::keep({filled<PlayerQuestDto>(
            [](auto& held) { held.quest = filled<QuestDto>([](auto& quest) { quest.id = 4; }); })});
        ActivityDatas::keepGroup(*filled<CreateServerPartyDto>([](auto& group) { group.enable = true; }));
        // The seats are looked up in this record even before the first player joins.
        TeamBattleDatas::haveTeamDto(make<HaveTeamDto>());
        ShenmoDataModel::onGedSoulInfoCallback(make<GodSoulInfoDto>());
        // Role 6 is the one that the rows of ChangeFashionNotify and ChangeFashionDto switch to.
        GameInfo::instance().staticPlayerRoleDic[6] = make<StaticPlayerRole>();
        server.gateway.reply("/sociaty/sociatyInfo", filled<SociatyDto>([](auto& guild) { guild.id = "2"; }));
    }
};

// Runs the whole table in one session. A row is judged by three things: its effect isn't there
// before the push, it is there after it, and exactly the listed events were posted.
TEST_F(Pushes, EachHasItsEffectOnceAlsoAfterReconnections) {
    makeBelieve();
    // A handler added anew with each connection would post its event twice after this, and the
    // comparison of the lists below would fail.
    connect();
    connect();
    enter();
    holdWhatScreensFetch();
    std::set<std::string> names;
    // Listens to the events of all rows at once, so a push that also posts an event belonging to
    // another row fails in its own row. The set keeps a name that several rows share from being
    // listened to twice.
    for (const auto& one : pushes) names.insert(one.posted.begin(), one.posted.end());
    Heard heard({names.begin(), names.end()});

    for (const auto& one : pushes) {
        SCOPED_TRACE(one.record + " " + one.fields);
        // If the effect were there already, the check after the push would prove nothing.
        EXPECT_FALSE(one.effect && one.effect());
        push(one.record + " " + one.fields);
        EXPECT_TRUE(!one.effect || one.effect());
        // Events may come a little late. Waiting here counts them for this row and not for the
        // next one.
        pass(0.32);
        EXPECT_EQ(heard.take(), one.posted);
    }
}

// Reads the install.cpp files of the features line by line and expects the record type of each
// push found there to be named in this file, so a new handler can't be added without a row.
TEST(TheTableOfPushes, LacksNone) {
    const std::string headers = join(linesBelow("src/features", ".h"), "\n");
    const std::string here = join(linesBelow("tests/features", "broadcasts_test.cpp"), "\n");
    // The first group is the record type given to onPush, the second the name of a notification
    // given to passOn. Just the first match of a line is used, so two registrations on one line
    // would count as one.
    const std::regex heard(R"(onPush<(\w+)>|passOn\(\w+::(\w+)\))");
    int found = 0;
    for (const auto& line : linesBelow("src/features", "install.cpp")) {
        std::smatch match, type;
        if (!std::regex_search(line, match, heard)) continue;
        std::string push = match[1];
        if (match[2].matched) {
            // passOn names a notification and not its record, so the type is taken from the
            // declaration in the headers. For passOn(Some::CHANGED) and a header with
            // Notification<Ref<SomeDto>> CHANGED that is SomeDto. The word boundary keeps CHANGED
            // from matching CHANGED_TWICE.
            const std::regex notification("Notification<Ref<(\\w+)>> " + match[2].str() + "\\b");
            ASSERT_TRUE(std::regex_search(headers, type, notification)) << line;
            push = type[1];
        }
        EXPECT_NE(here.find(push), here.npos) << push << " needs a row in tests/features/broadcasts_test.cpp";
        ++found;
    }
    // Guards against a search that matches no line and so checks nothing.
    EXPECT_GT(found, 0);
}

// A row for a broadcast that the practice server's sources don't mention would test something that
// can't come up in play there.
TEST_F(Pushes, HaveACauseInTheGateway) {
    const std::string gateway = join(linesBelow("practice", ".cpp"), "");
    for (const auto& one : pushes) {
        // Cuts off a package, as in the row of MailDto. A name without a dot stays whole: rfind
        // gives npos, and npos + 1 wraps round to 0.
        const std::string name = one.record.substr(one.record.rfind('.') + 1);
        EXPECT_NE(gateway.find(name), gateway.npos) << name;
    }
}

// Every row is sent twice, bare and with its fields, first without a player's record and then with
// one. Handlers have to cope with missing fields and a missing player.
TEST_F(Pushes, MayComeEmptyAndBeforeThePlayersRecord) {
    makeBelieve();
    for (const bool loggedIn : {false, true}) {
        if (loggedIn) enter();
        for (const auto& one : pushes) {
            push(one.record + " {}");
            push(one.record + " " + one.fields);
        }
        // No push may create the player's record; that is left to the login.
        EXPECT_EQ(bool(PlayerInfo::playerDto()), loggedIn);
    }
}

TEST_F(Pushes, LogoutAndDuplicateLoginLeadToTheSignIn) {
    // Takes the place of the platform's kit and counts how often the sign-in is opened.
    struct Kit : CoopSdk {
        void sdkLogin() override { ++signIns; }
        int signIns = 0;
    };
    const auto kit = make<Kit>();
    CoopSdkProxy::instance(kit);
    push("LogoutNotify {}");
    EXPECT_EQ(kit->signIns, 1);
    // Unlike the logout, this one first shows a message, and the sign-in is opened when that is
    // confirmed.
    push("DuplicateLoginNotify {}");
    settle();
    EXPECT_TRUE(search::first("~重复登录"));
    tapOn("~确定");
    EXPECT_EQ(kit->signIns, 2);
    // The proxy is shared, so the kit mustn't stay there for later tests.
    CoopSdkProxy::instance(nullptr);
}

// While wealth is held, pushes leave the player's record alone until showNotify applies them.
TEST_F(Pushes, HeldWealthIsAppliedOnceAndNeverAfterANewLogin) {
    enter();
    const int before = me().money;
    WealthNotifyProcessor::hold();
    push(R"(WealthNotify {"money": 1})");
    push(R"(WealthNotify {"money": 2})");
    EXPECT_EQ(me().money, before);
    WealthNotifyProcessor::showNotify();
    // Of two held pushes the later amount remains: 2, not 1 and not their sum of 3.
    EXPECT_EQ(me().money, 2);

    // This one isn't held and applies at once. Holding and showing with nothing new in between
    // must not bring back the 2 from before.
    push(R"(WealthNotify {"money": 3})");
    WealthNotifyProcessor::hold();
    WealthNotifyProcessor::showNotify();
    EXPECT_EQ(me().money, 3);

    // The held 4 belongs to the session before the login. Showing it afterwards must leave the
    // amount that the login brought.
    WealthNotifyProcessor::hold();
    push(R"(WealthNotify {"money": 4})");
    enter();
    WealthNotifyProcessor::showNotify();
    EXPECT_EQ(me().money, before);
}

// Moves the server's time on by two days and checks that the summary is fetched again. The three
// dots cover the cases: 1 is lit before and after, 3 is newly lit and 4 goes out.
TEST_F(Pushes, ANewDayFetchesFriendsAndAnnouncesTheDotsThatChanged) {
    enter();
    SummaryInstance::init(scope);
    RedDots::keep({}, true);
    RedDots::set(1, true);
    RedDots::set(4, true);
    const auto label = [](int type, bool on) {
        return filled<LabelDto>([=](auto& l) { l.labelType = type, l.hasChange = on; });
    };
    const auto labels = listOf({label(1, true), label(3, true), label(4, false)});
    // Has to be in place before the push, which makes the client ask for the summary.
    server.gateway.reply("/login/playerSummary",
                         filled<PlayerSummaryDto>([&](auto& summary) { summary.labels = labels; }));
    Heard heard({RedDots::CHANGED});

    push("ServerTimeNotify {\"serverTime\": " + std::to_string(me().serverTime + 2 * 86400) + "}");
    EXPECT_FALSE(heard.take().empty());
    EXPECT_TRUE(RedDots::lit(1) && RedDots::lit(3) && !RedDots::lit(4));
    EXPECT_TRUE(FriendsDataModel::snsDto());
}

// Lets the same things happen in a battle and then in another scene. What would disturb the battle
// has to wait, while the outdated team room is dropped at once.
TEST_F(Pushes, ABattleIsNotInterrupted) {
    makeBelieve();
    struct AnyScene : Scene<UI114> {
        void build() override {}
    };
    enter();
    SummaryInstance::init(scope);
    int levelUps = 0;
    FeatureHooks::get().openLevelUp = [&](int) { ++levelUps; };
    Heard heard({ExperienceData::EXPERIENCE_FINISH_NOTIFY.name});
    // The count at this point is captured once, so the requests made by the login itself are left
    // out.
    const auto summaries = [this, atLogin = timesAsked("/login/playerSummary")] {
        return timesAsked("/login/playerSummary") - atLogin;
    };
    const auto muchHappensIn = [&](const char* sceneName) {
        Scenes::changeSceneByInstance(make<AnyScene>(), sceneName);
        push(R"(ExpNotify {"upgrade": true})");
        push(R"(FinishExperienceNotify {"finishTask": {}})");
        post("DATE_CHANGE");
        pass(1);
    };

    TeamBattleDatas::haveTeamDto(make<HaveTeamDto>());
    muchHappensIn(Scenes::BATTLE);
    EXPECT_FALSE(TeamBattleDatas::haveTeamDto()) << "the room was yesterday's";
    // Neither the level-up nor the new summary may come while the battle is shown.
    EXPECT_EQ(std::pair(levelUps, summaries()), std::pair(0, 0));
    EXPECT_THAT(heard.take(), IsEmpty());
    muchHappensIn(Scenes::INSTANCE);
    // Both scenes had a level-up and a change of day, yet each leads to one window and one request
    // in all.
    EXPECT_EQ(std::pair(levelUps, summaries()), std::pair(1, 1));
    // The finished experiences aren't merged: the one from the battle is announced now, along with
    // the one from this scene.
    EXPECT_THAT(heard.take(), ElementsAre("EXPERIENCE_FINISH_NOTIFY", "EXPERIENCE_FINISH_NOTIFY"));
}

TEST_F(Pushes, InvitationsExpireOneByOne) {
    push(R"(InviteBattleNotify {"lastTime": 2, "sender": {}})");
    push(R"(InviteBattleNotify {"lastTime": 4, "sender": {}})");
    // Listens from here on, so the updates posted by the two invitations themselves don't count.
    Heard heard({TitleMatchData::UPDATE_PK_INVITE});
    // After 2.1 seconds the invitation of 2 seconds is gone, after 4.2 that of 4 as well, with one
    // update each time.
    for (const size_t left : {1, 0}) {
        pass(2.1);
        EXPECT_EQ(TitleMatchData::InviteList().size(), left);
        EXPECT_EQ(heard.take().size(), 1u);
    }
}

TEST_F(Pushes, AnInvitationEndsWhileThePhoneSleeps) {
    push(R"(InviteBattleNotify {"lastTime": 60, "sender": {}})");
    // The 60 seconds go by while the stage stands still. One step after the return must be enough
    // to end the invitation, so its time can't be counted in frames shown.
    stage().stop();
    step(60);
    stage().start();
    step(1);
    EXPECT_FALSE(TitleMatchData::hasPkInvite());
}

} // namespace

} // namespace zizod
