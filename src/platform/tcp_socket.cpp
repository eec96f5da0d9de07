/*
 * Carries TCP connections on the loop's thread with Asio. In the outside turn of each frame a step
 * runs the completion handlers that are ready, each as an event of its own. A socket owns a Link,
 * which connects, reads and sends, and tells its owner through the callbacks. Handlers hold the
 * link weakly, so dropping or replacing it silently ends its work. What fails inside a call is
 * posted, so that callbacks come from a later handler and not out of the call itself.
 */
#include "platform/tcp_socket.h"

#include "platform/loop.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>

namespace zizod {
namespace {

using asio::ip::tcp;
using Network = std::shared_ptr<asio::io_context>;

constexpr int MOST_EVENTS_A_FRAME = 256;
/// What arrives beyond this stays with the system, and the other end has to wait, until somebody reads.
constexpr size_t MOST_UNREAD = 1 << 20;
constexpr size_t MOST_UNSENT = 16 << 20;

/// Shared with every socket, because some of them are still there when the program's statics end.
Network network() {
    static const Network shared = std::make_shared<asio::io_context>();
    static Scope polling;
    static const Task poll = Loop::get().each(polling, Loop::Turn::outside, [](double) {
        // A context that has run out of work stays stopped, and would run no handler again without
        // this.
        shared->restart();
        // A handler that throws leaves this true, so those behind it still get their turn in this
        // frame.
        bool busy = true;
        for (int count = 0; busy && count < MOST_EVENTS_A_FRAME; ++count)
            Loop::get().event([&] { busy = shared->poll_one() > 0; });
    });
    return shared;
}

/// A completion handler that neither keeps its object nor outlives it.
template<class Object, class Step> auto whileAlive(Object& object, Step step) {
    return [weak = object.weak_from_this(), step](std::error_code error, auto... results) -> void {
        // The lock holds the object until the step is over, so a callback may drop the link
        // halfway.
        if (const auto alive = weak.lock()) step(error, std::move(results)...);
    };
}

struct Listener : std::enable_shared_from_this<Listener> {
    void wait() {
        acceptor.async_accept(whileAlive(*this, [this](std::error_code error, tcp::socket socket) {
            // The next wait starts first, so an error thrown by accepted doesn't end the
            // listening.
            wait();
            if (!error) accepted(std::move(socket));
        }));
    }

    Network context = network();
    tcp::acceptor acceptor{*context};
    std::function<void(tcp::socket)> accepted;
};

} // namespace

/// One attempt to connect, and the connection that comes of it.
struct TcpSocket::Link : std::enable_shared_from_this<Link> {
    explicit Link(TcpSocket& owner) : owner(owner) {}

    void connect(const std::string& host, int port) {
        const auto found = whileAlive(*this, [this](std::error_code error, tcp::resolver::results_type places) {
            tryNext(places.begin(), error);
        });
        const std::string service = std::to_string(port);
        std::error_code isName;
        asio::ip::make_address(host, isName);
        if (isName) return resolver.async_resolve(host, service, found);
        // A numeric address needs no look-up thread, so stepped tests know in which frame they are connected.
        std::error_code error;
        const auto places = resolver.resolve(host, service, error);
        // Posted, so that the result comes after connect has returned, as it does for a name.
        asio::post(*context, [=] { found(error, places); });
    }

    void tryNext(tcp::resolver::results_type::iterator place, std::error_code lastError) {
        // Addresses are tried in order, each with a fresh socket. When two are found and both
        // refuse, the second one's error is reported; a failed look-up has no places and comes
        // here at once with its own.
        if (place == decltype(place)()) return end(lastError);
        socket = tcp::socket(*context);
        socket.async_connect(*place, whileAlive(*this, [this, place](std::error_code error) {
            if (error) return tryNext(std::next(place), error);
            open();
            if (const auto tell = owner.onConnected) tell();
        }));
    }

    void open() {
        std::error_code ignored;
        socket.set_option(tcp::no_delay(true), ignored);
        // flush relies on this: a full system buffer must answer would_block instead of holding up
        // the loop.
        socket.non_blocking(true, ignored);
        isOpen = true;
        read();
    }

