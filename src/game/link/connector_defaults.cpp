#include "game/link/connector_defaults.h"

#include "connector/connector_manager.h"
#include "game/gain.h"
#include "game/link/connector_client.h"
#include "platform/app.h"
#include "shell/params.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"

namespace zizod {
namespace {

/// Active from a time-out on, until the server is heard again or the link has gone: the request may have changed
/// something all the same, and its answer counts no more.
Task& doubt() {
    static Task task;
    return task;
}

} // namespace

void ConnectorDefaultCallback::onSend(GeneralRequest&, const std::string&) { LoadingTip::requestSent(); }

void ConnectorDefaultCallback::clear() { LoadingTip::requestEnded(); }

void ConnectorDefaultCallback::onQuietSend(GeneralRequest&, const std::string&) { LoadingTip::requestSent(true); }

void ConnectorDefaultCallback::quietClear() { LoadingTip::requestEnded(true); }

void ConnectorDefaultCallback::onError(ErrorResponse& error, GeneralRequest&) { FloatText::redMessage(error.message); }

void ConnectorDefaultCallback::onTimeout() {
    if (!ConnectorManager::isConnected()) return ConnectorClient::reconnectionTimeoutTip();
    doubt() = ConnectorClient::scope().atEnd([] {});
    if (App::get().isActive()) red("网络连接超时，请重试");
}

void DefaultForwardHandler::send(Ref<RequestCallback> callback, const std::string& tip) {
    if (!ConnectorManager::isJoined()) return ConnectorClient::requestDropped();
    ForwardHandler::send(std::move(callback), tip);
}

void DefaultForwardHandler::doForward(const Bytes& message) {
    const auto take = [self = Ref(this), message] {
        self->ForwardHandler::doForward(message);
        if (!doubt().active()) return;
        doubt().cancel();
        fetchHeroesAndBackpack();
    };
    Params::isPC() ? take() : App::get().whenActive(ConnectorClient::scope(), take);
}

} // namespace zizod
