/*
 * Keeps one current set of connection, handler and callbacks, and routes the program's calls
 * through it. A setup ends the old link, wires a new socket to a handler, stores the set and only
 * then connects. A send wraps the request with the callbacks of the current set and gives it to
 * the handler, and incoming packets go back through that handler. Requests in flight are kept
 * apart, in ActionCallbackManager, so replacing the set does not end them.
 */
#include "connector/connector_manager.h"

#include "connector/action_callback_manager.h"
#include "connector/connector_socket.h"
#include "platform/loop.h"

namespace zizod {
namespace {

struct Current {
    Ref<ConnectorSocket> connection = make<ConnectorSocket>(ConnectorConfig());
    Ref<ForwardHandler> handler = make<ForwardHandler>();
    Ref<ActionCallback> defaultCallback;
    Ref<ActionCallbackListener> callbackListener;
};

// The connection is there before a login and is replaced by each `setup`.
Current& current() {
    // Connection and handler are never null, as both have initializers and setup fills both. That
    // is why the methods below use them unchecked.
    static Current one;
    return one;
}

} // namespace

void ConnectorManager::setup(ConnectorConfig config, Ref<ActionCallback> defaultCallback,
                             Ref<ConnectorListener> listener, Ref<ActionCallbackListener> callbackListener,
                             Ref<ForwardHandler> handler) {
    // Runs while current() still holds the old set, so it is the old listener that is cleared and
    // the old socket that closes.
    destroy();
    const auto connection = make<ConnectorSocket>(std::move(config));
    if (!handler) handler = make<ForwardHandler>();
    handler->connector(connection);
    connection->listener = std::move(listener);
    // Only the current connection is ever alive, so its messages belong to the current handler.
    connection->onMessage = [](Forward& packet) { Ref(current().handler)->doForward(packet.message); };
    // Stored before connecting, because the message callback finds its handler through current().
    current() = {connection, handler, std::move(defaultCallback), std::move(callbackListener)};
    connection->connect();
}

void ConnectorManager::destroy() {
    // Cleared first, because the socket's own destroy calls onClose on whatever listener it has.
    current().connection->listener = nullptr;
    current().connection->destroy();
}

void ConnectorManager::abandonRequests() { ActionCallbackManager::abandon(); }

void ConnectorManager::reset() {
    destroy();
    current() = {};
    ActionCallbackManager::forget();
}

bool ConnectorManager::isSilentSince(Ms moment) { return current().connection->isSilentSince(moment); }

// The listener stays in place here and hears onClose. The extra Ref keeps the socket alive should
// that listener call setup.
void ConnectorManager::lose() { Ref(current().connection)->destroy(); }

bool ConnectorManager::isConnected() { return current().connection->isConnected(); }

bool ConnectorManager::isJoined() { return isConnected() && current().connection->state() >= ConnectorStatus::JOINED; }

ConnectorConfig& ConnectorManager::config() { return current().connection->config; }

void ConnectorManager::queryServices(std::string serviceType) {
    current().connection->queryServices(std::move(serviceType));
}

void ConnectorManager::leave() { current().connection->leave(); }

void ConnectorManager::send(const GeneralRequest& request, const RecordType& reply, const std::string& tip,
                            RequestFunctions<GeneralResponse> own) {
    // A copy, so that handler and callbacks outlive the call even if something run during the send
    // replaces the current set.
    const Current now = current();
    now.handler->send(make<RequestCallback>(request, reply, std::move(own), now.defaultCallback, now.callbackListener),
                      tip);
}

void ConnectorManager::broadcastMessage(Ref<Record> message) {
    message->received = Loop::get().now();
    forwardHandler().broadcast(*message);
}

ForwardHandler& ConnectorManager::forwardHandler() { return *current().handler; }

} // namespace zizod
