/*
 * Checks how ConnectorManager and ask() send requests, sort their answers and hand out pushes,
 * against a practice gateway and, where the link itself must misbehave, through a BadLine before
 * it. Fallback writes a line for each callback that reaches it, and the tests' own callbacks write
 * to the same list through note(), so one comparison shows who was called and in which order.
 * happened() lets traffic settle, then returns the list and empties it. The number after "send" or
 * "doubt" is the request's serial, which starts at 1 again on a new connection.
 */
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/rival_action.h"
#include "connector/actions/sns_action.h"
#include "connector/actions/store_action.h"
#include "connector/ask.h"
#include "platform/run_until.h"
#include "practice/bad_line.h"
#include "practice/gateway_fixture.h"
#include "wire/message_body.h"
#include "wire/plain_values.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Lines = std::vector<std::string>;

struct Fallback : ActionCallback {
    void onSend(GeneralRequest& request, const std::string& tip) override {
        lines.push_back("send " + std::to_string(request.serial) + tip);
    }
    void clear() override { lines.push_back("clear"); }
    void onQuietSend(GeneralRequest&, const std::string&) override { lines.push_back("quiet send"); }
    void quietClear() override { lines.push_back("quiet clear"); }
    void onSuccess(GeneralResponse&, GeneralRequest&) override { lines.push_back("success"); }
    void onError(ErrorResponse& error, GeneralRequest&) override { lines.push_back(error.message); }
    void onTimeout(GeneralRequest&) override { lines.push_back("timeout"); }
    void onDoubt(GeneralRequest& request) override { lines.push_back("doubt " + std::to_string(request.serial)); }

    Lines lines;
};

struct Requests : testing::Test, GatewayFixture {
    Requests() {
        // The answer is set up before connecting because most of the tests below send this request
        // and count on it.
        gateway.reply("/rival/lastQuota", make<LastRivalQuotaDto>());
        connect(fallback);
    }

    std::function<void()> note(std::string line) {
        return [this, line] { fallback->lines.push_back(line); };
    }
    /// All that has happened since this was last asked.
    Lines happened() {
        settle();
        return std::exchange(fallback->lines, {});
    }
    void passSeconds(int seconds) {
        // Time goes by in tenths, so passSeconds(3) makes 30 steps and the traffic gets its turns
        // between the timers.
        for (int i = 0; i < 10 * seconds; ++i) Loop::get().step(0.1);
    }
    void noteErrors() {
        // Errors that reach the loop join the same list, which shows where they fall among the
        // callbacks.
        Loop::get().onError = [this](std::exception_ptr error) { fallback->lines.push_back(errorText(error)); };
    }

    void connectThrough(const BadLine& line, Ref<ConnectorListener> listener = {}) {
        // A copy of the config with another port: the client talks to the line, and the line was
        // given the gateway's own port. The setup below takes the place of the connection made in
        // the constructor.
        ConnectorConfig way = config();
        way.port = line.port();
        ConnectorManager::setup(way, fallback, listener);
        ASSERT_TRUE(runUntil(ConnectorManager::isJoined));
    }

    Ref<Fallback> fallback = make<Fallback>();
    Scope scope;
};

TEST_F(Requests, BuildersSendTheirArgumentsInOrder) {
    const std::pair<GeneralRequest, const char*> cases[] = {
        {PlayerAction::backpack(), R"("/player/backpack","params":[])"},
        {PlayerAction::useItem("i1", 40008), R"("/player/useItem","params":["i1",40008,null])"},
        {PlayerAction::useItem("i1", 1, {{"itemCount", "3"}}),
         R"("/player/useItem","params":["i1",1,{"itemCount":"3"}])"},
        {SnsAction::addFriend("p", 1), R"("/sns/addFriend","params":["p",1])"},
        {BaseFriendAction::addFriend("/any/path", "p", 1), R"("/any/path","params":["p",1])"},
        {PetAction::upgradeRune("h", "r", {{"i1", 2}}), R"("/pet/upgradeRune","params":["h","r",{"i1":2}])"},
    };
    int serial = 0;
    for (const auto& [request, rest] : cases) {
        // What counts is the request as the gateway heard it, so each is refused and no fitting
        // answer has to be prepared. The refusal lasts for one request and is renewed each round.
        gateway.refuse();
        exchange(request);
        EXPECT_EQ(dump(gateway.heard().back()), R"({"@class":"cn.morun.broadcast.GeneralRequest","serial":)" +
                                                    std::to_string(++serial) + R"(,"sid":0,"action":)" + rest + "}");
    }
}

