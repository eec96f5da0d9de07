/*
 * Measures two costs of talking to the server: turning a large reply into objects, against zlib
 * inflating the same data, and a long run of small requests, against a bare TCP echo. `Joined`
 * connects the real connector to a gateway in this process and makes its requests blocking; `Echo`
 * carries equal bytes with nothing but sockets. Both benchmarks belong to one group and so share a
 * process, which is why `Joined` resets the connector when it goes.
 */
#include "bench.h"
#include "connector/actions/data_cache_action.h"
#include "connector/actions/login_action.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/rival_action.h"
#include "connector/actions/store_action.h"
#include "connector/connector_manager.h"
#include "messages/catalogue.h"
#include "platform/compression.h"
#include "platform/loop.h"
#include "practice/gateway.h"
#include "practice/link.h"
#include "wire/message_body.h"

#include <algorithm>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>
#include <zlib.h>

namespace zizod::bench {
namespace {

constexpr int REQUESTS = 10'000;

/// The connector, joined to a practice gateway in this process.
struct Joined {
    // The gateway is a member and so is already built when its port is asked for. A local address
    // in the configuration is the sign that the connection stands; until then the loop has to be
    // stepped by hand.
    Joined() {
        ConnectorManager::setup({.publicKey = "abcdefghijklmnopqrst",
                                 .host = "127.0.0.1",
                                 .port = gateway.port(),
                                 .serviceId = practice::Link::SERVICE_ID});
        while (ConnectorManager::config().localIp.empty()) Loop::get().step(0);
    }
    // Runs before the gateway member is destroyed, so the connector lets go while its peer still
    // exists.
    ~Joined() { ConnectorManager::reset(); }

    // Steps the loop until one of the two callbacks has run. They write to locals of this call, so
    // it mustn't return earlier. `answer` holds a reference, which keeps the reply alive after its
    // callback.
    template<class Reply> Ref<Reply> replyTo(const Request<Reply>& request) {
        Ref<Reply> answer;
        bool failed = false;
        ConnectorManager::request(
            request, "", {.onSuccess = [&](Reply& reply) { answer = &reply; }, .afterFailure = [&] { failed = true; }});
        while (!answer && !failed) Loop::get().step(0);
        if (failed) throw std::runtime_error(request.action + " has failed.");
        return answer;
    }

    practice::Gateway gateway;
};

/// Two blocking sockets in this thread, one of which sends back what it gets.
class Echo {
public:
    // The address names no port, so the system picks a free one and `getsockname` writes it back
    // for `connect`. One thread can do both ends, because the kernel completes the connection from
    // the listening queue before `accept` is called.
    Echo() {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        auto* any = reinterpret_cast<sockaddr*>(&address);
        socklen_t size = sizeof address;
        const int listening = socket(AF_INET, SOCK_STREAM, 0), on = 1;
        check(!bind(listening, any, size) && !listen(listening, 1) && !getsockname(listening, any, &size) &&
              !connect(near_, any, size));
        far_ = accept(listening, nullptr, nullptr);
        close(listening);
        // Without this, small messages could be held back to be joined with later ones, and the
        // echo would measure that delay.
        for (const int end : {near_, far_}) setsockopt(end, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    }
    ~Echo() {
        close(near_);
        close(far_);
    }

    // Both buffers are overwritten with the bytes they already hold, so they can be used again for
    // each trip.
    void roundTrip(Bytes& there, Bytes& back) const {
        carry(near_, far_, there);
        carry(far_, near_, back);
    }

private:
    static void check(bool done) {
        if (!done) throw std::runtime_error("the echo has failed");
    }
    // Nobody reads while `send` runs, so the message must fit into the socket buffers or the
    // thread would block for good. `MSG_WAITALL` waits for the full length, as TCP may deliver it
    // in pieces. An error gives -1, which never equals the size.
    static void carry(int from, int to, Bytes& bytes) {
        check(send(from, bytes.data(), bytes.size(), 0) == std::ssize(bytes) &&
              recv(to, bytes.data(), bytes.size(), MSG_WAITALL) == std::ssize(bytes));
    }

    int near_ = socket(AF_INET, SOCK_STREAM, 0), far_ = -1;
};

// Called once per message before the timing, so the echo carries enciphered bytes without paying
// for their making.
Bytes frameOf(const Value& message) {
    Frames frames;
    frames.encipher("key");
    return frames.write({.body = Forward{packMessage(message)}});
}

void largestReply() {
    Joined server;
    server.replyTo(
        LoginAction::login2(server.replyTo(LoginAction::getAccount2("veteran", "", ""))->id, "veteran", "", ""));
    // Starts empty and is replaced by each longer reply: with sizes of 40, 25 and 60 KB it would
    // hold the first, keep it, then take the third.
    Bytes plain;
    for (const Value& reply : std::initializer_list<Value>{
             server.replyTo(DataCacheAction::getData()), server.replyTo(PlayerAction::backpack()),
             server.replyTo(PetAction::myPets()), server.replyTo(PveBattleAction::allInstances()),
             server.replyTo(PetAction::petBooks()), server.replyTo(StoreAction::listPaymentItem())})
        plain = std::ranges::max(plain, writeAmf(reply), {}, &Bytes::size);
    const Bytes packed = deflate(plain);

    // The result is returned only to be discarded by the caller, so freeing the objects falls
    // within the measured time.
    const auto read = [&] { readAmf(plain, messageCatalogue()); };
    // The yardstick is zlib itself. The client inflates with libdeflate, which is some four times as fast.
    Bytes room = plain;
    const auto byZlib = [&] {
        // zlib takes the room available from `size` and writes back the length used, so it is set
        // anew in each call.
        uLongf size = room.size();
        if (uncompress(reinterpret_cast<Bytef*>(room.data()), &size, reinterpret_cast<const Bytef*>(packed.data()),
                       packed.size()) != Z_OK)
            throw std::runtime_error("zlib refuses the stream");
    };
    // So many rounds outlast the second or two for which a machine may slow down.
    atMost("reading and freeing a login's largest reply (" + std::to_string(plain.size() / 1000) +
               " KB), against zlib inflating it",
           ratio(read, byZlib, Time::processor, 6000), 1.5);
}

void roundTrips() {
    Joined server;
    const auto request = RivalAction::lastQuota();
    // Gives the gateway a fixed answer to this action, so that each request gets the same small
    // reply.
    server.gateway.reply(request.action, make<LastRivalQuotaDto>());
    // The reply's bytes come from a real exchange, which also shows before the timing that the
    // request succeeds.
    Bytes there = frameOf(make<GeneralRequest>(request)), back = frameOf(server.replyTo(request));
    const Echo echo;
    const auto ours = [&] {
        // The next request leaves only when the last has been answered, just as the echo finishes
        // one trip before the next.
        for (int i = 0; i < REQUESTS; ++i) server.replyTo(request);
    };
    const auto plain = [&] {
        for (int i = 0; i < REQUESTS; ++i) echo.roundTrip(there, back);
    };
    atMost("10,000 requests one after another, against a TCP echo of their bytes", ratio(ours, plain), 3);
}

// Entries of one group run in the order in which they were added, so the reading comes first.
const Benchmark reading("wire", largestReply), asking("wire", roundTrips);

} // namespace
} // namespace zizod::bench
