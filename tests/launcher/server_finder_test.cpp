/*
 * Checks how the launcher finds a server to play on: the query it sends, the server it recommends,
 * the label it shows, and what it does when login servers fail or all are closed. The first three
 * tests call the functions directly with tables of cases. The last two start the launcher against
 * a small local server that answers /login.json and the server list.
 */
#include "launcher/installation.h"
#include "launcher/launcher_fixture.h"
#include "launcher/windows/server_list_win.h"
#include "platform/json.h"

namespace zizod::launcher {
namespace {

using ServerList = LauncherFixture;

TEST_F(ServerList, TheQueryDependsOnSystemAndChannel) {
    // Each row gives the system, the configured version, the sign-in and the expected end of the
    // query. On a PC the version stays empty although one is recorded. Version 10000 and the
    // channel TEST drop the channel and platform; a sign-in without a third value gives
    // appchannel=null on Android.
    const struct {
        const char *os, *marker;
        SignInData player;
        const char* rest;
    } cases[] = {
        {Params::PC, "1", {"a&b 星", "varnelo"}, "a%26b%20%E6%98%9F&version="},
        {Params::AND, "1", {"a", "varnelo"}, "a&channel=varnelo&appchannel=null&platform=android&version=1.2.3"},
        {Params::IOS, "1", {"a", "varnelo", "x"}, "a&channel=varnelo&appchannel=x&platform=ios&version=1.2.3"},
        {Params::IOS, "1", {"a", "zarn", "zarn"}, "a&platform=ios&version=1.2.3"},
        {Params::IOS, "1", {"a", "TEST", ""}, "a&version=1.2.3"},
        {Params::AND, "10000", {"a", "varnelo"}, "a&version=1.2.3"}};
    for (const auto& [os, marker, player, rest] : cases) {
        configure(os, "", marker);
        writeResVersion("1.2.3");
        EXPECT_EQ(loginQuery(player), std::string("client/login/verifyLogin?accountId=") + rest);
    }
}

// Neither the largest nor the smallest crowd simply wins: of 4, 3, 3 the first 3 is taken, but of
// 4, 0, 4, 1 the second 4.
TEST_F(ServerList, RecommendsByCrowdAmongTheEnabled) {
    // A negative crowd stands for a server in maintenance; ids count from 1.
    const std::pair<std::vector<int>, std::string> cases[] = {
        {{4, 3, 3}, "2"}, {{4, 0, 4, 1}, "3"}, {{0, 1, 2}, "3"}, {{-3, 0, -4}, "2"}, {{-3}, "none"}};
    for (const auto& [crowds, expected] : cases) {
        Value list = Value::list();
        for (const int crowd : crowds)
            list.push(Value::map({{"id", list.size() + 1}, {"crowd", std::abs(crowd)}, {"enable", crowd >= 0}}));
        ServerFinder::instance().read(Value::map({{"servers", list}}), "a");
        const ServerVO* best = ServerFinder::instance().findRecommended();
        EXPECT_EQ(best ? best->id : "none", expected);
    }
}

// Rows three and four share crowd 2, but the recommendation comes before the crowd's label. Crowds
// 3 and -1 have no label.
TEST_F(ServerList, TheFirstStateThatFitsIsShown) {
    const std::pair<ServerVO, std::string> cases[] = {{{.open = true}, "维护中"},
                                                      {{{}, true, true, true}, "新服"},
                                                      {{{.crowd = 2}, false, true, true}, "推荐"},
                                                      {{{.crowd = 2}, false, true}, "火爆"},
                                                      {{{.crowd = 3}, false, true}, ""},
                                                      {{{.crowd = -1}, false, true}, ""}};
    for (const auto& [server, label] : cases) EXPECT_EQ(stateLabel(server), label);
}

TEST_F(ServerList, PassesOverLoginServersThatFailAndOffersAnotherTryWhenAllDo) {
    std::optional<Value> list;
    std::string own;
    const practice::HttpServer front(0, [&](const auto& request) -> std::optional<Bytes> {
        if (request.path.starts_with("/broken/")) return "<html>";
        if (request.path.starts_with("/empty/")) return "{}";
        // Until a list is set even the first request fails, which brings up the first offer to try
        // again.
        if (!list || request.path != "/login.json") return {};
        return writeJson(*list);
    });
    own = "http://127.0.0.1:" + std::to_string(front.port()) + "/";
    configure(Params::PC, own);
    start();
    // Twenty thousand entries that are no web addresses come before three that are, and only the
    // last of those lists servers.
    Value many = Value::list(Value::Items(20'000, "/etc/"));
    for (const std::string& server : {own + "missing/", own + "broken/", site.address()}) many.push(server);
    for (const Value& next :
         {Value::list({own + "missing/", own + "broken/"}), Value::list(), Value(own + "empty/"), many}) {
        ASSERT_TRUE(sees("连接失败，请重试。"));
        // Set before the press, since the press sends the next request.
        list = next;
        press("okBtn");
    }
    EXPECT_TRUE(sees("星辉之巅"));
}

TEST_F(ServerList, WithEveryServerInMaintenanceNothingCanBeEntered) {
    // The handler reads this when a request comes, after the port is known and the address filled
    // in.
    std::string own;
    const practice::HttpServer closed(0, [&](const auto& request) -> Bytes {
        return request.path == "/login.json" ? writeJson(own) : R"({"servers":[{"id":1,"enable":false}]})";
    });
    configure(Params::PC, own = "http://127.0.0.1:" + std::to_string(closed.port()) + "/");
    start();
    ASSERT_TRUE(sees("维护中"));
    tapOn(search::first("selectServerLabel"));
    tapOn(search::first("gameLoginBtn"));
    // Neither tap has any effect: no list opens and no game starts.
    EXPECT_FALSE(search::first("ServerListWin"));
    EXPECT_EQ(gameStarts, 0);
}

} // namespace
} // namespace zizod::launcher
