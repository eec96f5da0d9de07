/*
 * Breaks or silences the link to the gateway at different moments and checks that one alert at
 * most is open, the mask goes, and the game gets back to the city or to the sign-in. A test
 * typically reaches the city, spoils a request or drops the link, closes the alert with
 * confirmAlert and waits for cityIsUsable, while restarts counts the returns to the sign-in. Where
 * a handshake must stay unfinished, a listener that never answers takes the gateway's place.
 */
#include "channel/road_fixture.h"
#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "display/search.h"
#include "game/link/connector_client.h"
#include "messages/player.h"
#include "platform/app.h"
#include "platform/loop.h"
#include "platform/tcp_socket.h"
#include "shell/servers.h"
#include "shell/session.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace testing;

constexpr auto BACKPACK = "/player/backpack", LOGIN = "/login/login2";

using ReconnectionTest = RoadFixture;

TEST_F(ReconnectionTest, TheMaskGoesHoweverARequestEnds) {
    Loop::get().onError = [](auto error) { EXPECT_THAT(errorText(error), HasSubstr("was answered with")); };
    reachCity();
    // 5 seconds is within the wait for an answer and 33 is beyond it. An answer of the wrong class
    // fails the request without a notice, and its error goes to the loop.
    const std::tuple<std::function<void()>, std::string, std::string> cases[] = {
        {[&] { gateway.delay(Ms(5000), BACKPACK); }, "answered", ""},
        {[&] { gateway.refuse(BACKPACK, "不行"); }, "failed", "不行"},
        {[&] { gateway.delay(Ms(33000), BACKPACK); }, "failed", "网络连接超时，请重试"},
        {[&] { gateway.reply(BACKPACK, make<RoleDto>()); }, "failed", ""}};
    for (const auto& [trouble, expected, notice] : cases) {
        std::string outcome;
        trouble();
        // Both callbacks append, so a request that ended twice would leave a longer text than
        // expected.
        ask(PlayerAction::backpack()).then(scope, [&] { outcome += "answered"; }).failed(scope, [&] {
            outcome += "failed";
        });
        EXPECT_TRUE(LoadingTip::showing());
        EXPECT_TRUE(eventually(cityIsUsable));
        EXPECT_EQ(FloatText::shownText(), notice);
        // Leaves room for a late answer, which must not add a second outcome.
        pass(5);
        EXPECT_EQ(outcome, expected);
    }
}

TEST_F(ReconnectionTest, ALostLinkBringsOneAlertAndThenTheSameSessionBack) {
    reachCity();
    // Any value kept in the session will do; finding 7 again shows that the reconnection did not
    // start a new one.
    Session::get<int>() = 7;
    bool failed = false;
    gateway.ignore(BACKPACK);
    ask(PlayerAction::backpack()).failed(scope, [&] { failed = true; });
    // Entering the city has already asked for the backpack once, so this request is the second.
    awaitRequest(BACKPACK, 2);
    // The alert must still take a tap although the stage was blocked when the link went.
    stage().touchable(false);
    gateway.drop();
    ASSERT_TRUE(eventually([] { return openAlerts() > 0; }));
    EXPECT_TRUE(failed);

    LoadingTip::show();
    // Asking again without a link must not stack a second alert on the open one.
    ask(PlayerAction::backpack());
    EXPECT_EQ(openAlerts(), 1);
    confirmAlert("网络异常");
    ASSERT_TRUE(eventually([&] { return timesHeard(LOGIN) == 2 && cityIsUsable(); }));
    step(60);
    EXPECT_TRUE(cityIsUsable());
    EXPECT_EQ(FloatText::shownText(), "");
    EXPECT_EQ(Session::get<int>(), 7);
}

TEST_F(ReconnectionTest, AKitsAlertOverTheGameChangesNothingAboutALostLink) {
    reachCity();
    // Stands in for the kit's alert; the reconnection has to run as usual beneath it.
    launcher->add(make<Container>());
    gateway.drop();
    confirmAlert("网络异常");
    ASSERT_TRUE(eventually(cityIsUsable));
    EXPECT_THAT(alerts(), IsEmpty());
}

