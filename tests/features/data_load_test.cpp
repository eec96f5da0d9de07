/*
 * Runs the load that follows a login against a scripted gateway, and checks when the game is
 * entered and what the data holders then contain. PlayerDataReady::start sends the requests,
 * replies and pushes fill static holders such as PetTeamData and StoreData, and PlayerInfo::reset
 * empties them for the next session. Because the holders are static, what one session leaves
 * behind could show up in the next, and several cases look for that.
 */
#include "features/activities/data/mail_data_manager.h"
#include "features/arena/data/title_match_data.h"
#include "features/campaign/data/instance_data.h"
#include "features/chat/data/chat_data_model.h"
#include "features/chat/data/friends_data_model.h"
#include "features/growth/data/shenmo_data_model.h"
#include "features/online.h"
#include "features/shop/data/limit_store_data.h"
#include "features/shop/data/store_data.h"
#include "game/coop_sdk.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/main_city_data.h"
#include "game/data/pet_team_data.h"
#include "game/data/red_dots.h"
#include "game/link/player_pushes.h"
#include "platform/loop.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

using testing::IsEmpty;
using DataLoad = Online;

// Requests that the entry waits for. The tests pick them by index, so the order matters:
// awaited[2], for example, is answered with an AllInstanceDto.
constexpr const char* awaited[] = {"/player/backpack", "/pet/myPets", "/pvebattle/allInstances",
                                   "/login/playerSummary"};

TEST_F(DataLoad, FillsTheHoldersThenClearsTheLauncherThenEnters) {
    logIn();
    // A leftover mark: the load must put out 77 and light the event of group 3, which the reply
    // reports as changed.
    RedDots::set(77, true);
    server.gateway.command(R"(reply /login/playerSummary PlayerSummaryDto {"createServerPartySummary":
        {"items": [{"@record": "CreateServerPartySummaryDto", "group": 3, "hasChange": true}]}})");
    std::string steps;
    FeatureHooks::get().clearLauncher = [&] { steps += "cleared"; };
    PlayerDataReady::start([&] { steps += PetTeamData::defaultHeroes().empty() ? " too early" : " entered"; });
    EXPECT_TRUE(LoadingTip::showing());
    server.settle();

    EXPECT_EQ(steps, "cleared entered");
    EXPECT_FALSE(LoadingTip::showing());
    EXPECT_TRUE(RedDots::lit(RedDots::openingEvent(3)) && !RedDots::lit(77));
    EXPECT_GT(BackPackDataModel::packDic().size(), 0u);
    EXPECT_GT(PetTeamData::petbook().size(), PetTeamData::AllPetsList().size());
    EXPECT_GT(InstanceData::specialList().size(), 0u);
    EXPECT_GT(StoreData::paymentItem().size(), 0u);
}

TEST_F(DataLoad, EntersOnceWhateverBecomesOfItsRequests) {
    logIn();
    // The four requests fare differently: refused, answered with the wrong class, answered
    // properly and not answered. The last holds up the entry until it times out.
    server.gateway.refuse(awaited[0], "不行");
    server.gateway.reply(awaited[1], make<SuccessResponse>());
    server.gateway.reply(awaited[2], make<AllInstanceDto>());
    server.gateway.ignore(awaited[3]);
    int entered = 0, reported = 0;
    Loop::get().onError = [&](auto) { ++reported; };
    PlayerDataReady::start([&] { ++entered; });
    pass(1);
    EXPECT_EQ(FloatText::shownText(), "不行");
    EXPECT_EQ(reported, 1) << "the reply of the wrong class";
    EXPECT_EQ(entered, 0);

    while (!entered && LoadingTip::requestsInFlight()) step(0.5);
    EXPECT_EQ(FloatText::shownText(), "网络连接超时，请重试");
    EXPECT_EQ(entered, 1);
    EXPECT_FALSE(LoadingTip::showing());
    // The handler refers to the local variable reported, so it must go before that does.
    Loop::get().onError = {};
}