TEST_F(Requests, EachFunctionFallsBackOnItsOwn) {
    // The same request object goes out five times and gets a new serial each time, 1 to 5.
    const auto request = RivalAction::lastQuota();
    ConnectorManager::request(request, "提示");
    EXPECT_THAT(happened(), ElementsAre("send 1提示", "success", "clear"));

    gateway.refuse("", "不行");
    // Replacing onSuccess alone leaves the rest to the fallback: the refusal's text comes from its
    // onError, and quiet picks its quiet pair for sending and clearing.
    ConnectorManager::request(request, "", {.onSuccess = note("mine"), .quiet = true});
    EXPECT_THAT(happened(), ElementsAre("quiet send", "不行", "quiet clear"));

    gateway.refuse();
    ConnectorManager::request(request, "", {.onError = note("my error"), .onClear = note("my clear")});
    EXPECT_THAT(happened(), ElementsAre("send 3", "my error", "my clear"));

    // The first parameter is generic, so the one function serves as onSuccess, which gets a
    // response, and as onError, which gets an error.
    const auto noteRequest = [this](auto&, GeneralRequest& sent) { fallback->lines.push_back(sent.action); };
    ConnectorManager::request(request, "", {.onSuccess = noteRequest});
    EXPECT_THAT(happened(), ElementsAre("send 4", request.action, "clear"));
    gateway.refuse();
    ConnectorManager::request(request, "", {.onError = noteRequest});
    EXPECT_THAT(happened(), ElementsAre("send 5", request.action, "clear"));
}

TEST_F(Requests, StepsRunInOrderAndOnlyDrawingNeedsItsOwner) {
    Scope window;
    const auto send = [&] {
        ask(RivalAction::lastQuota())
            .then(window, note("draw"))
            .apply(note("keep"))
            .then(window, [&] { window.renew(); })
            .then(window, note("after closing"))
            .apply([this](auto& reply) { fallback->lines.emplace_back(reply.className()); })
            .failed(window, note("failed"));
    };
    send();
    EXPECT_THAT(happened(), ElementsAre("send 1", "draw", "keep", "LastRivalQuotaDto", "clear"));
    send();
    // The window is renewed before the answer arrives, so "draw" is skipped as well and just the
    // two apply steps are left.
    window.renew();
    EXPECT_THAT(happened(), ElementsAre("send 2", "keep", "LastRivalQuotaDto", "clear"));
    gateway.refuse("", "不行");
    // This chain is built after the renewal and so belongs to the window as it is now, which is
    // why its failed step runs.
    send();
    EXPECT_THAT(happened(), ElementsAre("send 3", "不行", "failed", "clear"));
}

TEST_F(Requests, FaultsNeverKeepTheMaskUp) {
    noteErrors();
    // The exception is reported to the loop, and both the next step and the clear follow all the
    // same.
    ask(RivalAction::lastQuota()).then(scope, [] { throw std::runtime_error("drawing"); }).apply(note("keep"));
    EXPECT_THAT(happened(), ElementsAre("send 1", "drawing", "keep", "clear"));

    // An answer of the wrong class counts as a failure. It also raises a doubt, unlike a plain
    // refusal.
    gateway.reply("/rival/lastQuota", make<SuccessResponse>());
    ask(RivalAction::lastQuota()).apply(note("keep")).failed(scope, note("failed"));
    EXPECT_THAT(happened(), ElementsAre("send 2", "/rival/lastQuota was answered with SuccessResponse", "doubt 2",
                                        "failed", "clear"));

    gateway.ignore();
    ConnectorManager::request(RivalAction::lastQuota(), "", {.onTimeout = [] { throw std::runtime_error("late"); }});
    passSeconds(10);
    EXPECT_THAT(happened(), ElementsAre("send 3", "late", "clear"));
}

TEST_F(Requests, AnAnswerThatCantBeReadFailsItsRequestAtOnce) {
    noteErrors();
    BadLine line(gateway.port());
    connectThrough(line);
    const std::pair<Value, const char*> cases[] = {{Value::list(), "a list stands where int belongs"},
                                                   {Value::map(), "a map stands where int belongs"}};
    int serial = 0;
    for (const auto& [nonsense, why] : cases) {
        // The line puts a list or a map where the quota's int belongs. The failure has to show
        // within happened(), without the ten seconds an unanswered request takes.
        line.alter([&](auto reply) { return withField(*reply, "quota", nonsense); });
        ask(RivalAction::lastQuota()).apply(note("keep")).failed(scope, note("failed"));
        const std::string number = std::to_string(++serial);
        EXPECT_THAT(happened(), ElementsAre("send " + number, std::string("/rival/lastQuota was answered with ") + why,
                                            "doubt " + number, "failed", "clear"));
    }
}

TEST_F(Requests, AnAnswerThatAChangeHasOvertakenIsDoubted) {
    BadLine line(gateway.port());
    connectThrough(line);
    gateway.reply("/store/buyStrength", make<SuccessResponse>());
    // The answers come back in the order 2, 1. Both are applied, and the doubt then names serial
    // 2, the purchase, and not the quota request whose answer came last.
    line.swapReplies();
    ask(RivalAction::lastQuota()).apply(note("quota"));
    ask(StoreAction::buyStrength()).apply(note("stamina"));
    passSeconds(3);
    EXPECT_THAT(happened(), ElementsAre("send 1", "send 2", "stamina", "clear", "quota", "clear", "doubt 2"));
}

