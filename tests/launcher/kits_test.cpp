/*
 * Drives the launcher's channel kits with doubles in place of their native extensions. A kit calls
 * the double, which counts and keeps the calls, and the test plays the native side by sending
 * status codes with says(). What follows is read from the calls, the screen and the login data.
 * Two holders of kits are involved: MiniCoopSdkProxy for the launcher and zizod::CoopSdkProxy for
 * the game, which receives the account at gameLogin().
 */
#include "channel/native_double.h"
#include "game/coop_sdk.h"
#include "launcher/kits/mini_dovrel_coop_sdk.h"
#include "launcher/kits/mini_varnelo_coop_sdk.h"
#include "launcher/kits/mini_yv_coop_sdk.h"
#include "launcher/kits/mini_zarn_coop_sdk.h"
#include "launcher/launcher_fixture.h"
#include "launcher/stand_in/scripted_context.h"
#include "platform/loop.h"

namespace zizod::launcher {
namespace {

using namespace testing;

struct LauncherKits : LauncherFixture {
    // The base fixture empties the launcher's proxy only, and the game's would carry its kit into
    // the next test.
    ~LauncherKits() override { zizod::CoopSdkProxy::instance(nullptr); }

    // The kit replaces the fixture's StandInKit before start(), so the launcher meets it from the
    // first step.
    template<class Kit> MiniCoopSdk& startWith() {
        MiniCoopSdkProxy::instance(make<Kit>());
        start();
        return MiniCoopSdkProxy::instance();
    }
    // The native side claims to be initialized already, so the login page comes up without an
    // INIT_SUCCESS from the test.
    MiniCoopSdk& startVarnelo() {
        varnelo.answer("varnelo_function_has_init", true);
        MiniCoopSdk& made = startWith<MiniVarneloCoopSdk>();
        EXPECT_TRUE(runUntil([] { return bool(search::first("LoginPage")); }, 0.05));
        return made;
    }
    // Waits for at least this many calls since the double was made, not since the last wait. A
    // failed ASSERT leaves this helper only; the test itself goes on.
    static void awaitCall(NativeDouble& native, const char* function, size_t times = 1) {
        ASSERT_TRUE(runUntil([&] { return native.times(function) >= times; }, 0.05)) << function;
    }
    // Replaces all parameters, so whatever an earlier call put into root, elements or page is
    // gone.
    void settings(const std::string& root, const std::string& elements, std::map<std::string, std::string> page = {}) {
        Params::setup({.xmlConfig = readXml("<config os='pc_versions' " + root + "><res base='res'/><webserver base='" +
                                            site.address() + "'/>" + elements + "</config>"),
                       .page = std::move(page)});
    }
    static std::string account(const std::string& channel) {
        return R"({"sdkUid":"u","devname":"Odd One","loginChannel":")" + channel + R"("})";
    }

