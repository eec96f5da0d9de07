#include "connector/forward_handler.h"

#include "connector/action_callback_manager.h"
#include "connector/connector_socket.h"
#include "messages/catalogue.h"
#include "platform/loop.h"
#include "wire/message_body.h"
#include "wire/record_type.h"

namespace zizod {
namespace {

int nextNumber() {
    static int made = 0;
    return ++made;
}

Ref<Record> decode(const Bytes& body) {
    try {
        const auto message = as<Record>(unpackMessage(body, messageCatalogue()));
        if (!message) logLine("dropped a message of no known class");
        return message;
    } catch (const BadMessage& error) {
        logLine(std::string("dropped a message: ") + error.what());
        return {};
    }
}

} // namespace

ForwardHandler::ForwardHandler() : number_(nextNumber()) {}

void ForwardHandler::connector(Ref<ConnectorSocket> connection) { connection_ = std::move(connection); }

void ForwardHandler::send(Ref<RequestCallback> callback, const std::string& tip) {
    if (!connection_ || !connection_->isConnected()) return;
    callback->request->serial = nextSerial_++;
    Forward packet{packMessage(callback->request)};
    ActionCallbackManager::put({number_, callback->request->serial}, callback);
    callback->onSend(tip);
    connection_->writePacket(connection_->config.serviceId, std::move(packet));
}

void ForwardHandler::doForward(const Bytes& body) {
    const Ref<ForwardHandler> self = this; // Whoever hears the message may set up another connection.
    const auto message = decode(body);
    if (!message) return;
    if (const auto reply = as<GeneralResponse>(message))
        if (const auto callback = ActionCallbackManager::remove({number_, reply->serial}))
            return callback->complete(*reply);
    // Only the class is logged: a late reply may carry a token.
    logLine("push " + message->recordType().pushKey());
    broadcast(*message);
}

void ForwardHandler::addProcessor(const RecordType& pushed, std::function<void(Record&)> process) {
    processors_.emplace_back(&pushed, std::move(process));
}

void ForwardHandler::broadcast(Record& message) {
    std::vector<std::function<void(Record&)>> hearing;
    for (const auto& [type, process] : processors_)
        if (type == &message.recordType()) hearing.push_back(process);
    for (const auto& process : hearing) process(message);
}

} // namespace zizod
