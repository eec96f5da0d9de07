/*
 * Signs in and buys through several sdk kits, with doubles in place of their native sides and a
 * test gateway as the server. A test usually hands its kit to play, which enters the city, sets
 * the price list and notes the diamonds; buy then places an order and picks a word out of the
 * native payment call, and says feeds a result back. Answers and settings that the sign-in reads
 * have to be in place before play. The log is captured throughout, and the word "secret", which
 * the tests put into tokens and receipts, must not turn up in it.
 */
#include "base/log.h"
#include "channel/dovrel_coop_sdk.h"
#include "channel/native_double.h"
#include "channel/road_fixture.h"
#include "channel/varnelo_coop_sdk.h"
#include "channel/yv_coop_sdk.h"
#include "channel/zarn_coop_sdk.h"
#include "display/search.h"
#include "messages/payment.h"
#include "platform/app.h"
#include "practice/account.h"
#include "shell/records/player_info.h"
#include "ui/loading_tip.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace testing;

constexpr auto SKU = "xp.diamond.60", VERIFY_PAY = "/sdk/verifySdkPay";
// What one booking of SKU brings; a receipt booked twice would show as 240.
constexpr int DIAMONDS_BOUGHT = 120;

struct Kits : RoadFixture {
    Kits() : logBefore(redirectLog([this](std::string_view line) { log += line; })) { os = "and_versions"; }
    ~Kits() override {
        // The members and the base class are torn down after this body, and a line logged then
        // must not reach the dead string.
        redirectLog(logBefore);
        EXPECT_THAT(log, Not(HasSubstr("secret")));
    }

    void play(Ref<CoopSdk> made, const std::string& price = "6") {
        kit = made;
        enter();
        ASSERT_TRUE(eventually(cityIsUsable)) << search::words();
        kit->paylist({{.id = SKU, .name = "sixty", .price = price}, {.id = "007", .price = "0.5"}});
        // Noted after the sign-in, so that gained counts only what the purchases bring.
        diamondsBefore = gateway.account("veteran")->player->point;
    }
    void playVarnelo(const std::string& channel = "varnelo") {
        const Value data = Value::map({{"sdkUid", "veteran"}, {"loginChannel", channel}, {"token", "secret"}});
        play(make<VarneloCoopSdk>(make<VarneloExtension>(), data, "apple"));
    }
    void playYv() {
        os = "ios_versions";
        const Value data = Value::map({{"sdkUid", "veteran"}, {"loginChannel", "myyv"}, {"appChannel", "myyv"}});
        play(make<YvCoopSdk>(make<YvAne>(), make<YvExtension>(), data, "apple"));
    }

    /// The number of the order, from the arguments of the native payment.
    std::string buy(NativeDouble& native, const char* function, int position) {
        // If no native payment follows, times is 0 and at throws, which fails the test. The
        // position counts from 0 among the words of the joined arguments, so an argument with a
        // blank in it would shift those behind it.
        kit->pay(SKU);
        server.settle();
        return split(native.calls(function).at(native.times(function) - 1), ' ').at(position);
    }
    void varneloSays(const char* code, const std::string& order) {
        varnelo.says(code, R"({"orderId":")" + order + R"(","paychannel":"app_store","receipt":"secret"})");
        server.settle();
    }
    int gained() { return gateway.account("veteran")->player->point - diamondsBefore; }
    // Looks at the first request with this path only; later ones are not seen. The text for a
    // missing request makes a failed comparison readable.
    std::string sent(const std::string& path, int index) {
        for (const auto& request : gateway.heard())
            if (request->action == path) return request->params.at(index).toText();
        return "(never)";
    }

    // Declared before logBefore, because the redirection starts while logBefore is initialised and
    // the sink writes into this string from then on.
    std::string log;
    LogSink logBefore;
    NativeDouble varnelo{VarneloExtension::EXTENSION_ID}, zarn{ZarnExtension::EXTENSION_ID};
    NativeDouble store{YvAne::EXTENSION_ID}, helper{YvExtension::EXTENSION_ID}, page{HostingPage::EXTENSION_ID};
    Ref<CoopSdk> kit;
    int diamondsBefore = 0;
};

TEST_F(Kits, TheDevelopersKitTellsServerAndNativeSideWhoHasEntered) {
    // Both answers are read during the sign-in and would come too late after playVarnelo.
    varnelo.answer("varnelo_function_device", R"({"udid":"u1"})");
    varnelo.answer("varnelo_get_push_dev_id", "droid");
    playVarnelo("ez_platform");
    EXPECT_THAT(sent("/login/login2", 3), AllOf(HasSubstr(R"("udid":"u1")"), HasSubstr(R"("ip":"127.0.0.1")"),
                                                HasSubstr(R"("login_channel":"ez_platform")")));
    EXPECT_EQ(sent("/login/subscribe", 0), "droid");
    EXPECT_THAT(varnelo.calls("varnelo_function_verify_login"), ElementsAre("veteran practice"));
    EXPECT_EQ(varnelo.lastJson("varnelo_usageLog")["type"].text(), "Load");
    const Value report = varnelo.lastJson("varnelo_set_user_info");
    EXPECT_EQ(report["type"].whole(), UserInfoReport::ENTERED);
    EXPECT_EQ(report["grade"].whole(), 45);
    EXPECT_EQ(report["serverid"].text() + report["hostid"].text(), "01");
    // The second product is listed as 007 and registered as 7, without its leading zeros.
    EXPECT_EQ(varnelo.lastJson("varnelo_function_reg_product")[1]["id"].text(), "7");
}

