#include "platform/http.h"
#include "platform/run_until.h"
#include "platform/tcp_socket.h"
#include "platform/temporary_storage.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Sockets : testing::Test {
    void SetUp() override {
        client->onConnected = [this] { heard.push_back("connected"); };
        client->onData = [this] { received += client->readAll(); };
        client->onClosed = [this] { heard.push_back("closed"); };
        client->onError = [this](const std::string&) { heard.push_back("error"); };
    }
    bool connect(const std::string& host = "127.0.0.1") {
        client->connect(host, port);
        return heard.empty() && runUntil([this] { return peer && client->connected(); });
    }

    Scope listening;
    Ref<TcpSocket> peer, client = make<TcpSocket>();
    int port = TcpSocket::listen(listening, 0, [this](Ref<TcpSocket> socket) { peer = socket; });
    std::vector<std::string> heard;
    Bytes received;
};

TEST_F(Sockets, CarryMoreThanTheSystemBuffersInOrder) {
    client->write("dropped: not connected");
    ASSERT_TRUE(connect("localhost"));
    peer->onData = [this] { peer->write(peer->readAll()); };
    Bytes sent;
    for (char letter = 'a'; letter < 'i'; ++letter) {
        sent += Bytes(1 << 20, letter);
        client->write(Bytes(1 << 20, letter));
    }
    ASSERT_TRUE(runUntil([&] { return received.size() >= sent.size(); }));
    EXPECT_TRUE(received == sent);
}

TEST_F(Sockets, GiveUpOnWhoNeverReads) {
    ASSERT_TRUE(connect());
    int sent = 0;
    while (client->connected() && sent < 100) {
        client->write(Bytes(1 << 20, 'x'));
        ++sent;
        Loop::get().step(0.001);
    }
    EXPECT_LT(sent, 50);
    EXPECT_THAT(heard, ElementsAre("connected", "error"));
}

TEST_F(Sockets, DeliverLastWordsBeforeTheOrderlyEnd) {
    ASSERT_TRUE(connect());
    peer->write("good");
    peer->write("bye");
    peer->dispose();
    ASSERT_TRUE(runUntil([&] { return !client->connected(); }));
    EXPECT_EQ(received, "goodbye");
    EXPECT_THAT(heard, ElementsAre("connected", "closed"));
}

TEST_F(Sockets, ReportARefusalLaterAndNothingAfterDispose) {
    listening.end();
    client->connect("127.0.0.1", port);
    EXPECT_TRUE(heard.empty());
    ASSERT_TRUE(runUntil([&] { return !heard.empty(); }));

    client->connect("127.0.0.1", port);
    client->dispose();
    for (int frame = 0; frame < 5; ++frame) Loop::get().step(0.1);
    EXPECT_THAT(heard, ElementsAre("error"));
}

/// A web server that says `answer` to everything.
struct Fetch : testing::Test {
    std::string outcome(HttpRequest request) {
        std::string result;
        fetch(
            scope, std::move(request), [&](Bytes body) { result += "done " + body; }, [&] { result += "failed"; });
        EXPECT_EQ(result, "");
        EXPECT_TRUE(runUntil([&] { return !result.empty(); }));
        return result;
    }
    void serve(Ref<TcpSocket> socket) {
        peer = socket;
        peer->onData = [this] {
            asked = peer->readAll();
            peer->write("HTTP/1.1 " + answer);
            if (hangUp) peer->dispose();
        };
    }

    Scope scope;
    Ref<TcpSocket> peer;
    std::string asked, answer;
    bool hangUp = true;
    std::string site =
        "http://127.0.0.1:" + std::to_string(TcpSocket::listen(scope, 0, [this](auto socket) { serve(socket); })) + "/";
};

