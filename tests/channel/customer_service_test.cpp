#include "channel/customer_service.h"
#include "channel/road_fixture.h"
#include "display/search.h"
#include "messages/player.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace testing;

struct CustomerServiceTest : RoadFixture {
    struct WebView : NativeContext {
        Value call(std::string function, std::vector<Value> arguments, const Bitmap*) override {
            calls.push_back(arguments.empty() ? function : arguments[0].text());
            return {};
        }
        std::vector<std::string> calls;
    };

    CustomerServiceTest() {
        standIn("web", [this] { return web; });
    }
    // The factory captures this, so it has to be withdrawn before the fixture's members go.
    ~CustomerServiceTest() override { standIn("web", nullptr); }

    Ref<WebView> web = make<WebView>();
};

TEST_F(CustomerServiceTest, ThePageOpensWithItsTokenAndFallsBackToTheErrorPageOnce) {
    os = "ios_versions";
    reachCity();
    const auto reply = make<CustomTokenDto>();
    reply->token = "a&b";
    gateway.reply("/other/customToken", reply);
    CoopSdkProxy::instance()->openCustomerService();
    server.settle();
    EXPECT_TRUE(shows("游戏精灵"));
    // Only the first error loads the error page, so two errors add one address to calls. The token
    // a&b appears there as a%26b, as a bare "&" would end the parameter early.
    web->onStatus("error", "");
    web->onStatus("error", "");
    CustomerService::openCustomerWin("", CustomerService::SUBMIT_QUESTION);
    tapOn("customerService/backBtn");
    tapOn("customerService/closeBtn");

    const std::string guide = "https://help.test/service/guide?act=do_login_with_token&token=";
    EXPECT_THAT(web->calls,
                ElementsAre(guide + "a%26b&refer=/assistant.html?cards", guide + "a%26b&refer=/login_error.html",
                            guide + "&refer=/login_error.html", "back", "stop"));
    EXPECT_FALSE(search::first("customerService"));
}

} // namespace
} // namespace zizod
