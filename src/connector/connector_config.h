#pragma once

#include "base/ref.h"
#include "base/text.h"
#include "base/time.h"

namespace zizod {

/// The settings of one connection, and the ids that the gateway gives it.
struct ConnectorConfig {
    std::string getName() const { return host + ":" + std::to_string(port); }

    Bytes publicKey; ///< The connector key. It comes from a setting and is never logged.
    std::string host;
    int port = 443;
    std::string serviceType;
    uint32_t serviceId = 0;   ///< Whom requests go to; 0: still to be chosen after the join.
    bool tgw = false;         ///< A plain preamble for a load balancer goes first.
    Ms connectTimeout{20000}; ///< For all that leads up to the join.
    Ms idleInterval{10000};   ///< Between keepalives.

    std::string localIp; ///< The client's address as the gateway sees it.
    int localPort = 0;
    uint32_t gateId = 0, clientId = 0;
};

/// Hears what becomes of the connection.
class ConnectorListener : public Counted {
public:
    /// The link is gone, or never came about.
    virtual void onClose() {}
    virtual void onJoin(int /*clientId*/, const std::string& /*ip*/, int /*port*/) {}
    /// The gateway wasn't joined in time. It comes after `onClose`.
    virtual void onTimeout() {}
    /// The list's entries are "id:name", joined by ",".
    virtual void onQueryService(const std::string& /*serviceType*/, const std::string& /*serviceList*/) {}
};

} // namespace zizod
