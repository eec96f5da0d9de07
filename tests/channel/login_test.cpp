/*
 * Takes an account from the launcher's hand-over to a usable city and checks what the player is
 * told when a step on the way fails. A test first prepares the gateway to refuse, ignore, delay or
 * wrongly answer a request, because the requests start with the hand-over. It then reads the
 * launcher's messages, where "0:" stands before progress and "2:" or "3:" before trouble. Exact
 * lists are compared, so a message that is missing, repeated or out of order fails the test. Other
 * tests lose the link, press the back key, raise errors or delay the verification of an account.
 */
#include "channel/direct_coop_sdk.h"
#include "channel/road_fixture.h"
#include "connector/actions/sdk_action.h"
#include "display/search.h"
#include "game/data/red_dots.h"
#include "game/link/default_connector_listener.h"
#include "game/main.h"
#include "platform/app.h"
#include "platform/json.h"
#include "platform/loop.h"
#include "platform/tcp_socket.h"
#include "shell/app_utils.h"
#include "shell/records/player_info.h"
#include "ui/loading_tip.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace testing;

using LoginTest = RoadFixture;

TEST_F(LoginTest, AReturningPlayerIsLedToTheCityStepByStep) {
    reachCity();
    // The order is part of the check: shared resources load before a link is opened, and the
    // configuration tables come before the role.
    EXPECT_THAT(messages,
                ElementsAre("0:翻译模块加载完毕", "0:加载公共资源", "0:连接服务器", "0:服务器连接成功",
                            "0:加载游戏配置数据", "0:加载用户角色", "0:用户角色登录验证", "0:初始化角色数据"));
    EXPECT_EQ(PlayerInfo::level(), 45);
}

TEST_F(LoginTest, ASecondSignInKeepsTheTablesAndNothingOfThePlayer) {
    reachCity();
    RedDots::set(777, true);
    const auto veteran = CoopSdkProxy::instance();
    veteran->sdkLogin();
    // The second call finds the sign-in already under way, so restarts stays at 1.
    veteran->sdkLogin();
    EXPECT_EQ(restarts, 1);
    EXPECT_FALSE(PlayerInfo::playerDto() || RedDots::lit(777) || search::first("bareScene"));

    // One name that is already in use must not keep the newcomer out of the city.
    gateway.refuse("/login/createPlayer2", "昵称已存在");
    handOver<DirectCoopSdk>("newcomer");
    ASSERT_TRUE(eventually(cityIsUsable));
    EXPECT_EQ(PlayerInfo::level(), 1);
    // Two players have signed in by now, yet the tables were asked for once and the shared
    // resources loaded once.
    EXPECT_EQ(timesHeard("/datacache/getData"), 1);
    EXPECT_EQ(std::ranges::count(messages, "0:加载公共资源"), 1);
}

TEST_F(LoginTest, EveryFailedStepTellsTheLauncherOnceAndTheNextTryWorks) {
    struct Case {
        std::string path, trouble, told;
    };
    const Case cases[] = {{"/datacache/getData", "refuse", "3:操作失败"},
                          {"/datacache/getData", "silence", "3:网络连接超时，请重试"},
                          {"/login/getAccount2", "refuse", "3:操作失败"},
                          {"/login/getAccount2", "silence", "3:网络连接超时，请重试"},
                          {"/login/getAccount2", "wrong class", "3:网络异常，请重试"},
                          {"/login/login2", "refuse", "3:登录失败，操作失败"},
                          {"/login/login2", "drop", "3:网络异常，请重试"},
                          {"/player/backpack", "drop", "3:网络异常，请重试"}};
    // Only an answer of the wrong class may raise an error in the loop; any other error fails the
    // test.
    Loop::get().onError = [](auto error) { EXPECT_THAT(errorText(error), HasSubstr("was answered with")); };
    for (const auto& [path, trouble, told] : cases) {
        SCOPED_TRACE(path + " " + trouble);
        if (trouble == "refuse") gateway.refuse(path);
        if (trouble == "silence" || trouble == "drop") gateway.ignore(path);
        if (trouble == "wrong class") gateway.reply(path, make<VerifySdkLoginDto>());
        messages.clear();
        // The gateway's record runs on through all cases, so the new request is recognised by the
        // count going up by one.
        const int before = timesHeard(path);
        handOver("veteran");
        awaitRequest(path, before + 1);
        if (trouble == "drop") gateway.drop();
        // A silent gateway shows only when the wait for an answer runs out, which 32 outlasts; the
        // other troubles show at once. The step after it gives a second message time to appear.
        pass(trouble == "silence" ? 32 : 1);
        step(60);
        // Takes the prepared answer back, or the wrong class would also meet the later cases,
        // which need this request to succeed.
        gateway.reply(path, nullptr);

        EXPECT_THAT(alerts(), ElementsAre(told));
        EXPECT_TRUE(Main::launcherShown());
        EXPECT_EQ(openAlerts() + LoadingTip::requestsInFlight(), 0);
    }
    // The last try had got as far as the veteran's record.
    handOver<DirectCoopSdk>("somebody else");
    ASSERT_TRUE(eventually(cityIsUsable));
    // The veteran has level 45, so a 1 shows that nothing of the abandoned login was carried over.
    EXPECT_EQ(PlayerInfo::level(), 1);
}

