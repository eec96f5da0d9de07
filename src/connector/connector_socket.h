#pragma once

#include "connector/connector_config.h"
#include "platform/tcp_socket.h"
#include "wire/frames.h"

namespace zizod {

/// One connection to the gateway: it connects, shakes hands, joins, keeps the link alive and carries packets. Once
/// destroyed it is not used again. Whoever it calls may write to it or destroy it.
class ConnectorSocket : public Counted {
public:
    explicit ConnectorSocket(ConnectorConfig settings) : config(std::move(settings)) {}
    ~ConnectorSocket() override;

    void connect();
    /// Closes the link and tells the listener, each time it is called.
    void destroy();

    bool isConnected() const { return socket_ && socket_->connected(); }
    ConnectorStatus state() const { return state_; }
    /// Whether not a byte has come in answer to the last keepalives or, where the gateway doesn't answer them, no
    /// packet since that moment.
    bool isSilentSince(Ms moment) const;

    /// Lost without a word while there is no link.
    void writePacket(uint32_t to, Packet::Body body);
    void leave() { writePacket(config.gateId, LeaveRequest()); }
    void queryServices(std::string serviceType);

    ConnectorConfig config;
    Ref<ConnectorListener> listener;
    std::function<void(Forward&)> onMessage;

private:
    void shakeHands();
    void receive();
    void execute(Packet& packet);
    void acceptKey(const Packet& packet, const SSLOpenResponse& answer);
    void joined(const Packet& packet, const JoinResponse& answer);
    void state(ConnectorStatus next);
    void keepAlive();
    void timeOut();

    Ref<TcpSocket> socket_;
    Frames frames_;
    ConnectorStatus state_ = ConnectorStatus::DISCONNECT;
    Task connectTimer_, keepaliveTimer_;
    Ms heard_{};
    int keepalivesSinceHeard_ = 0;
    bool answersKeepalives_ = false;
};

} // namespace zizod