TEST_F(Kits, AReceiptIsKeptUntilTheServerHasAcceptedItAndIsBookedOnce) {
    playVarnelo();
    const std::string order = buy(varnelo, "varnelo_function_pay", 2);
    // The refusal meets only the first verification. The native side must not get its confirmation
    // then, as it would drop a receipt that has brought nothing yet.
    gateway.refuse(VERIFY_PAY);
    varneloSays("ORDER_SUCCESS", order);
    EXPECT_EQ(varnelo.times("varnelo_function_pay_confirm"), 0);
    EXPECT_EQ(gained(), 0);

    // The same receipt comes twice more. The native side gets a confirmation each time, while the
    // diamonds are booked once: 120, not 240.
    for (int times = 0; times < 2; ++times) {
        varneloSays("ORDER_SUCCESS", order);
        confirmAlert("订单处理成功");
    }
    // A failure reported after the success takes nothing back and confirms nothing.
    varneloSays("ORDER_FAIL", order);
    EXPECT_THAT(varnelo.calls("varnelo_function_pay_confirm"), ElementsAre(order, order));
    EXPECT_EQ(gained(), DIAMONDS_BOUGHT);
}

TEST_F(Kits, ACancelledOrUnknownOrderBringsNothing) {
    playVarnelo();
    const std::string order = buy(varnelo, "varnelo_function_pay", 2);
    // The failure ends the order, so the success that follows it is treated like the one for
    // "none", which was never ordered.
    varneloSays("ORDER_FAIL", order);
    varneloSays("ORDER_SUCCESS", order);
    varneloSays("ORDER_SUCCESS", "none");
    EXPECT_FALSE(gateway.platformReports("paid/" + order));
    EXPECT_FALSE(gateway.platformReports("paid/none"));
    EXPECT_EQ(varnelo.times("varnelo_function_pay_confirm"), 0);
    EXPECT_EQ(gained(), 0);
}

TEST_F(Kits, AnUnreadableResultEndsInATextAndTakesTheMaskAway) {
    // Here the push id is the "apple" given to the constructor, whereas under and_versions it is
    // asked of the native side.
    os = "ios_versions";
    playVarnelo();
    EXPECT_EQ(sent("/login/subscribe", 0), "apple");
    for (const char* code : {"ORDER_SUCCESS", "ORDER_FAIL"}) {
        buy(varnelo, "varnelo_function_pay", 2);
        // A code that the kit does not know leaves the mask alone; only a payment result, even an
        // unreadable one, ends the purchase.
        varnelo.says("UNHEARD_OF", "secret");
        EXPECT_TRUE(LoadingTip::showing());
        // The JSON breaks off inside its string, so there is no order number to verify or cancel
        // with.
        varnelo.says(code, R"({"receipt":"secret)");
        confirmAlert("支付结果异常");
        EXPECT_TRUE(eventually(cityIsUsable));
    }
    EXPECT_EQ(timesHeard(VERIFY_PAY), 0);
}

TEST_F(Kits, SomeNewsOfTheAccountLeadsBackToTheSignInOnceTheGameIsInFront) {
    // Channel, code and level decide together: LOGIN_FAIL with 10 restarts for varnelo but not for
    // brenlo, and LOGOUT_FAIL with 3 for zerrin but not for varnelo. The "{" shows that
    // LOGIN_SUCCESS counts even with an unreadable level.
    const struct {
        const char *channel, *code, *level;
        int restarts;
    } cases[] = {{"varnelo", "LOGIN_SUCCESS", "{", 1}, {"varnelo", "LOGOUT_SUCCESS", "", 1},
                 {"varnelo", "LOGIN_FAIL", "10", 1},   {"varnelo", "LOGIN_FAIL", "x", 0},
                 {"brenlo", "LOGIN_FAIL", "10", 0},    {"varnelo", "LOGOUT_FAIL", "3", 0},
                 {"zerrin", "LOGOUT_FAIL", "3", 1}};
    for (const auto& one : cases) {
        restarts = 0;
        playVarnelo(one.channel);
        // With the screen off the news is only remembered, so restarts stays 0 until the game is
        // activated.
        varnelo.says("SCREEN_OFF");
        varnelo.says(one.code, one.level);
        EXPECT_EQ(restarts, 0);
        App::get().activate(true);
        EXPECT_EQ(restarts, one.restarts) << one.channel << " " << one.code << " " << one.level;
    }
}

