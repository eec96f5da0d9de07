/*
 * Runs one gateway link as a chain of socket events. Once the socket connects, the key is offered,
 * the gateway's answer is checked, enciphering is turned on and the join is requested; the join's
 * answer stops the connect timer and is reported to the listener. Incoming bytes go into frames_,
 * and the packets that come out are executed one by one. From the joined state on, a second timer
 * sends keepalives, and their count together with the time of the last packet tells whether the
 * link has gone silent. Close, error, key mismatch, broken stream and time-out all end in destroy.
 */
#include "connector/connector_socket.h"

#include "platform/loop.h"
#include "wire/record_type.h"

namespace zizod {
namespace {

/// One may still be on its way. Those of a program that slept don't go out, so its sleep isn't taken for silence.
constexpr int KEEPALIVES_IN_SILENCE = 2;

} // namespace

ConnectorSocket::~ConnectorSocket() {
    if (socket_) socket_->dispose();
}

void ConnectorSocket::connect() {
    if (config.publicKey.empty()) throw std::invalid_argument("the connector key is not set");
    socket_ = make<TcpSocket>();
    socket_->onConnected = [this] { shakeHands(); };
    socket_->onData = [this] { receive(); };
    socket_->onClosed = [this] { destroy(); };
    socket_->onError = [this](const std::string& why) {
        logLine("connection to " + config.getName() + ": " + why);
        destroy();
    };
    connectTimer_ = Loop::get().after(socket_->scope(), config.connectTimeout, [this] { timeOut(); });
    socket_->connect(config.host, config.port);
}

void ConnectorSocket::destroy() {
    // The member is emptied before the socket is disposed of, so a nested or second call finds
    // nothing to dispose of. Such a call still resets the state and calls onClose.
    if (const auto socket = std::exchange(socket_, nullptr)) socket->dispose();
    state_ = ConnectorStatus::DISCONNECT;
    frames_ = {};
    // The local copy keeps the listener alive through the call, even if it clears or replaces the
    // member.
    if (const auto hearing = listener) hearing->onClose();
}

bool ConnectorSocket::isSilentSince(Ms moment) const {
    // Two keepalives must have gone out since bytes last came. That is enough if the gateway has
    // ever answered one; otherwise the last packet must also be no later than the given moment.
    // With a packet at 40 s, the moment 50 s gives true and 30 s gives false.
    return isConnected() && keepalivesSinceHeard_ >= KEEPALIVES_IN_SILENCE && (answersKeepalives_ || heard_ <= moment);
}

void ConnectorSocket::writePacket(uint32_t to, Packet::Body body) {
    if (state_ == ConnectorStatus::DISCONNECT || !isConnected()) return;
    socket_->write(frames_.write({config.clientId, to, std::move(body)}));
}

void ConnectorSocket::queryServices(std::string serviceType) {
    writePacket(config.gateId, ServiceQueryRequest{std::move(serviceType)});
}

void ConnectorSocket::shakeHands() {
    // Must come before the write below, since writePacket drops everything while the state is
    // DISCONNECT.
    state(ConnectorStatus::CONNECTED);
    if (config.tgw) socket_->write("tgw_l7_forward\r\nHost: " + config.getName() + "\r\n\r\n");
    writePacket(0, SSLOpenRequest{CryptMethod::RC4, config.publicKey});
}

void ConnectorSocket::receive() {
    const Ref<ConnectorSocket> self = this; // A listener may put another connection in this one's place.
    // Any bytes reset the count, even part of a packet, whereas heard_ moves only with a whole
    // one.
    keepalivesSinceHeard_ = 0;
    frames_.feed(socket_->readAll());
    // Each event takes one packet, so a fault in handling one leaves the next to be read. The loop
    // ends when no whole packet is left, or when a handler has destroyed the link and so emptied
    // socket_.
    for (bool more = true; more && socket_;) {
        Loop::get().event([&] {
            try {
                auto packet = frames_.next();
                more = packet.has_value();
                if (!packet) return;
                heard_ = Loop::get().now();
                execute(*packet);
            } catch (const BrokenStream&) {
                destroy();
                throw;
            }
        });
    }
}

void ConnectorSocket::execute(Packet& packet) {
    switch (packet.type()) {
    case PacketType::GENERIC_RESPONSE: answersKeepalives_ = true; return;
    case PacketType::LEAVE_NOTIFY: return;
    case PacketType::SSL_OPEN_RES: return acceptKey(packet, std::get<SSLOpenResponse>(packet.body));
    case PacketType::JOIN_RES: return joined(packet, std::get<JoinResponse>(packet.body));
    case PacketType::STATUS_NOTIFY: return state(std::get<StatusNotify>(packet.body).state);
    case PacketType::FORWARD:
        if (onMessage) onMessage(std::get<Forward>(packet.body));
        return;
    case PacketType::SERVICE_QUERY_RES: {
        const auto& answer = std::get<ServiceQueryResponse>(packet.body);
        if (const auto hearing = listener) hearing->onQueryService(answer.serviceType, answer.serviceList);
        return;
    }
    default: throw BadMessage("not support packet type:" + std::to_string(static_cast<int>(packet.type())));
    }
}

void ConnectorSocket::acceptKey(const Packet& packet, const SSLOpenResponse& answer) {
    // The answer must hold the key enciphered with itself: deciphering it with publicKey has to
    // give publicKey back.
    if (answer.method != CryptMethod::RC4 ||
        CryptUtils::decrypt(answer.method, answer.key, config.publicKey) != config.publicKey) {
        logLine("Decode fail");
        return destroy();
    }
    frames_.encipher(config.publicKey);
    // Both ids are set before the join request goes out, because writePacket stamps clientId on
    // each packet as its sender.
    config.gateId = packet.oid;
    config.clientId = packet.eid;
    writePacket(0, JoinRequest{.nodeId = config.clientId});
}

void ConnectorSocket::joined(const Packet& packet, const JoinResponse& answer) {
    connectTimer_.cancel();
    config.gateId = packet.oid;
    config.clientId = answer.nodeId;
    config.localIp = answer.ip;
    config.localPort = answer.port;
    // Some gateways answer with the state that the connection had before.
    state(std::max(answer.state, ConnectorStatus::JOINED));
    // Comes last, when ids, address and state are in place, so the listener can already send from
    // inside the call.
    if (const auto hearing = listener) hearing->onJoin(answer.nodeId, answer.ip, answer.port);
}

void ConnectorSocket::state(ConnectorStatus next) {
    state_ = next;
    // The joined state may be reported more than once; a running timer is kept and not started
    // again.
    if (state_ < ConnectorStatus::JOINED || keepaliveTimer_.active()) return;
    keepaliveTimer_ = Loop::get().every(socket_->scope(), config.idleInterval, [this] { keepAlive(); });
}

void ConnectorSocket::keepAlive() {
    // A status packet can take the state back below JOINED. The timer notices at its next tick and
    // stops itself, and a later rise starts it anew.
    if (state_ < ConnectorStatus::JOINED) return keepaliveTimer_.cancel();
    ++keepalivesSinceHeard_;
    writePacket(config.gateId, KeepaliveRequest());
}

void ConnectorSocket::timeOut() {
    // The listener may drop the last other reference during onClose, and the listener member is
    // still read after that.
    const Ref<ConnectorSocket> self = this;
    destroy();
    if (const auto hearing = listener) hearing->onTimeout();
}

} // namespace zizod