    static constexpr auto LOGIN = "varnelo_function_login";
    NativeDouble varnelo{VarneloExtension::EXTENSION_ID}, zarn{ZarnExtension::EXTENSION_ID}, store{YvAne::EXTENSION_ID};
};

TEST_F(LauncherKits, OperationsCanBeCalledByTheirNames) {
    // The plain number has to be turned into the Update that updateLog() takes.
    MiniCoopSdkProxy::callFunc("updateLog", {-1});
    EXPECT_THAT(kit->updates, ElementsAre(-1));
    EXPECT_EQ(std::any_cast<std::string>(MiniCoopSdkProxy::callFunc("networkType")), "WIFI");
    // An unknown name yields an empty value instead of an error.
    EXPECT_FALSE(MiniCoopSdkProxy::callFunc("dance", {"wildly"}).has_value());

    struct Shop : CoopSdk {
        void pay(const std::string& productId) override { bought += productId; }
        void setRole(const std::string& id, const std::string& name) override { bought += id + name; }
        std::string bought;
    };
    EXPECT_FALSE(zizod::CoopSdkProxy::callFunc("pay", {"201"}).has_value()) << "there is no kit yet";
    // Nothing hands the shop to the proxy, yet the calls below reach it: making a CoopSdk is
    // enough to install it.
    const auto shop = make<Shop>();
    zizod::CoopSdkProxy::callFunc("pay", {"201"});
    // One argument for two parameters: the missing name arrives empty, so 201 and 7 join to 2017.
    zizod::CoopSdkProxy::callFunc("setRole", {std::string("7")});
    EXPECT_EQ(shop->bought, "2017");
}

TEST_F(LauncherKits, TheFirstStartIsCountedOnceAndAFailedOneIsTold) {
    // The double lives through both runs, so its init calls add up and the run's number is the
    // count to wait for.
    for (size_t run = 1; run <= 2; ++run) {
        startWith<MiniVarneloCoopSdk>();
        awaitCall(varnelo, "varnelo_function_init", run);
        varnelo.says("INIT_SUCCESS");
        EXPECT_TRUE(search::first("LoginPage"));
    }
    // One entry after two successful starts: the activation is logged for the first alone.
    EXPECT_THAT(varnelo.calls("varnelo_usageLog"), ElementsAre(HasSubstr("Activation")));
    varnelo.says("INIT_ERROR", "7");
    EXPECT_TRUE(sees("初始化失败，请尝试重启游戏"));
}

TEST_F(LauncherKits, TheStoresDifferInWhatSignsInAgain) {
    // The last two columns count further logins, right after the code and half a second later.
    // Level 4 gives 0 and 1, a try after a pause; level 12 gives 1 and 1, a try at once; level x
    // is no number and gives none.
    const struct {
        const char *channel, *code, *level;
        size_t atOnce, later;
    } cases[] = {{"varnelo", "LOGIN_FAIL", "1", 0, 0},    {"varnelo", "LOGIN_FAIL", "4", 0, 1},
                 {"varnelo", "LOGIN_FAIL", "12", 1, 1},   {"varnelo", "LOGIN_FAIL", "x", 0, 0},
                 {"varnelo", "LOGOUT_SUCCESS", "", 0, 0}, {"marlovia", "LOGOUT_SUCCESS", "", 1, 1},
                 {"varnelo", "LOGOUT_FAIL", "3", 0, 0},   {"sixport", "LOGOUT_FAIL", "3", 1, 1}};
    startVarnelo();
    for (const auto& one : cases) {
        SCOPED_TRACE(std::string(one.channel) + " " + one.code + " " + one.level);
        // Signing in first sets the channel, which decides whether a logout code leads to another
        // login.
        varnelo.says("LOGIN_SUCCESS", account(one.channel));
        const size_t before = varnelo.times(LOGIN);
        varnelo.says(one.code, one.level);
        EXPECT_EQ(varnelo.times(LOGIN) - before, one.atOnce);
        Loop::get().step(0.5);
        EXPECT_EQ(varnelo.times(LOGIN) - before, one.later);
    }
}

TEST_F(LauncherKits, ACancelledOrUnreadableSignInKeepsTheFormerAccount) {
    // The account's devname is Odd One, so the list matches without regard to case, and the 3 in
    // the attribute's name is what the full screen call below receives.
    settings("", "<coop fullScreenType3='other,odd one'/>");
    MiniCoopSdk& made = startVarnelo();
    varnelo.says("LOGIN_SUCCESS", account("varnelo"));
    made.sdkLogin();
    // Unreadable JSON is told to the player; the cancellation after it is not a reason to drop the
    // account either.
    varnelo.says("LOGIN_SUCCESS", "{broken");
    EXPECT_TRUE(sees("登录失败，请重试"));
    press("okBtn");
    varnelo.says("LOGIN_FAIL", "1");
    made.updateLog(MiniCoopSdk::Update::finished);
    // The log still names account u, from the one sign-in that succeeded.
    EXPECT_THAT(varnelo.calls("varnelo_usageLog").back(), HasSubstr(R"("use_time":0,"account_id":"u")"));

    made.gameLogin();
    EXPECT_EQ(zizod::CoopSdkProxy::instance()->loginData()["comeFrom"].text(), "varnelo");
    EXPECT_THAT(varnelo.calls("varnelo_full_screen"), ElementsAre("3"));
}

TEST_F(LauncherKits, OneStoreKeepsItsPlayerSignedIn) {
    // With a player already signed in on this channel, the kit takes over the stored account and
    // asks for no login.
    varnelo.answer("varnelo_function_haslogin", true);
    varnelo.answer("varnelo_base_info", R"({"loginChannel":"brenlo"})");
    varnelo.answer("varnelo_get_login_data", account("brenlo"));
    EXPECT_EQ(startVarnelo().loginJsonData["sdkUid"].text(), "u");
    EXPECT_EQ(varnelo.times(LOGIN), 0);
}

TEST_F(LauncherKits, ThePublishersFailuresAreNamedOrTriedAgainAfterAPause) {
    startWith<MiniZarnCoopSdk>();
    awaitCall(zarn, "zarn_function_login");
    zarn.says("LOGIN_FAIL", "1");
    // Not at once: the second login comes after a pause, without the player doing anything.
    EXPECT_EQ(zarn.times("zarn_function_login"), 1);
    awaitCall(zarn, "zarn_function_login", 2);
    // This failure is told instead, and the next login waits for the button.
    zarn.says("LOGIN_FAIL", "2");
    EXPECT_TRUE(sees("密码错误"));
    press("okBtn");
    awaitCall(zarn, "zarn_function_login", 3);
    zarn.says("LOGIN_SUCCESS", R"({"userid":10086})");
    EXPECT_TRUE(sees("星辉之巅"));
}

TEST_F(LauncherKits, TheAppStoresLibraryMayBeReadyBeforeTheLauncher) {
    MiniCoopSdkProxy::instance(make<MiniYvCoopSdk>());
    // The status arrives before start(), so the kit must remember it until the launcher is ready
    // to sign in.
    store.says(YvAne::YV_DYLIB_LOAD_SUCCEED_CALLBACK);
    start();
    awaitCall(store, "login");
    MiniCoopSdkProxy::instance().init({});
    MiniCoopSdkProxy::instance().userCenter();
    // Neither call adds a login at once, and a second later the two have added a single one
    // between them.
    EXPECT_EQ(store.times("login"), 1);
    Loop::get().step(1);
    EXPECT_EQ(store.times("login"), 2);
}

TEST_F(LauncherKits, WhoSignsInByHimselfIsntAskedAgain) {
    startWith<MiniZarnCoopSdk>();
    awaitCall(zarn, "zarn_function_login");
    zarn.says("LOGIN_FAIL", "1");
    press("gameLoginBtn");
    zarn.says("LOGIN_SUCCESS", R"({"userid":10086})");
    pass(1);
    // The first login and the player's own press make two. A third would be the retry left over
    // from the failure, which the sign-in has to cancel.
    EXPECT_EQ(zarn.times("zarn_function_login"), 2);

    startVarnelo();
    varnelo.says("LOGIN_FAIL", "4");
    press("gameLoginBtn");
    varnelo.says("LOGIN_SUCCESS", account("varnelo"));
    pass(0.6);
    EXPECT_EQ(varnelo.times(LOGIN), 2);

    MiniCoopSdkProxy::instance(make<MiniYvCoopSdk>());
    store.says(YvAne::YV_DYLIB_LOAD_SUCCEED_CALLBACK);
    start();
    awaitCall(store, "login");
    // Starting again schedules another login; the press and the success that follow must make it
    // needless.
    start();
    press("gameLoginBtn");
    // This callback carries the bare account id, not JSON as the other kits' do.
    store.says(YvAne::YV_LOGIN_CALLBACK, "u");
    pass(1.2);
    EXPECT_EQ(store.times("login"), 2);
    EXPECT_EQ(MiniCoopSdkProxy::instance().loginJsonData["sdkUid"].text(), "u");
}

TEST_F(LauncherKits, ThePageChoosesTheServerAndWhatIsAmissIsTold) {
    const std::string testLogin = "<testLogin openid='tester' pf='dovrel' serverid='11'/>";
    // Without the dev attribute the test login is ignored, so the player is sent to the platform's
    // page.
    settings("", testLogin);
    startWith<MiniDovrelCoopSdk>();
    EXPECT_TRUE(sees("请从平台页面进入游戏"));

    // The page's parameters win over the test login: server 99 is looked for, not 11.
    settings("dev='true'", testLogin, {{"openid", "o"}, {"pf", "dovrel"}, {"serverid", "99"}});
    start();
    EXPECT_TRUE(sees("找不到所选的服务器"));
    EXPECT_EQ(gameStarts, 0);

    // With dev set and no page parameters, the test login applies and its server 11 is chosen.
    settings("dev='true'", testLogin);
    start();
    ASSERT_TRUE(runUntil([&] { return gameStarts == 1; }, 0.05));
    EXPECT_EQ(zizod::Servers::selectedServer->id, "11");
}

TEST_F(LauncherKits, WithoutANativeSideEveryAnswerIsNeutral) {
    // Takes the double away, so the kit has to manage without an extension.
    standIn(VarneloExtension::EXTENSION_ID, {});
    const auto made = make<MiniVarneloCoopSdk>();
    made->init({});
    made->sdkLogin();
    EXPECT_EQ(made->loginChannel() + made->networkType(), "");
    EXPECT_FALSE(made->hasNewMsg());
}

TEST_F(LauncherKits, AScriptRemembersAndAnswersLaterWithSoundJson) {
    const auto script = readJson(R"({"pay": {"set": {"open": "{0}"}}, "confirm": {"set": {"open": ""}},
                                     "check": {"if": "open", "status": ["PAID", {"id": "{open}"}]}})");
    const auto context = make<ScriptedContext>(script, std::make_shared<ScriptedContext::Values>());
    std::string heard;
    context->onStatus = [&](const std::string& code, const std::string& level) { heard += code + level; };
    context->call("pay", {"a\"b"});
    // The first check finds open set and queues its answer; confirm clears open, so the second
    // check stays silent. The answer keeps the id it was filled with at the time of its call.
    for (const char* function : {"check", "unknown", "confirm", "check"}) context->call(function);
    EXPECT_EQ(heard, "");
    step(2);
    // The quote inside the argument comes out escaped, so the level remains readable JSON.
    EXPECT_EQ(heard, R"(PAID{"id":"a\"b"})");
}

} // namespace
} // namespace zizod::launcher
