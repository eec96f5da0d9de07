#include "game/link/connector_defaults.h"

#include "connector/connector_manager.h"
#include "game/link/connector_client.h"
#include "platform/app.h"
#include "shell/params.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"

namespace zizod {

void ConnectorDefaultCallback::onSend(GeneralRequest&, const std::string&) { LoadingTip::requestSent(); }

void ConnectorDefaultCallback::clear() { LoadingTip::requestEnded(); }

void ConnectorDefaultCallback::onQuietSend(GeneralRequest&, const std::string&) { LoadingTip::requestSent(true); }

void ConnectorDefaultCallback::quietClear() { LoadingTip::requestEnded(true); }

void ConnectorDefaultCallback::onError(ErrorResponse& error, GeneralRequest&) { FloatText::redMessage(error.message); }

void ConnectorDefaultCallback::onTimeout() {
    if (!ConnectorManager::isConnected()) return ConnectorClient::reconnectionTimeoutTip();
    if (App::get().isActive()) red("网络连接超时，请重试");
}

void DefaultForwardHandler::send(Ref<RequestCallback> callback, const std::string& tip) {
    if (!ConnectorManager::isJoined()) return ConnectorClient::requestDropped();
    ForwardHandler::send(std::move(callback), tip);
}

void DefaultForwardHandler::doForward(const Bytes& message) {
    if (Params::isPC()) return ForwardHandler::doForward(message);
    App::get().whenActive(ConnectorClient::scope(),
                          [self = Ref(this), message] { self->ForwardHandler::doForward(message); });
}

} // namespace zizod
