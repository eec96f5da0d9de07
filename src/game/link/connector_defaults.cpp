/*
 * Moves the loading mask with the sending and ending of requests, and filters the traffic both
 * ways. A request goes out only over a joined link and when no doubt concerns it; an incoming
 * message may wait until the application is in front. The time-outs seen here raise the doubts
 * that later requests are checked against.
 */
#include "game/link/connector_defaults.h"

#include "connector/connector_manager.h"
#include "game/link/connector_client.h"
#include "game/link/doubts.h"
#include "platform/app.h"
#include "platform/loop.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"

namespace zizod {

void ConnectorDefaultCallback::onSend(GeneralRequest&, const std::string&) { LoadingTip::requestSent(); }

void ConnectorDefaultCallback::clear() { LoadingTip::requestEnded(); }

void ConnectorDefaultCallback::onQuietSend(GeneralRequest&, const std::string&) { LoadingTip::requestSent(true); }

void ConnectorDefaultCallback::quietClear() { LoadingTip::requestEnded(true); }

void ConnectorDefaultCallback::onError(ErrorResponse& error, GeneralRequest&) { FloatText::redMessage(error.message); }

void ConnectorDefaultCallback::onTimeout(GeneralRequest& request) {
    if (!ConnectorManager::isConnected()) return; // The end of the link is told by itself.
    // Raised in the background too, where only the red text is left out.
    Doubts::raise(request);
    if (App::get().isActive()) red("网络连接超时，请重试");
}

void ConnectorDefaultCallback::onDoubt(GeneralRequest& request) { Doubts::raise(request); }

void DefaultForwardHandler::send(Ref<RequestCallback> callback, const std::string& tip) {
    if (!ConnectorManager::isJoined()) return ConnectorClient::requestDropped();
    if (!Doubts::concern(*callback->request)) return ForwardHandler::send(std::move(callback), tip);
    // Told as for a real request, although nothing goes out, so that the sender sees a sending
    // before the refusal.
    callback->onSend(tip);
    // As if the server had refused it, whose answer never comes inside the call.
    Loop::get().handOver([callback] {
        const auto refusal = make<ErrorResponse>();
        refusal->message = gettext("上一次操作还在处理，请稍候");
        callback->complete(*refusal);
    });
}

void DefaultForwardHandler::doForward(const Bytes& message) {
    // Holds the handler and a copy of the message, since it may run long after this call has
    // returned.
    const auto take = [self = Ref(this), message] { self->ForwardHandler::doForward(message); };
    Params::isPC() ? take() : App::get().whenActive(ConnectorClient::scope(), take);
}

} // namespace zizod
