#include "controls/theme.h"
#include "game/main.h"
#include "launcher/installation.h"
#include "launcher/kits/ios_notification.h"
#include "launcher/launcher_fixture.h"
#include "platform/keyboard.h"
#include "platform/tcp_socket.h"
#include "platform/window.h"

namespace zizod::launcher {
namespace {

struct Launcher : LauncherFixture {
    static void gameSays(const std::string& message) {
        root().dispatchEventWith(Main::STAGE3D_MSG_EVENT, false, message);
    }
    // An `ASSERT_TRUE` in here leaves only this helper; the calling test goes on after the
    // failure.
    void enter() {
        start();
        ASSERT_TRUE(sees("星辉之巅"));
        press("gameLoginBtn");
    }
};

TEST_F(Launcher, LeadsFromTheAccountFormToTheGameAndRemembersAccountAndServer) {
    MiniCoopSdkProxy::instance(nullptr);
    // Cleared first, so that the check after `start` proves that starting has set it and not an
    // earlier test.
    Theme::get().playSound = nullptr;
    start();
    EXPECT_TRUE(sees("欢迎来到"));
    EXPECT_TRUE(Theme::get().playSound) << "its buttons are silent";
    press("accountInput");
    sendText("xingchen");
    press("loginBtn");
    // The refusal must open no `Confirm`, and the button for consent must still be there to press
    // afterwards.
    press("noBtn");
    EXPECT_FALSE(search::first("Confirm")) << "a PC has no refusal";
    press("yesBtn");
    ASSERT_TRUE(sees("第一次来的朋友"));
    press("~召唤师，请留步！");
    press("closeBtn");
    ASSERT_TRUE(sees("星辉之巅"));
    press("selectServerLabel");
    // This press must leave the list open, since the next line picks another server from it.
    press("~黄金沙海"); // It is closed.
    press("~赤焰峡谷");
    press("gameLoginBtn");
    EXPECT_EQ(gameStarts, 1);
    EXPECT_EQ(zizod::Servers::selectedServer->id, "10");
    EXPECT_EQ(zizod::Servers::selectedServer->port, 4711);

    // Builds the launcher anew without typing anything, so the account and the server seen from
    // here on can only be remembered ones.
    Upgrade::reCreate();
    EXPECT_TRUE(sees("xingchen"));
    EXPECT_TRUE(sees("欢迎回到"));
    press("loginBtn");
    press("yesBtn");
    press("closeBtn");
    EXPECT_TRUE(sees("赤焰峡谷"));
    press("userCenterBtn");
    tapAt({360, 100});
    EXPECT_FALSE(search::first("SelfLogin"));
}

TEST_F(Launcher, ShowsTheGamesMessagesOnceAlsoAfterARestart) {
    enter();
    gameSays("连接服务器");
    EXPECT_EQ(search::words(search::first("tipTxt")), "连接服务器\n");
    // A complaint that is followed by another progress text leaves no `Alert` behind.
    gameSays("3:网络连接超时，请重试");
    gameSays("加载用户角色");
    EXPECT_FALSE(search::first("Alert")) << "the answer came after all";
    // Now nothing follows, so the `Alert` stands. Only the number and the first colon are taken
    // off: "3:登录失败，原因: 封号" keeps its second colon.
    gameSays("3:登录失败，原因: 封号");
    EXPECT_EQ(search::words(search::first("message")), "登录失败，原因: 封号\n");
    press("okBtn");
    EXPECT_FALSE(search::first("Loading"));

    ASSERT_TRUE(sees("星辉之巅"));
    press("gameLoginBtn");
    EXPECT_EQ(gameStarts, 2);
    gameSays("1:注意");
    // The game has been started twice by now. A listener left over from the first start would open
    // a second `Alert` for the same message.
    EXPECT_EQ(search::all("Alert").size(), 1u);
}

TEST_F(Launcher, TheSecondTapOfADoubleTapMeetsNothingNew) {
    MiniCoopSdkProxy::instance(nullptr);
    // The spot is looked up before the first tap, because the button may be gone once `ready`
    // holds. The second tap then falls a tenth of a second later on whatever has appeared in that
    // place, and must not set it off.
    const auto tapTwice = [](const char* path, const std::function<bool()>& ready) {
        pass(0.5);
        const auto spot = search::spotOn(search::first(path));
        ASSERT_TRUE(spot) << path;
        tapByHand(*spot);
        ASSERT_TRUE(runUntil(ready)) << path;
        step(0.1);
        tapByHand(*spot);
    };
    start();
    press("loginBtn");
    press("yesBtn");
    tapTwice("closeBtn", [] { return bool(ServerFinder::instance().selectedServer()); });
    EXPECT_EQ(gameStarts, 0) << "nobody has chosen a server";
    tapTwice("userCenterBtn", [] { return bool(search::first("SelfLogin")); });
    EXPECT_TRUE(search::first("SelfLogin"));

    configure(Params::IOS);
    writeResVersion("1.0.57");
    // Only the file's name matters here: the test ends before anything would read the content as
    // an archive.
    files::write(storage.path() / "offered/patch.ios58.p1.all.all.zip", "never unpacked");
    int ends = 0;
    App::get().addEventListener(scope, "close", [&] { ++ends; });
    press("loginBtn");
    press("closeBtn");
    ASSERT_TRUE(sees("发现wifi没打开"));
    tapTwice("okBtn", [] { return bool(search::first("ProgressWin")); });
    // A second tap that reached the progress window or the page below could end the application;
    // no "close" event may have come.
    EXPECT_EQ(ends, 0);
}

TEST_F(Launcher, TheUserCentreRestsUntilTheNoticesAreClosed) {
    MiniCoopSdkProxy::instance(nullptr);
    start();
    press("loginBtn");
    // `spotOn` finds no place where a tap would reach the button while a notice is open. Each call
    // checks that first and then presses the button that leads on, so the order of the calls is
    // the order of the notices.
    const auto restsUntil = [](const char* next) {
        EXPECT_FALSE(search::spotOn(search::first("userCenterBtn"))) << next;
        press(next);
    };
    restsUntil("yesBtn");
    restsUntil("closeBtn");
    press("userCenterBtn");
    EXPECT_TRUE(search::first("SelfLogin"));
}

TEST_F(Launcher, EnterSignsInWhateverTheWindowsSize) {
    MiniCoopSdkProxy::instance(nullptr);
    // A small upright window, a wide one and the upright 720 by 1280, which comes last and so is
    // the size left behind.
    for (const auto& [width, height] : {std::pair(360, 640), {1600, 900}, {720, 1280}}) {
        NativeWindow::get().resize(width, height);
        start();
        press("accountInput");
        sendText("ann");
        sendKey(keys::enter);
        EXPECT_FALSE(search::first("SelfLogin")) << width << " by " << height;
    }
}

TEST_F(Launcher, TheNoticeBoardKeepsNobodyOut) {
    Scope mute;
    Ref<TcpSocket> peer;
    // Accepts the connection, keeps it in `peer` and never answers, so the request for the notices
    // stays open. Signing in must reach the server list all the same. Port 0 lets the system
    // choose a free one.
    const int port = TcpSocket::listen(mute, 0, [&](Ref<TcpSocket> socket) { peer = socket; });
    configure(Params::PC, "http://127.0.0.1:" + std::to_string(port) + "/");
    kit->channel = "varnelo";
    start();
    press("yesBtn");
    press("closeBtn");
    EXPECT_TRUE(sees("加载服务器列表"));
}

TEST_F(Launcher, AGameThatCantStartIsReported) {
    // `init` takes the function that starts the game; this one throws as soon as the button calls
    // it, and the page must show the failure.
    Upgrade::init([](Ref<Container>) { throw std::runtime_error("no"); });
    ASSERT_TRUE(sees("星辉之巅"));
    press("gameLoginBtn");
    EXPECT_TRUE(search::first("~加载资源失败"));
}

TEST_F(Launcher, AfterASignOutTheButtonSignsInAgain) {
    start();
    ASSERT_TRUE(sees("星辉之巅"));
    kit->dispatchEventWith(MiniCoopSdk::SDK_LOGOUT_SUCCESS_EVENT);
    EXPECT_FALSE(search::first("~星辉之巅"));
    // After the sign-out the same button signs in, the second time in this test, and starts no
    // game.
    press("gameLoginBtn");
    EXPECT_EQ(kit->signIns, 2);
    EXPECT_EQ(gameStarts, 0);
}

TEST_F(Launcher, ASignOutTakesTheUpdateAndItsDialogsAway) {
    configure(Params::IOS);
    writeResVersion("1.0.57");
    files::write(storage.path() / "offered/patch.ios58.p1.all.all.zip", "never served");
    // The site breaks off before the first byte of the patch, which brings up the message about
    // the network.
    site.patchBytesLeft = 0;
    start();
    ASSERT_TRUE(sees("网络信号欠佳"));
    kit->dispatchEventWith(MiniCoopSdk::SDK_LOGOUT_SUCCESS_EVENT);
    EXPECT_FALSE(search::first("Alert"));
    EXPECT_FALSE(search::first("ProgressWin"));
    // Signing in again must begin the update anew, and so fail in the same way, rather than go on
    // without it.
    press("gameLoginBtn");
    EXPECT_TRUE(sees("网络信号欠佳"));
}

TEST_F(Launcher, EscapeGoesOneStepBackAndTheBackKeyAsksAtOnce) {
    start();
    ASSERT_TRUE(sees("星辉之巅"));
    press("selectServerLabel");
    ASSERT_TRUE(search::first("ServerListWin"));
    sendKey(keys::escape);
    EXPECT_FALSE(search::first("ServerListWin"));
    EXPECT_FALSE(search::first("Confirm"));
    press("selectServerLabel");
    // The first press asks although the server list is open; the second must not put another
    // question on top.
    for (int again = 0; again < 2; ++again) {
        sendKey(keys::back);
        EXPECT_EQ(search::all("Confirm").size(), 1u);
    }
    sendKey(keys::escape);
    EXPECT_FALSE(search::first("Confirm"));
}

TEST_F(Launcher, ThePageFitsEveryWindow) {
    start();
    ASSERT_TRUE(sees("星辉之巅"));
    for (const auto& [width, height] : {std::pair(720, 1029), {720, 1680}, {1600, 900}, {720, 1280}}) {
        NativeWindow::get().resize(width, height);
        step();
        const Rect label = search::first("versionTxt")->bounds(&stage().front());
        // The label ends about 10 above the lower edge and is centred: at 720 by 1680 its bottom
        // must lie between 1665 and 1675 and its middle between 358 and 362.
        EXPECT_NEAR(label.bottom(), height - 10, 5) << width << " by " << height;
        EXPECT_NEAR(label.x + label.width / 2, width / 2, 2) << width << " by " << height;
        pass(0.5);
        tapByHand(*search::spotOn(search::first("selectServerLabel")));
        EXPECT_TRUE(search::first("ServerListWin")) << width << " by " << height;
        sendKey(keys::escape);
    }
}

TEST_F(Launcher, OnIosAnEmptyPushTokenDoesntReplaceTheOneHeld) {
    const auto push = make<NativeContext>();
    standIn("push", [&] { return push; });
    configure(Params::IOS);
    start();
    standIn("push", {});
    push->onStatus("token", "abc");
    push->onStatus("token", "");
    EXPECT_EQ(IosNotification::instance().tokenId(), "abc");
}

} // namespace
} // namespace zizod::launcher