TEST_F(ReconnectionTest, TheLinkMayGoInAnyFrameOfAReconnection) {
    reachCity();
    // Each round moves the second drop one frame later, from 0 to 19, so that it hits the
    // reconnection at different points.
    for (int frames = 0; frames < 20; ++frames) {
        gateway.drop();
        confirmAlert("网络异常");
        for (int frame = 0; frame < frames; ++frame) step();
        gateway.drop();
        // A drop before the gateway has accepted the new link misses it.
        ASSERT_TRUE(eventually([] { return openAlerts() > 0 || cityIsUsable(); })) << frames;
        // The city can look usable before the drop has been noticed, so the news gets time to
        // arrive before alerts are counted.
        pass(0.2);
        if (openAlerts() > 0) confirmAlert("网络异常");
        ASSERT_TRUE(eventually(cityIsUsable)) << frames << search::words();
    }
    EXPECT_THAT(alerts(), IsEmpty());
}

TEST_F(ReconnectionTest, NoRequestIsWrittenIntoTheHandshake) {
    reachCity();
    // The link is accepted and held open by the closure, but nothing is answered, so the handshake
    // stays unfinished.
    Servers::selectedServer->port =
        TcpSocket::listen(scope, 0, [this](Ref<TcpSocket> mute) { scope.atEnd([mute] { mute->dispose(); }); });
    ConnectorClient::connect();
    ASSERT_TRUE(eventually(ConnectorManager::isConnected));
    // Being connected is not enough for sending: the request is neither counted as in flight nor
    // followed by an alert.
    ask(PlayerAction::backpack());
    EXPECT_EQ(LoadingTip::requestsInFlight() + openAlerts(), 0);
}

TEST_F(ReconnectionTest, NoErrorReportIsWrittenIntoTheFirstHandshake) {
    Loop::get().onError = nullptr;
    Ref<TcpSocket> mute;
    port = TcpSocket::listen(scope, 0, [&](Ref<TcpSocket> socket) { mute = socket; });
    handOver("veteran");
    // The link stands while the handshake is still open, which is the moment the error has to fall
    // into.
    ASSERT_TRUE(eventually([&] { return mute && ConnectorManager::isConnected(); }));
    Loop::get().event([] { throw std::runtime_error("private"); });
    EXPECT_EQ(LoadingTip::requestsInFlight() + openAlerts(), 0);
    pass(0.5);
    EXPECT_THAT(mute->readAll(), Not(HasSubstr("errorLog")));
    mute->dispose();
}

TEST_F(ReconnectionTest, ALogoutHeardOnComingToTheFrontLeavesTheLauncherARunningStage) {
    os = "ios_versions";
    reachCity();
    ConnectorManager::addBroadcastProcessor<LogoutNotify>(ConnectorClient::loggedOut);
    App::get().activate(false);
    // The notice arrives in the background and takes effect when the game comes to the front. The
    // stage has to be running after that, or the launcher would stand still.
    gateway.push(make<LogoutNotify>());
    pass(0.2);
    App::get().activate(true);
    pass(1);
    EXPECT_EQ(restarts, 1);
    EXPECT_TRUE(stage().running());
}

TEST_F(ReconnectionTest, ASilentLoginIsTriedAgainAndARefusedOneLeadsToTheSignIn) {
    reachCity();
    gateway.ignore(LOGIN);
    gateway.drop();
    confirmAlert("网络异常");
    awaitRequest(LOGIN, 2);
    // Set only after the unanswered login has arrived, so the refusal meets the try that follows
    // the time-out alert.
    gateway.refuse(LOGIN, "账号已封禁");
    confirmAlert("网络连接超时，请重试");
    confirmAlert("账号已封禁");
    EXPECT_EQ(restarts, 1);
    EXPECT_EQ(openAlerts(), 0);
}

TEST_F(ReconnectionTest, APhoneInTheBackgroundHearsLaterWhyItsLinkWent) {
    os = "and_versions";
    reachCity();
    ConnectorManager::addBroadcastProcessor<DuplicateLoginNotify>(ConnectorClient::duplicateLogin);
    App::get().activate(false);
    gateway.push(make<DuplicateLoginNotify>());
    pass(0.2);
    gateway.drop();
    ASSERT_TRUE(eventually([] { return !ConnectorManager::isConnected(); }));
    // An alert is held back while the phone is in the background; on return the duplicate login is
    // named as the reason, not the lost link.
    EXPECT_EQ(openAlerts(), 0);

    App::get().activate(true);
    pass(1);
    EXPECT_EQ(openAlerts(), 1);
    // What a battle goes on sending must not offer to take the account back.
    ask(PlayerAction::backpack());
    EXPECT_EQ(openAlerts(), 1);
    confirmAlert("重复登录");
    EXPECT_EQ(restarts, 1);
}

} // namespace
} // namespace zizod