    void read() {
        // One read runs at a time. At 1 MiB unread it stops, and readAll starts it again. One read
        // adds up to 64 KiB, so arrived can end up that much above the limit.
        if (!isOpen || isReading || arrived.size() >= MOST_UNREAD) return;
        isReading = true;
        socket.async_read_some(asio::buffer(room), whileAlive(*this, [this](std::error_code error, size_t size) {
                                   isReading = false;
                                   if (error) return end(error);
                                   arrived.append(room.data(), size);
                                   read();
                                   if (const auto tell = owner.onData) tell();
                               }));
    }

    /// Sends at once what the system takes, so that a last packet is out before the socket is disposed.
    void flush() {
        std::error_code error;
        while (!error && !unsent.empty()) unsent.erase(0, socket.write_some(asio::buffer(unsent), error));
        if (!error) return;
        if (error != asio::error::would_block) return endSoon(error);
        socket.async_wait(tcp::socket::wait_write,
                          whileAlive(*this, [this](std::error_code why) { why ? end(why) : flush(); }));
    }

    /// For what is found out inside a call.
    void endSoon(std::error_code error) {
        asio::post(*context, [error, fail = whileAlive(*this, [this](auto why) { end(why); })] { fail(error); });
    }

    void end(std::error_code error) {
        // Closing makes a pending read or wait fail as well, and its handler comes here again. The
        // owner hears of the first end alone: as closed when the other side finished, as an error
        // otherwise.
        if (std::exchange(ended, true)) return;
        isOpen = false;
        std::error_code ignored;
        socket.close(ignored);
        if (error == asio::error::eof) {
            if (const auto tell = owner.onClosed) tell();
        } else if (const auto tell = owner.onError) {
            tell(error.message());
        }
    }

    TcpSocket& owner;
    Network context = network();
    tcp::resolver resolver{*context};
    tcp::socket socket{*context};
    std::array<char, 1 << 16> room;
    Bytes arrived, unsent;
    bool isOpen = false, isReading = false, ended = false;
};

TcpSocket::TcpSocket() = default;

TcpSocket::~TcpSocket() = default;

void TcpSocket::connect(std::string host, int port) {
    if (disposed()) return;
    // An earlier link goes away here, without a callback.
    link_ = std::make_shared<Link>(*this);
    link_->connect(host, port);
}

bool TcpSocket::connected() const { return link_ && link_->isOpen; }

Bytes TcpSocket::readAll() {
    if (!link_) return {};
    Bytes bytes = std::exchange(link_->arrived, {});
    link_->read();
    return bytes;
}

void TcpSocket::write(const Bytes& bytes) {
    if (!connected()) return;
    // Checked before the new bytes are added, so a single write may go past the limit.
    if (link_->unsent.size() >= MOST_UNSENT) return link_->endSoon(asio::error::no_buffer_space);
    // Bytes left over mean that a wait for room is already under way, and its flush will take
    // these along.
    const bool waiting = !link_->unsent.empty();
    link_->unsent += bytes;
    if (!waiting) link_->flush();
}

void TcpSocket::onDispose() {
    link_.reset();
    onConnected = onData = onClosed = nullptr;
    onError = nullptr;
}

int TcpSocket::listen(Scope& scope, int port, std::function<void(Ref<TcpSocket>)> accepted) {
    const auto listener = std::make_shared<Listener>();
    try {
        listener->acceptor = tcp::acceptor(*listener->context, {asio::ip::address_v4::loopback(), uint16_t(port)});
    } catch (const std::system_error& error) {
        throw std::runtime_error("Can't listen on port " + std::to_string(port) + ": " + error.code().message());
    }
    listener->accepted = [accepted = std::move(accepted)](tcp::socket socket) {
        const auto peer = make<TcpSocket>();
        peer->link_ = std::make_shared<Link>(*peer);
        peer->link_->socket = std::move(socket);
        // Reading starts before accepted has set its callbacks, but the data is handed out by a
        // later handler, so none of it is missed.
        peer->link_->open();
        accepted(peer);
    };
    listener->wait();
    // The empty function is there for what it captures: it keeps the listener until the scope
    // ends.
    scope.atEnd([listener] {});
    // For port 0 the system picks a free one, and this is its number.
    return listener->acceptor.local_endpoint().port();
}

} // namespace zizod
