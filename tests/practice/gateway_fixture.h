#pragma once

#include "connector/connector_manager.h"
#include "messages/player.h"
#include "practice/gateway.h"

namespace zizod {

/// A practice gateway in the test's own process, with its accounts in memory. The connector is reset when it ends.
/// What waits here steps the loop by a millisecond a frame, and throws when it waits in vain.
class GatewayFixture {
public:
    explicit GatewayFixture(practice::Gateway::Options options = {}) : gateway(std::move(options)) {}
    ~GatewayFixture();

    /// What leads a connection to this gateway.
    ConnectorConfig config() const;
    /// Sets the connector up, and waits for the join.
    void connect(Ref<ActionCallback> defaultCallback = {}, Ref<ConnectorListener> listener = {});
    /// Connects unless there is a link, and logs in; a name without a role gets one, with the name as its nickname.
    Ref<ZizodPlayerDto> login(const std::string& name = "veteran");

    /// Waits until no request is in flight and all that the gateway has sent has arrived.
    void settle();

    /// Sends a request and waits for what answers it, an `ErrorResponse` too.
    Ref<GeneralResponse> exchange(const GeneralRequest& request);
    /// The same; throws when it is not the request's reply.
    template<class Reply> Ref<Reply> replyTo(const Request<Reply>& request) {
        return as<Reply>(expected(request, Reply::staticType()));
    }

    practice::Gateway gateway;

private:
    Ref<GeneralResponse> expected(const GeneralRequest& request, const RecordType& type);

    Ms expiryBefore_ = RequestCallback::EXPIRED_TIME;
};

} // namespace zizod
