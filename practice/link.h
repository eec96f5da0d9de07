#pragma once

#include "messages/envelope.h"
#include "platform/tcp_socket.h"
#include "wire/frames.h"

namespace zizod::practice {

/// The gateway's end of one connection, up to where requests come out and records go in. It takes over whatever key the
/// client opens the handshake with.
class Link {
public:
    static constexpr uint32_t GATEWAY_ID = 3, SERVICE_ID = 1;
    using Hear = std::function<void(GeneralRequest&, size_t bytes)>;

    Link(Ref<TcpSocket> socket, uint32_t clientId, Hear onRequest);
    Link(const Link&) = delete;
    ~Link() { close(); }

    bool isOpen() const { return socket_->connected(); }
    bool joined() const { return joined_ && isOpen(); }
    /// Ends with the link.
    Scope& scope() { return socket_->scope(); }

    /// Lets the client have its next few frames executed. What it sends beyond them waits, so that a flood on one link
    /// starves no other.
    void takeTurn();
    void send(Bytes messageBody) { write(Forward{std::move(messageBody)}); }
    void close() { socket_->dispose(); }

    /// Set by a program that measures a client in its own process, and runs around all that the gateway does for it.
    static inline std::function<void(const std::function<void()>& work)> around;

private:
    void receive();
    void executeFrames();
    bool feed();
    void skipPreamble(const Bytes& bytes);
    void execute(Packet& packet);
    void write(Packet::Body body);

    Ref<TcpSocket> socket_;
    uint32_t clientId_;
    Hear onRequest_;
    std::optional<Bytes> opening_ = Bytes(); ///< The first bytes, until it is clear where the first frame begins.
    Frames frames_;
    int framesLeft_; ///< In this turn. A look for new bytes counts as one.
    bool joined_ = false;
};

} // namespace zizod::practice
