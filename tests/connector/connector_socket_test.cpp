/*
 * Tests ConnectorSocket over a real local TCP connection whose far end the test plays by hand.
 * Diary puts listener calls and forwarded messages into one list, so their order is checked
 * together. connect() opens the link and join() goes on through the handshake, after which the
 * shared Frames object enciphers both what the peer says and the bytes a test expects from the
 * client.
 */
#include "connector/connector_socket.h"
#include "platform/run_until.h"
#include "wire/hex.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr auto KEY = "abcdefghijklmnopqrst";

struct Diary : ConnectorListener {
    void onClose() override { lines.push_back("close"); }
    void onTimeout() override { lines.push_back("timeout"); }
    void onJoin(int id, const std::string& ip, int port) override {
        lines.push_back("join " + std::to_string(id) + " " + ip + ":" + std::to_string(port));
    }
    void onQueryService(const std::string& type, const std::string& list) override {
        lines.push_back(type + "=" + list);
    }

    std::vector<std::string> lines;
};

/// A connection, and a peer that says only what the test tells it to.
struct Connection : testing::Test {
    void connect(bool preamble = false) {
        // Port 0 lets the system pick a free port, and the client is then given the number that
        // listen returns.
        const int port = TcpSocket::listen(scope, 0, [this](Ref<TcpSocket> socket) { peer = socket; });
        client = make<ConnectorSocket>(
            ConnectorConfig{.publicKey = KEY, .host = "127.0.0.1", .port = port, .tgw = preamble});
        client->listener = diary;
        client->onMessage = [this](Forward& packet) {
            diary->lines.push_back(packet.message);
            // Destroys the client from inside its own callback, which the last test needs.
            if (packet.message == "stop") client->destroy();
        };
        Loop::get().onError = [this](std::exception_ptr error) { errors.push_back(errorText(error)); };
        client->connect();
        ASSERT_TRUE(runUntil([this] { return peer && client->isConnected(); }));
    }

    void join(ConnectorStatus state = ConnectorStatus::JOINED) {
        connect();
        // Takes the opening request out of the way, so that the next sent() holds the join request
        // alone.
        sent();
        say(frame(SSLOpenResponse{.key = CryptUtils::encrypt(CryptMethod::RC4, KEY, KEY)}));
        // The order matters: the peer's answer above is framed in the clear, and everything framed
        // from here on is enciphered.
        frames.encipher(KEY);
        EXPECT_EQ(sent(), frames.write({7, 0, JoinRequest{7}}));
        say(frame(JoinResponse{.nodeId = 7, .state = state, .ip = "10.0.0.1", .port = 80}));
        // Emptying the diary here lets each test that joins start with no lines of its own to
        // subtract.
        EXPECT_THAT(std::exchange(diary->lines, {}), ElementsAre("join 7 10.0.0.1:80"));
    }

    // The peer's frames carry 3 and then 7. Those of the joined client carry the same numbers the
    // other way round, while its join request still has 0 in the second place.
    Bytes frame(Packet::Body body) { return frames.write({3, 7, std::move(body)}); }
    void say(const Bytes& bytes) {
        peer->write(bytes);
        pass(0);
    }
    /// What the client has sent since this was last asked.
    Bytes sent() {
        pass(0);
        return peer->readAll();
    }
    void pass(double seconds) {
        Loop::get().step(seconds);
        // The extra steps take no time but give bytes on their way between the sockets further
        // turns of the loop to arrive.
        for (int i = 0; i < 3; ++i) Loop::get().step(0);
    }

    Scope scope;
    Ref<TcpSocket> peer;
    Frames frames;
    Ref<ConnectorSocket> client;
    Ref<Diary> diary = make<Diary>();
    std::vector<std::string> errors;
};

TEST_F(Connection, ThePreambleGoesBeforeTheHandshake) {
    connect(true);
    // The length counts its own four bytes: 4 + 11 + 20 letters of KEY make 35, which is 23 in
    // hex.
    EXPECT_EQ(sent(), "tgw_l7_forward\r\nHost: 127.0.0.1:" + std::to_string(client->config.port) + "\r\n\r\n" +
                          hex("00 00 00 23 00 02 00 00 00 00 00 00 00 00 02") + KEY);
}

