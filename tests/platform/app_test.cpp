/*
 * Checks two duties of the application object: steps given to it while it is inactive wait for
 * their turn, and only web addresses reach the browser.
 */
#include "platform/app.h"
#include "platform/native_context.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

TEST(App, HoldsStepsInOrderUntilItIsActiveAgain) {
    App& app = App::get();
    Scope scope, gone;
    std::string order;
    app.addEventListener(scope, "activate", [&] { order += "A"; });
    app.whenActive(scope, [&] { order += "0"; });
    app.activate(false);
    app.whenActive(scope, [&] {
        order += "1";
        // Asked for while the waiting steps run, this one still comes after "2", which was there
        // before it.
        app.whenActive(scope, [&] { order += "3"; });
    });
    app.whenActive(gone, [&] { order += "x"; });
    app.whenActive(scope, [&] { order += "2"; });
    gone.end();
    EXPECT_EQ(order, "0");
    app.activate(true);
    app.activate(true);
    EXPECT_EQ(order, "0A123");
}

TEST(App, OpensOnlyWebAddressesOutside) {
    std::vector<std::string> opened;
    // The browser is shared by the process, so the former one is put back below.
    const auto browser = std::exchange(App::get().browser, [&](const std::string& one) { opened.push_back(one); });
    for (const char* address : {"file:///etc/passwd", "--help", "https://example.org/a"})
        NativeContext::open("web")->call("load", {address});
    App::get().browser = browser;
    EXPECT_THAT(opened, testing::ElementsAre("https://example.org/a"));
}

} // namespace
} // namespace zizod