TEST_F(LoginTest, TheServerRefusesAnEmptyAccount) {
    handOver("");
    ASSERT_TRUE(eventually([&] { return !alerts().empty(); }));
    EXPECT_THAT(alerts(), ElementsAre("3:请输入账号"));
}

TEST_F(LoginTest, AGatewayThatTakesLongerThanARequestMayStillLetsThePlayerIn) {
    const char* steps[] = {"/datacache/getData", "/login/getAccount2", "/login/login2"};
    // 35 seconds is longer than a request waits, so each step first reports a time-out. The late
    // answer is still used, and the step is not asked again.
    for (const char* path : steps) gateway.delay(Ms(35000), path);
    reachCity();
    EXPECT_THAT(alerts(), testing::Each("3:网络连接超时，请重试"));
    EXPECT_EQ(alerts().size(), std::size(steps));
    for (const char* path : steps) EXPECT_EQ(timesHeard(path), 1) << path;

    // The same delay now meets the login of a reconnection. Its time-out alert goes away by itself
    // when the answer comes, and the login has been heard twice: once at the start and once here.
    gateway.delay(Ms(35000), "/login/login2");
    gateway.drop();
    confirmAlert("网络异常");
    ASSERT_TRUE(eventually([] { return shows("网络连接超时"); }));
    EXPECT_TRUE(eventually(cityIsUsable));
    EXPECT_EQ(openAlerts(), 0);
    EXPECT_EQ(timesHeard("/login/login2"), 2);
}

TEST_F(LoginTest, AGatewayThatIsGoneOrMuteIsReportedOnce) {
    Scope mute;
    // Accepts links and never answers. The closure holds each link until mute ends and then
    // disposes of it.
    const int mutePort =
        TcpSocket::listen(mute, 0, [&](Ref<TcpSocket> link) { mute.atEnd([link] { link->dispose(); }); });
    for (const bool listening : {true, false}) {
        // Ending the scope stops the listener, so the second round meets a port where nobody
        // listens. Both rounds must end in the same single message.
        if (!listening) mute.end();
        messages.clear();
        port = mutePort;
        handOver("veteran");
        EXPECT_TRUE(eventually([&] { return !alerts().empty(); }));
        step(60);
        EXPECT_THAT(alerts(), ElementsAre("3:网络异常，请重试"));
    }
}

TEST_F(LoginTest, SlowAndFailedPartsOfThePlayersDataStillLeadToTheCity) {
    // 20 seconds is within the wait for an answer. The pets and the backpack are not needed for
    // entering, so a refusal or silence there is passed over, while a link lost during the same
    // backpack request ends the login.
    gateway.delay(Ms(20000), "/login/login2");
    gateway.refuse("/pet/myPets");
    gateway.ignore("/player/backpack");
    reachCity();
    EXPECT_THAT(alerts(), IsEmpty());
}

TEST_F(LoginTest, WithoutTheLayoutBundleTheGameSaysSoAndStops) {
    resources = "nowhere";
    handOver("veteran");
    EXPECT_TRUE(eventually([&] { return !alerts().empty(); }));
    EXPECT_THAT(alerts(), ElementsAre(AllOf(StartsWith("2:"), HasSubstr("ui.bin"))));
    // The connection comes after the resources, so its message must be absent.
    EXPECT_THAT(messages, Not(Contains("0:连接服务器")));
}

TEST_F(LoginTest, ADamagedBundleFromAnUpdateGivesWayToThePackagedOne) {
    os = "and_versions";
    const Path downloaded = files::at(files::storage, AppUtils::appId());
    // A version file and an unreadable bundle are laid where updates for this app id are stored.
    // The login can only succeed with the packaged bundle, since without a layout bundle the game
    // stops.
    files::write(downloaded / "resVersion.txt", "1.0.58");
    files::write(downloaded / "res/ui/ui.bin", "spoilt");
    reachCity();
    EXPECT_THAT(alerts(), IsEmpty());
}

TEST_F(LoginTest, AServerWithoutAServiceOffersAChoiceOnlyOnce) {
    // With "0" the account comes without a service, and the player has to pick one from the list.
    serviceId = "0";
    handOver("veteran");
    ASSERT_TRUE(eventually([] { return bool(search::first("serviceChooser")); }));
    tapOn(as<Container>(search::first("serviceChooser"))->at(0));
    ASSERT_TRUE(eventually(cityIsUsable));
    // The reconnection uses the service picked before and opens no second chooser.
    gateway.drop();
    confirmAlert("网络异常");
    EXPECT_TRUE(eventually(cityIsUsable));
    // A list that nobody has asked for must not open the chooser over the city.
    make<DefaultConnectorListener>()->onQueryService("game", "1:unasked");
    EXPECT_FALSE(search::first("serviceChooser"));
    step(60);
    EXPECT_THAT(alerts(), IsEmpty());
}