TEST_F(Fetch, PostsFormFieldsWithHeadersOfItsOwn) {
    answer = "200 OK\r\nContent-Length: 2\r\n\r\nhi";
    EXPECT_EQ(outcome({site + "a", {{"k", "星 &"}, {"n", "1"}}, {{"X-Own", "yes"}}}), "done hi");
    EXPECT_THAT(asked, AllOf(HasSubstr("POST /a "), HasSubstr("X-Own: yes"), HasSubstr("k=%E6%98%9F%20%26&n=1")));
}

TEST_F(Fetch, TakesOnlyWhatWasAskedFor) {
    const std::tuple<std::optional<ByteRange>, std::string, std::string> cases[] = {
        {{}, "404 Not Found\r\n\r\n", "failed"},
        {{}, "200 OK\r\nContent-Length: 9\r\n\r\ncut", "failed"},
        {{}, "302 Found\r\nLocation: file:///etc/passwd\r\n\r\n", "failed"},
        {ByteRange{2, 4}, "206 Part\r\nContent-Range: bytes 2-4/9\r\n\r\ncde", "done cde"},
        {ByteRange{2, 4}, "206 Part\r\nContent-Range: bytes 0-2/9\r\n\r\nabc", "failed"},
        {ByteRange{2, 4}, "206 Part\r\nContent-Range: bytes 2-4/9\r\n\r\ncd", "failed"},
        {ByteRange{2, 4}, "200 OK\r\n\r\nabc", "failed"}};
    for (const auto& [range, reply, expected] : cases) {
        answer = reply;
        EXPECT_EQ(outcome({.location = site, .range = range}), expected) << reply;
    }
}

TEST_F(Fetch, GivesUpOnAServerThatTricklesOrTalksForTooLong) {
    struct Case {
        HttpRequest request;
        int bytesASecond, seconds;
    };
    const Case cases[] = {{{site}, 2, 60}, {{.location = site, .limit = Ms(30'000)}, 5000, 30}, {{site}, 5000, 0}};
    hangUp = false;
    answer = "200 OK\r\nContent-Length: 500000\r\n\r\n";
    for (const auto& [request, bytesASecond, seconds] : cases) {
        bool failed = false, done = false;
        const Ms start = Loop::get().now();
        peer = nullptr;
        fetch(
            scope, request, [&](Bytes) { done = true; }, [&] { failed = true; });
        ASSERT_TRUE(runUntil([&] { return peer && !asked.empty(); }));
        while (!failed && !done) {
            if (peer->connected()) peer->write(Bytes(bytesASecond, 'x'));
            for (int frame = 0; frame < 10; ++frame) Loop::get().step(0.1);
        }
        EXPECT_EQ(done, seconds == 0);
        const double taken = (Loop::get().now() - start).count() / 1000.0;
        EXPECT_TRUE(done || std::abs(taken - seconds) < 2) << taken;
        asked.clear();
    }
}

TEST_F(Fetch, RefusesAnAnswerThatIsTooLong) {
    answer = "200 OK\r\n\r\nfour";
    EXPECT_EQ(outcome({.location = site, .largest = 4}), "done four");
    EXPECT_EQ(outcome({.location = site, .largest = 3}), "failed");
}

TEST_F(Fetch, CanBeCancelledInsideProgress) {
    hangUp = false;
    answer = "200 OK\r\nContent-Length: 3\r\n\r\nall";
    int64_t told = 0;
    Task task;
    task = fetch(
        scope, {site}, [](Bytes) { ADD_FAILURE(); }, [] { ADD_FAILURE(); },
        [&](int64_t, int64_t total) {
            told = total;
            task.cancel();
        });
    ASSERT_TRUE(runUntil([&] { return !task.active(); }));
    Loop::get().step(0.1);
    EXPECT_EQ(told, 3);
}

TEST_F(Fetch, ReadsPackagedFiles) {
    const TemporaryStorage package(files::application);
    files::write(package.path() / "zizod.mo", "words");
    EXPECT_EQ(outcome({"zizod.mo?r=0.12"}), "done words");
    EXPECT_EQ(outcome({"missing"}), "failed");
}

} // namespace
} // namespace zizod