TEST_F(Connection, AnAnswerWithAnotherKeyOrMethodEndsIt) {
    const Bytes right = CryptUtils::encrypt(CryptMethod::RC4, KEY, KEY);
    // The answers are wrong in three ways: the key left in the clear, the right cipher text short
    // of its first byte, and a proper encryption by another method.
    for (const SSLOpenResponse& answer : {SSLOpenResponse{.key = KEY}, SSLOpenResponse{.key = right.substr(1)},
                                          SSLOpenResponse{0, CryptMethod::XXTEA, XXTEA::encrypt(KEY, KEY)}}) {
        // Without this, the wait in connect() could be met by the peer of the round before.
        peer = nullptr;
        connect();
        say(frame(answer));
        EXPECT_THAT(std::exchange(diary->lines, {}), ElementsAre("close"));
        EXPECT_FALSE(peer->connected());
    }
}

TEST_F(Connection, ASilentGatewayTimesOutAfterTheClose) {
    connect();
    pass(19.9);
    EXPECT_THAT(diary->lines, IsEmpty());
    pass(0.2);
    EXPECT_THAT(diary->lines, ElementsAre("close", "timeout"));
}

TEST_F(Connection, KeepalivesFollowTheStateOfAJoinedConnection) {
    join(ConnectorStatus::CONNECTED);
    // The same bytes are expected twice below, so a frame's encipherment must not depend on the
    // frames sent before it.
    const Bytes keepalive = frames.write({7, 3, KeepaliveRequest()});
    pass(9.9);
    EXPECT_EQ(sent(), "");
    pass(0.1);
    EXPECT_EQ(sent(), keepalive);

    // The connection joined as CONNECTED still sent its keepalive after ten seconds, but a notice
    // of that same state silences it. LOGGED_IN starts it again, with a full ten seconds to wait.
    say(frame(StatusNotify{ConnectorStatus::CONNECTED}));
    pass(30);
    EXPECT_EQ(sent(), "");
    say(frame(StatusNotify{ConnectorStatus::LOGGED_IN}));
    pass(10);
    EXPECT_EQ(sent(), keepalive);
    EXPECT_THAT(diary->lines, IsEmpty());
}

TEST_F(Connection, ServiceQueriesAndLeavingGoToTheGateway) {
    join();
    client->queryServices("game");
    client->leave();
    EXPECT_EQ(sent(), frames.write({7, 3, ServiceQueryRequest{"game"}}) + frames.write({7, 3, LeaveRequest()}));
    say(frame(ServiceQueryResponse{"game", "1:a"}));
    peer->dispose();
    pass(0);
    EXPECT_THAT(diary->lines, ElementsAre("game=1:a", "close"));
}

TEST_F(Connection, BadFramesAreReportedAndAHopelessOneEndsIt) {
    join();
    // All four frames arrive in one write. The third has length 5, its own four bytes and one
    // more, so reading it runs out of data; the length still tells where "behind" starts.
    say(frame(GenericResponse()) + frame(KeepaliveRequest()) + hex("00 00 00 05 00") + frame(Forward{"behind"}));
    EXPECT_THAT(errors, ElementsAre("not support packet type:9", HasSubstr("end of data")));
    // A length of 0 is less than the four bytes it is written in, so there is no telling where the
    // next frame begins, and "lost" must not be delivered.
    say(hex("00 00 00 00") + frame(Forward{"lost"}));
    EXPECT_THAT(diary->lines, ElementsAre("behind", "close"));
}

TEST_F(Connection, NothingIsHeardAfterAListenerHasDestroyedIt) {
    join();
    // Both frames are in one write, so "behind" has already arrived when "stop" destroys the
    // client.
    say(frame(Forward{"stop"}) + frame(Forward{"behind"}));
    EXPECT_THAT(diary->lines, ElementsAre("stop", "close"));
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_EQ(client->state(), ConnectorStatus::DISCONNECT);
}

} // namespace
} // namespace zizod