TEST_F(LoginTest, AGatewayThatNamesNoServiceIsReported) {
    reachCity();
    for (const bool answers : {true, false}) {
        messages.clear();
        CoopSdkProxy::instance()->sdkLogin();
        serviceId = "0";
        handOver("veteran");
        // Without a link the question goes nowhere, and the test answers in the gateway's place.
        ConnectorManager::destroy();
        const auto listener = make<DefaultConnectorListener>();
        listener->onJoin(1, "", 0);
        // An empty list is reported as a network error; without any answer the wait ends in the
        // time-out text.
        if (answers) listener->onQueryService("game", "");
        step(60);
        EXPECT_THAT(alerts(), ElementsAre(answers ? "3:网络异常，请重试" : "3:网络连接超时，请重试"));
    }
}

TEST_F(LoginTest, OnAPhoneTheBackKeyAsksOnceAndBelongsToTheLauncherAfterAFailedLogin) {
    // Sends one press of the back key and tells whether the game took it; a press left unhandled
    // is the launcher's.
    const auto gameTakesBackKey = [] {
        KeyEvent press("key");
        press.key = KeyEvent::BACK;
        App::get().dispatchEvent(press);
        return press.handled;
    };
    os = "and_versions";
    gateway.refuse("/login/login2");
    handOver("veteran");
    ASSERT_TRUE(eventually([&] { return !alerts().empty(); }));
    EXPECT_FALSE(gameTakesBackKey());

    reachCity();
    // Both presses are taken, but the second adds no further question.
    EXPECT_TRUE(gameTakesBackKey() && gameTakesBackKey());
    EXPECT_EQ(openAlerts(), 1);
    EXPECT_TRUE(shows("是否确定退出游戏？"));
}

TEST_F(LoginTest, OfABurstOfErrorsTheFirstReachesTheServerWithoutAMask) {
    // With no handler in the way, an uncaught error takes the game's own road to the server.
    Loop::get().onError = nullptr;
    reachCity();
    // Counted from the first error, the others follow after 0.05, 0.12 and 0.30. Only the last is
    // far enough away to be reported as well.
    for (const auto& [wait, name] : {std::pair{1.0, "first"}, {0.05, "second"}, {0.07, "third"}, {0.18, "fourth"}}) {
        step(wait);
        Loop::get().event([name = name] { throw std::runtime_error(name); });
        EXPECT_FALSE(LoadingTip::showing());
    }
    server.settle();
    std::vector<std::string> reports;
    for (const auto& request : gateway.heard())
        if (request->action == "/player/errorLog") reports.push_back(request->params[0].text());
    const std::string head =
        "clientTime:[0-9]+-[0-9]+-[0-9]+ [0-9:]+\ndeviceInfo:\nplayerId:" + PlayerInfo::playerDto()->id;
    EXPECT_THAT(reports, ElementsAre(MatchesRegex(head + "\nfirst"), MatchesRegex(head + "\nfourth")));
}

TEST_F(LoginTest, AVerificationIsAskedAgainAfterATimeOut) {
    const auto verdict = make<VerifySdkLoginDto>();
    verdict->success = true;
    verdict->comeFrom = "elsewhere";
    gateway.reply("/sdk/verifySdkLogin", verdict);
    // Silence meets the first question only; the repeated one gets the verdict prepared above.
    gateway.ignore("/sdk/verifySdkLogin");
    handOver<CheckedKit>("veteran");
    ASSERT_TRUE(eventually(cityIsUsable));
    EXPECT_EQ(gateway.heard()[1]->params[1].text(),
              R"({"sdkUid":"veteran","token":"a-secret","ip":"127.0.0.1","hostid":1})");
    // The origin named in the verdict is the one that the login keeps.
    EXPECT_EQ(PlayerInfo::loginVO().comefrom, "elsewhere");
    EXPECT_THAT(alerts(), IsEmpty());
}

TEST_F(LoginTest, ALateVerdictCountsOnce) {
    const auto verdict = make<VerifySdkLoginDto>();
    verdict->success = true;
    gateway.reply("/sdk/verifySdkLogin", verdict);
    // The first question and its repetition are both answered late, so two verdicts arrive for one
    // login.
    for (int i = 0; i < 2; ++i) gateway.delay(Ms(35000), "/sdk/verifySdkLogin");
    handOver<CheckedKit>("veteran");
    ASSERT_TRUE(eventually(cityIsUsable));
    // Gives the second verdict time to come in; it must not ask for the account again.
    pass(40);
    EXPECT_EQ(timesHeard("/login/getAccount2"), 1);
    EXPECT_THAT(alerts(), IsEmpty());
}

TEST_F(LoginTest, ARefusedVerificationIsToldUntilThePlayerHasReadIt) {
    gateway.refuse("/sdk/verifySdkLogin", "过期");
    handOver<CheckedKit>("veteran");
    ASSERT_TRUE(eventually([&] { return !alerts().empty(); }));
    // The refusal must neither be repeated nor lead back to the sign-in by itself.
    pass(3);
    EXPECT_THAT(alerts(), ElementsAre("3:登录验证失败，请重试。过期"));
    EXPECT_EQ(restarts, 0);
}

} // namespace
} // namespace zizod
