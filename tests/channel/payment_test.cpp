/*
 * Buys through a kit whose purchase sheet merely notes product and order, so that the tests decide
 * when a payment is verified or cancelled. signIn sets the system and the settings and prepares
 * the gateway's answers before it hands the kit over. From then on pay asks the server for an
 * order, and only a granted one reaches startPayment and adds to sheets. lastRequest reads the
 * newest request, so it belongs directly after the step it checks.
 */
#include "channel/paying_coop_sdk.h"
#include "channel/road_fixture.h"
#include "messages/payment.h"
#include "platform/app.h"
#include "ui/loading_tip.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace testing;

constexpr auto ORDER = "/sdk/createOrderId", VERIFY = "/sdk/verifySdkPay", CANCEL = "/sdk/cancelPay";

/// A store whose purchase sheet the test operates.
struct StoreKit : PayingCoopSdk {
    using PayingCoopSdk::cancelPay, PayingCoopSdk::loginSdkId, PayingCoopSdk::verifyPay;

    StoreKit() : PayingCoopSdk(8, Value::map({{"sdkUid", "veteran"}})) {
        paylist({{.id = "7", .price = "6"}, {.id = "007", .price = "30"}});
    }
    std::string getAccountId() override { return accountId; }
    void fillOrder(Value& order, const PayProductInfo& product) override { addPrice(order, product, "app_store"); }
    bool masksPayment() const override { return masks; }
    void startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) override {
        sheets.push_back(product.id + " " + order.sn);
    }

    std::string accountId;
    bool masks = false;
    std::vector<std::string> sheets;
};

struct PaymentTest : RoadFixture {
    void signIn(const std::string& system) {
        os = system;
        moreSettings = "<coop loginSdkId='12' paySdkId='11'/>";
        const auto order = make<CreateOrderIdDto>();
        order->sn = "A1";
        gateway.reply(ORDER, order);
        for (const auto path : {VERIFY, CANCEL}) gateway.reply(path, make<GeneralResponse>());
        kit = handOver<StoreKit>("veteran");
        ASSERT_TRUE(eventually(cityIsUsable));
    }
    std::string lastRequest() {
        server.settle();
        // Reads two parameters, so the newest request must have at least that many.
        const GeneralRequest& request = *gateway.heard().back();
        return request.action + " " + std::to_string(request.params[0].whole()) + " " + request.params[1].text();
    }

    Ref<StoreKit> kit;
};

TEST_F(PaymentTest, OnlyAnOrderThatTheServerHasMadeIsPaid) {
    signIn("pc_versions");
    // No product has this id, so no order is asked for; the two requests counted below belong to 7
    // and 007.
    kit->pay("8");
    confirmAlert("找不到商品");
    gateway.refuse(ORDER);
    kit->pay("7");
    server.settle();
    kit->pay("007");
    // On pc_versions the request carries the 8 of the constructor, not the paySdkId 11 of the
    // settings.
    EXPECT_EQ(lastRequest(), R"(/sdk/createOrderId 8 {"goodsid":"007","ordermoney":"30","originalmoney":"30",)"
                             R"("pay_channel":"app_store"})");
    EXPECT_THAT(kit->sheets, ElementsAre("007 A1"));
    EXPECT_EQ(timesHeard(ORDER), 2);
    EXPECT_TRUE(eventually(cityIsUsable));
}

TEST_F(PaymentTest, APaymentCountsOnlyWhenTheServerHasCheckedIt) {
    signIn("ios_versions");
    // On ios_versions the settings count: 12 for the login and 11 for payments.
    EXPECT_EQ(kit->loginSdkId(), 12);
    int verified = 0;
    gateway.refuse(VERIFY);
    // The slip is passed in here too, but it goes to the server only for app_store. After a
    // refusal the callback must not run.
    kit->verifyPay("A1", "card", "slip", [&] { ++verified; });
    EXPECT_EQ(lastRequest(), R"(/sdk/verifySdkPay 11 {"sn":"A1","pay_channel":"card"})");
    EXPECT_EQ(verified, 0);

    // A verification started in the background has to survive the time there and end in exactly
    // one callback.
    App::get().activate(false);
    kit->verifyPay("A1", "app_store", "slip", [&] { ++verified; });
    step(60);
    App::get().activate(true);
    EXPECT_EQ(lastRequest(), R"(/sdk/verifySdkPay 11 {"sn":"A1","pay_channel":"app_store","receipt-data":"slip"})");
    EXPECT_EQ(verified, 1);
}

TEST_F(PaymentTest, TheMaskBehindAPurchaseSheetGoesWithItsResultOrWithTheOrder) {
    signIn("ios_versions");
    kit->masks = true;
    kit->pay("7");
    server.settle();
    EXPECT_TRUE(LoadingTip::showing());
    kit->cancelPay("A1");
    EXPECT_EQ(lastRequest(), "/sdk/cancelPay 11 A1");
    EXPECT_FALSE(LoadingTip::showing());

    // No order means no sheet and no result that could take the mask away, so the end of the
    // request has to do it.
    gateway.ignore(ORDER);
    kit->pay("7");
    EXPECT_TRUE(eventually(cityIsUsable));
    EXPECT_EQ(kit->sheets.size(), 1);
}

} // namespace
} // namespace zizod