TEST_F(Requests, ALinkThatHasGoneSilentIsLostAndASlowOneIsNot) {
    struct Listener : ConnectorListener {
        void onClose() override { ++closes; }
        int closes = 0;
    };
    RequestCallback::EXPIRED_TIME = Ms(30'000);
    for (const bool silent : {false, true}) {
        BadLine line(gateway.port());
        const auto listener = make<Listener>();
        connectThrough(line, listener);
        // Neither round has its answer when the test looks: after 29 + 3 = 32 seconds a delay of
        // 45 is still running. The difference is in the closes, none on the slow line and one on
        // the broken one.
        silent ? line.breakOff() : line.delay(Ms(45'000));
        ask(RivalAction::lastQuota());
        passSeconds(29);
        EXPECT_TRUE(ConnectorManager::isConnected());
        passSeconds(3);
        EXPECT_EQ(listener->closes, silent);
        // The connection is given up while its line still exists, as the line ends with this
        // round.
        ConnectorManager::reset();
    }
}

TEST_F(Requests, ALateReplyStillReachesTheModels) {
    gateway.delay(Ms(20'000));
    ask(RivalAction::lastQuota()).then(scope, note("draw")).apply(note("keep")).failed(scope, note("failed"));
    passSeconds(5);
    // The new limit applies to a request already waiting. At 5 + 7 = 12 seconds nothing has
    // happened yet, and by 13 it has timed out. The answer, due at 20, then runs the apply step
    // alone, and neither draws nor fails a second time.
    RequestCallback::EXPIRED_TIME = Ms(12'000);
    passSeconds(7);
    EXPECT_THAT(fallback->lines, ElementsAre("send 1"));
    passSeconds(1);
    EXPECT_THAT(happened(), ElementsAre("send 1", "timeout", "failed", "clear"));
    passSeconds(8);
    EXPECT_THAT(happened(), ElementsAre("keep", "doubt 1"));
}

TEST_F(Requests, ThoseOfAnEarlierConnectionStillExpire) {
    // The push sent after reconnecting would bring up "old processor" if processors outlived their
    // connection.
    ConnectorManager::addBroadcastProcessor<LogoutNotify>(note("old processor"));
    gateway.ignore();
    ask(RivalAction::lastQuota()).apply(note("old reply"));
    ASSERT_TRUE(runUntil([&] { return !gateway.heard().empty(); }));
    gateway.drop();
    ASSERT_TRUE(runUntil([] { return !ConnectorManager::isConnected(); }));
    // Asked for without a link, this leaves no line at all: neither a send nor its failed step is
    // in the list below.
    ask(RivalAction::lastQuota()).failed(scope, note("without a link"));

    connect(fallback);
    gateway.push(make<LogoutNotify>());
    ask(RivalAction::lastQuota()).apply(note("new reply"));
    passSeconds(10);
    // The second "send 1" is the new connection's. The timeout and last clear belong to the first
    // request, which was ignored and still expires after the reconnect.
    EXPECT_THAT(happened(), ElementsAre("send 1", "send 1", "new reply", "clear", "timeout", "clear"));
}

TEST_F(Requests, PushesReachTheProcessorsOfExactlyTheirClass) {
    ConnectorManager::addBroadcastProcessor<ChannelBroadcastNotify>(note("base"));
    ConnectorManager::addBroadcastProcessor<GeneralBroadcastNotify>(note("first"));
    ConnectorManager::addBroadcastProcessor<GeneralBroadcastNotify>(
        [this](GeneralBroadcastNotify& push) { fallback->lines.push_back(push.message); });
    // Three payloads that no processor can take: bytes that are no message, an empty value, and a
    // map that names no class. They must pass without a line or a failure.
    for (const Bytes& unusable : {Bytes("noise"), packMessage({}), packMessage(Value::map({{"serial", 1}}))})
        ConnectorManager::forwardHandler().doForward(unusable);
    gateway.command(R"(push GeneralBroadcastNotify {"message": "second"})");
    EXPECT_THAT(happened(), ElementsAre("first", "second"));
}

TEST_F(Requests, AProcessorMayReplaceTheConnectionUnheard) {
    struct Listener : ConnectorListener {
        void onClose() override { ADD_FAILURE() << "the close was heard"; }
    };
    connect(fallback, make<Listener>());
    // The processor sets up a new connection while a push of the old one is still being handled.
    // The push behind it must then reach nobody, and the old listener must not hear the close.
    ConnectorManager::addBroadcastProcessor<LogoutNotify>([this] { ConnectorManager::setup(config(), fallback); });
    ConnectorManager::addBroadcastProcessor<TipsNotify>(note("behind"));
    gateway.push(make<LogoutNotify>());
    gateway.push(make<TipsNotify>());
    ASSERT_TRUE(runUntil([] { return ConnectorManager::config().clientId == 9; }));
    EXPECT_THAT(happened(), IsEmpty());
}

} // namespace
} // namespace zizod