TEST_F(DataLoad, AnswersToAnOlderLoadDoNotCompleteTheNewer) {
    logIn();
    std::string entered;
    PlayerDataReady::start([&] { entered += "older"; });
    PlayerDataReady::start([&] { entered += "newer"; });
    // The older load's backpack arrives after 1 s and the newer's after 3 s. At 2 s nothing may
    // have been entered, at 4 s the newer load alone.
    server.gateway.delay(Ms(1000), awaited[0]);
    server.gateway.delay(Ms(3000), awaited[0]);
    pass(2);
    EXPECT_EQ(entered, "");
    pass(2);
    EXPECT_EQ(entered, "newer");
}

TEST_F(DataLoad, TheTimedEventsAreFetchedAgainAfterAReconnection) {
    for (int login = 1; login <= 2; ++login) {
        connect();
        enter();
        for (int again = 0; again < 2; ++again) {
            TitleMatchData::requestTitleMatch();
            TitleMatchData::requestContest();
            server.settle();
        }
        // The counts run on over both logins: the second request within a session asks nothing,
        // and after a new connection the first asks again.
        EXPECT_EQ(timesAsked("/pvpmatch/matchInfo"), login);
        EXPECT_EQ(timesAsked("/contest/contestInfo"), login);
    }
}

TEST_F(DataLoad, TheKitHearsOfLevelsAndThisSystemsProducts) {
    makeBelieve();
    struct Kit : CoopSdk {
        void setRank(const std::string& level) override { heard.push_back("level " + level); }
        void uploadUserInfo(int code) override { heard.push_back("report " + std::to_string(code)); }
        void paylist(std::vector<PayProductInfo> products) override {
            for (const auto& product : products) heard.push_back("sells " + product.id);
        }
        std::vector<std::string> heard;
    };
    const auto kit = make<Kit>();
    CoopSdkProxy::instance(kit);
    const auto product = [](int system, const char* id) {
        const auto item = filled<StaticPaymentItem>([=](auto& row) { row.skuType = system, row.skuValue = id; });
        return filled<PaymentItemDto>([=](auto& offered) { offered.item = item; });
    };
    // An iOS product, one without an item and a PC one: the kit may hear of the last alone.
    server.gateway.reply("/store/listPaymentItem",
                         listOf({product(StaticPaymentItem::SkuType_Ios, "phone"), make<PaymentItemDto>(),
                                 product(StaticPaymentItem::SkuType_Pc, "desk")}));
    enter();
    const std::string atLogin = "level " + std::to_string(me().grade);
    push(R"(ExpNotify {"grade": 70})");
    // With upgrade set, the report with code 5 goes out before the level; without it, the level
    // goes alone.
    push(R"(ExpNotify {"grade": 71, "upgrade": true})");
    EXPECT_THAT(kit->heard, testing::ElementsAre(atLogin, "sells desk", "level 70", "report 5", "level 71"));
    // The proxy is reached statically, so the kit must be taken out again for the tests that
    // follow.
    CoopSdkProxy::instance(nullptr);
}

TEST_F(DataLoad, AReplyIsKeptButNotToldToAWindowThatHasClosed) {
    enter();
    Scope window;
    int told = 0;
    // Two requesters wait, and one has gone when the reply comes. The holder is filled all the
    // same, and told ends at 10, not 11.
    FriendsDataModel::resetSns({window, [&] { ++told; }});
    FriendsDataModel::resetSns({scope, [&] { told += 10; }});
    window.end();
    server.settle();
    EXPECT_TRUE(FriendsDataModel::snsDto());
    EXPECT_EQ(told, 10);
}