TEST_F(Kits, TheBackKeyOpensAndClosesTheQuestionAlsoAfterItWasAnswered) {
    playVarnelo();
    for (const int open : {1, 0, 1}) {
        kit->exit();
        EXPECT_EQ(openAlerts(), open);
    }
    step(30);
    tapOn("~取消");
    // The question was closed by its button, not by the key. The kit has to notice that, or this
    // press would count as the closing one and open nothing.
    kit->exit();
    EXPECT_EQ(openAlerts(), 1);
}

TEST_F(Kits, TheNativeIntroRestsWithTheScreen) {
    os = "and_versions";
    kit = make<ZarnCoopSdk>(make<ZarnExtension>(), Value::map({{"userid", "newcomer"}}));
    enter();
    ASSERT_TRUE(eventually([&] { return zarn.times("zarn_show_video_view") == 1; }));
    // The first pair pauses and resumes the intro, and its end hides it. The second pair finds no
    // intro left, so each function is called once.
    for (const char* code : {"SCREEN_OFF", "SCREEN_ON", "PLAYBACK_DID_FINISH", "SCREEN_OFF", "SCREEN_ON"})
        zarn.says(code);
    for (const char* function : {"zarn_pause_video", "zarn_resume_video", "zarn_hide_video_view"})
        EXPECT_EQ(zarn.times(function), 1) << function;
}

TEST_F(Kits, ThePublisherCountsInHundredthsAndNeverAsksForNothing) {
    play(make<ZarnCoopSdk>(make<ZarnExtension>(), Value::map({{"userid", "veteran"}, {"comeFrom", "zarn"}})), "600");
    EXPECT_THAT(sent("/login/login2", 3), AllOf(HasSubstr(R"("app_channel":"zarn")"), HasSubstr("android")));
    EXPECT_THAT(zarn.calls("zarn_function_set_rank"), Contains("45"));
    // The list came in with 600 hundredths, which is 6.
    EXPECT_EQ(kit->paylist().at(0).price, "6");
    const std::string order = buy(zarn, "zarn_function_pay", 0);
    EXPECT_THAT(zarn.calls("zarn_function_pay"), ElementsAre(order + " 6"));
    // The platform may report a payment repeatedly; both reports are accepted, but only one is
    // booked.
    for (int times = 0; times < 2; ++times) EXPECT_TRUE(gateway.platformReports("paid/" + order));
    EXPECT_EQ(gained(), DIAMONDS_BOUGHT);

    gateway.reply("/sdk/createOrderId", make<CreateOrderIdDto>());
    // This product costs 0.5, less than one whole hundredth, so an alert comes and the count of
    // native payments stays at 1.
    kit->pay("007");
    confirmAlert("商品价格有误");
    EXPECT_EQ(zarn.times("zarn_function_pay"), 1);
}

TEST_F(Kits, TheAppStoreCongratulatesOnlyOnItsCodeForSuccess) {
    helper.answer("yv_base_info", R"({"bundleIdentifier":"b"})");
    playYv();
    EXPECT_THAT(sent("/login/login2", 3), HasSubstr(R"("bundleIdentifier":"b")"));
    EXPECT_EQ(sent("/login/subscribe", 0), "apple");
    EXPECT_THAT(store.calls("tokenVerifyCallBack"), ElementsAre("true"));
    EXPECT_EQ(buy(store, "exchangeGoods", 3), PlayerInfo::playerDto()->id);
    // Neither another number nor an empty or unreadable result may pass for success; only "0"
    // does.
    for (const char* result : {"1012", "", "broken"}) store.says(YvAne::YV_PAYRESULT_CALLBACK, result);
    EXPECT_EQ(openAlerts(), 0);
    store.says(YvAne::YV_PAYRESULT_CALLBACK, "0");
    confirmAlert("购买成功");

    // Only the first argument of the invocation is passed on to the store.
    App::get().dispatchEventWith("invoke", false, std::vector<std::string>{"pay://done", "more"});
    EXPECT_THAT(store.calls("alixPayResult"), ElementsAre("pay://done"));
    store.says(YvAne::YV_LOGOFF_CALLBACK);
    EXPECT_EQ(restarts, 1);
}

TEST_F(Kits, ThePagesParametersGoToTheServerAndItsOrderToThePage) {
    os = "pc_versions";
    // The appId comes back as the first word of buyBoxShow. The sign-in check is expected to carry
    // 10, not the loginSdkId given here.
    moreSettings = "<coop appId='77' loginSdkId='11'/>";
    play(make<DovrelCoopSdk>(make<HostingPage>(), Value::map({{"openid", "veteran"}, {"pfkey", "secret"}})));
    EXPECT_EQ(sent("/sdk/verifySdkLogin", 0), "10");
    EXPECT_EQ(sent("/login/getAccount2", 2),
              R"({"openid":"veteran","pfkey":"secret","userip":"127.0.0.1","hostid":1})");
    EXPECT_EQ(sent("/login/login2", 3), "");
    EXPECT_EQ(buy(page, "buyBoxShow", 0), "77");
    EXPECT_EQ(sent("/sdk/createOrderId", 1), R"({"goodsid":"xp.diamond.60","pfkey":"secret"})");
}

} // namespace
} // namespace zizod
