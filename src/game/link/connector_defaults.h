#pragma once

#include "connector/forward_handler.h"
#include "connector/request_callback.h"

namespace zizod {

/// What the player sees of a request whose sender says nothing else: the loading mask, the server's refusal in red,
/// a time-out.
class ConnectorDefaultCallback : public ActionCallback {
public:
    void onSend(GeneralRequest& request, const std::string& tip) override;
    void clear() override;
    void onQuietSend(GeneralRequest& request, const std::string& tip) override;
    void quietClear() override;
    void onError(ErrorResponse& error, GeneralRequest& request) override;
    void onTimeout(GeneralRequest& request) override;
    void onDoubt(GeneralRequest& request) override;
};

/// Tells the player when there is no link for a request, and refuses one that a former try may have carried out. On
/// phones it holds back what arrives while the application is in the background.
class DefaultForwardHandler : public ForwardHandler {
public:
    void send(Ref<RequestCallback> callback, const std::string& tip) override;
    void doForward(const Bytes& message) override;
};

} // namespace zizod