TEST_F(DataLoad, ANewSessionHoldsNothingOfTheLastPlayer) {
    makeBelieve();
    enter();
    MainCityData::requestStateList();
    LimitStoreData::reset();
    FriendsDataModel::resetSns();
    TitleMatchData::requestContest();
    // The end of the test checks that this hold does not outlive the reset: a WealthNotify then
    // sets the money.
    WealthNotifyProcessor::hold();
    for (const char* record : {R"(ChannelTalk {"type": -1, "message": "{\"content\": \"hi\"}"})", "InviteDto {}",
                               "com.trelo.zizod.mail.msg.MailDto {}", "GeneralBroadcastNotify {}",
                               R"(InviteBattleNotify {"lastTime": 2, "sender": {}})"})
        push(record);
    const auto held = [] {
        return std::vector<bool>{bool(PlayerInfo::playerDto()),         RedDots::lit(LabelDto::LabelEnum_Mail),
                                 !BackPackDataModel::packDic().empty(), !PetTeamData::AllPetsList().empty(),
                                 !PetTeamData::petbook().empty(),       !InstanceData::specialList().empty(),
                                 !StoreData::paymentItem().empty(),     bool(LimitStoreData::storeList()),
                                 bool(ShenmoDataModel::GodSoulInfo()),  bool(FriendsDataModel::snsDto()),
                                 FriendsDataModel::haveUnreadApply(),   ChatDataModel::unreadWhispers() > 0,
                                 !MailDataManager::mails().empty(),     !NoticeNotifyProcessor::sNoticeList().empty(),
                                 bool(TitleMatchData::contestDto()),    TitleMatchData::hasPkInvite()};
    };
    // Without this, the check after the reset would prove nothing for a holder that had stayed
    // empty.
    EXPECT_THAT(held(), testing::Each(true));

    // Sent just before the reset, so that its reply belongs to a session that is over when it
    // arrives.
    InstanceData::requestSpecialData();
    PlayerInfo::reset();
    Heard heard({TitleMatchData::UPDATE_PK_INVITE, InstanceData::UPDATE_SPECIAL_INSTANCE});
    pass(3);
    EXPECT_THAT(held(), testing::Each(false));
    EXPECT_THAT(heard.take(), IsEmpty()) << "neither timers nor late replies of the last session";

    connect();
    logIn("somebody");
    push(R"(WealthNotify {"money": 123})");
    EXPECT_EQ(me().money, 123);
}

TEST_F(DataLoad, UnlockFlagsNeverLeaveTheCityWaiting) {
    logIn();
    constexpr auto fetch = "/newbie/openFunctionEffectState";
    server.gateway.command(std::string("reply ") + fetch + R"( OpenFunctionStateDto {"stateStr": "0;1;"})");
    const auto due = [] {
        std::string flags;
        // One character for each index from -1 to 3. With "0;1;" index 0 is due, 1 is not, 2 meets
        // the empty piece after the last semicolon and is due, and 3 is past the end: ".x.x."
        for (int index = -1; index < 4; ++index) flags += MainCityData::showEffect(index) ? 'x' : '.';
        return flags;
    };
    int done = 0, failed = 0;
    server.gateway.refuse(fetch);
    for (const auto expected : {".....", ".x.x.", ".x.x."}) {
        MainCityData::requestStateList(false, {scope, [&] { ++done; }});
        server.settle();
        EXPECT_EQ(due(), expected);
    }
    // Three rounds but two requests: after the refusal it asks again, and the answer is then kept.
    // done is called in the refused round too.
    EXPECT_EQ(timesAsked(fetch), 2);

    server.gateway.refuse("/newbie/clickOpenFunction");
    for (int index : {0, 2, 9})
        MainCityData::requestSaveState(index, {scope, [&] { ++done; }}, {scope, [&] { ++failed; }});
    server.settle();
    EXPECT_EQ(due(), ".x...");
    // Index 0 is refused and stays due, 2 is saved, and 9 is past the end yet reports done: 3 + 2
    // done, 1 failed.
    EXPECT_EQ(std::pair(done, failed), std::pair(5, 1));

    Scenes::clear(true);
    EXPECT_EQ(due(), ".....");
}

} // namespace

} // namespace zizod
