#pragma once

#include "wire/cipher.h"

#include <variant>

namespace zizod {

enum class PacketType : int16_t {
    GENERIC_RESPONSE = 1,
    SSL_OPEN_REQ = 2,
    SSL_OPEN_RES = 3,
    FORWARD = 4,
    JOIN_REQ = 7,
    JOIN_RES = 8,
    KEEPALIVE = 9,
    STATUS_NOTIFY = 11,
    LEAVE = 12,
    LEAVE_NOTIFY = 13,
    SERVICE_QUERY_REQ = 18,
    SERVICE_QUERY_RES = 19,
};

/// The states of a connection, in rising order. The gateway may send others.
enum class ConnectorStatus : int8_t { DISCONNECT = -1, CONNECTED = 1, JOINED = 2, LOGGED_IN = 3 };

// Each body names its fields once, in `layout`, which serves reading and writing alike. Numbers are big-endian.

/// An answer that says nothing the client needs.
struct GenericResponse {
    static constexpr auto TYPE = PacketType::GENERIC_RESPONSE;
    void layout(auto&) {}
};

/// The client opens the handshake with its key.
struct SSLOpenRequest {
    static constexpr auto TYPE = PacketType::SSL_OPEN_REQ;
    CryptMethod method = CryptMethod::RC4;
    Bytes key;
    void layout(auto& io) { io.number(method).rest(key); }
};

/// The gateway returns the key enciphered under itself. Its header tells the gateway's id and the client's.
struct SSLOpenResponse {
    static constexpr auto TYPE = PacketType::SSL_OPEN_RES;
    uint8_t result = 0;
    CryptMethod method = CryptMethod::RC4;
    Bytes key;
    void layout(auto& io) { io.number(result).number(method).rest(key); }
};

/// A game message to or from a service.
struct Forward {
    static constexpr auto TYPE = PacketType::FORWARD;
    Bytes message;
    void layout(auto& io) { io.rest(message); }
};

/// The first enciphered packet.
struct JoinRequest {
    static constexpr auto TYPE = PacketType::JOIN_REQ;
    uint32_t nodeId = 0;
    uint8_t joinType = 0;
    void layout(auto& io) { io.number(nodeId).number(joinType); }
};

/// The client's id and state, and its address as the gateway sees it.
struct JoinResponse {
    static constexpr auto TYPE = PacketType::JOIN_RES;
    uint8_t result = 0;
    uint32_t nodeId = 0;
    ConnectorStatus state = ConnectorStatus::JOINED;
    std::string ip;
    int32_t port = 0;
    std::string reason;
    void layout(auto& io) { io.number(result).number(nodeId).number(state).shortText(ip).number(port).rest(reason); }
};

/// Keeps an idle link open.
struct KeepaliveRequest {
    static constexpr auto TYPE = PacketType::KEEPALIVE;
    void layout(auto&) {}
};

/// The gateway changes the connection's state.
struct StatusNotify {
    static constexpr auto TYPE = PacketType::STATUS_NOTIFY;
    ConnectorStatus state = ConnectorStatus::JOINED;
    std::string reason;
    void layout(auto& io) { io.number(state).rest(reason); }
};

/// The client says goodbye.
struct LeaveRequest {
    static constexpr auto TYPE = PacketType::LEAVE;
    void layout(auto&) {}
};

/// The gateway says goodbye.
struct LeaveNotify {
    static constexpr auto TYPE = PacketType::LEAVE_NOTIFY;
    std::string reason;
    void layout(auto& io) { io.rest(reason); }
};

/// Asks which services of a type there are.
struct ServiceQueryRequest {
    static constexpr auto TYPE = PacketType::SERVICE_QUERY_REQ;
    std::string serviceType;
    void layout(auto& io) { io.rest(serviceType); }
};

/// The services of a type, each "id:name", joined by ",".
struct ServiceQueryResponse {
    static constexpr auto TYPE = PacketType::SERVICE_QUERY_RES;
    std::string serviceType, serviceList;
    void layout(auto& io) { io.longText(serviceType).longText(serviceList); }
};

/// All that travels between client and gateway: a header with length, type and two ids, and a body.
struct Packet {
    static constexpr size_t PACKET_HEADER_LENGTH = 14;
    using Body = std::variant<GenericResponse, SSLOpenRequest, SSLOpenResponse, Forward, JoinRequest, JoinResponse,
                              KeepaliveRequest, StatusNotify, LeaveRequest, LeaveNotify, ServiceQueryRequest,
                              ServiceQueryResponse>;

    PacketType type() const;

    uint32_t oid = 0; ///< Who sends it.
    uint32_t eid = 0; ///< Whom it is for.
    Body body;
};

Bytes writePacket(Packet packet);
/// Throws `BadMessage` for an unknown type and for a packet too short for its fields.
Packet readPacket(std::string_view bytes);

} // namespace zizod
