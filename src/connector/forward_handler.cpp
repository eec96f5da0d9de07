/*
 * Turns requests into packets, and packets back into replies and broadcasts. A request gets a
 * serial, and its callback is filed in ActionCallbackManager under the pair of handler number and
 * serial before the packet is written. An incoming body is unpacked and the same pair looks up its
 * callback, which is then completed or failed. A readable record that answers no request goes to
 * the processors of its class.
 */
#include "connector/forward_handler.h"

#include "connector/action_callback_manager.h"
#include "connector/connector_socket.h"
#include "messages/catalogue.h"
#include "platform/loop.h"
#include "wire/message_body.h"
#include "wire/record_type.h"

namespace zizod {
namespace {

// Serials start again at 1 in each handler, so the number tells them apart: request 5 of handler 1
// is filed as {1, 5}, that of handler 2 as {2, 5}.
int nextNumber() {
    static int made = 0;
    return ++made;
}

/// The serial of a reply that can't be read as a record.
int32_t serialOf(const Bytes& body) {
    try {
        return unpackMessage(body, {})["serial"].whole();
    } catch (const BadMessage&) {
        // Matches no request, as serials count up from 1, so the message is logged and dropped.
        return 0;
    }
}

} // namespace

ForwardHandler::ForwardHandler() : number_(nextNumber()) {}

void ForwardHandler::connector(Ref<ConnectorSocket> connection) { connection_ = std::move(connection); }

void ForwardHandler::send(Ref<RequestCallback> callback, const std::string& tip) {
    if (!connection_ || !connection_->isConnected()) return;
    callback->request->serial = nextSerial_++;
    // Packed after the serial is set, since it travels inside the message, and before filing, so
    // that a failure to pack leaves no entry behind.
    Forward packet{packMessage(callback->request)};
    ActionCallbackManager::put({number_, callback->request->serial}, callback);
    callback->onSend(tip);
    connection_->writePacket(connection_->config.serviceId, std::move(packet));
}

void ForwardHandler::doForward(const Bytes& body) {
    const Ref<ForwardHandler> self = this; // Whoever hears the message may set up another connection.
    Ref<Record> message;
    std::string fault = "no known class";
    try {
        message = as<Record>(unpackMessage(body, messageCatalogue()));
    } catch (const BadMessage& error) {
        fault = error.what();
    }
    if (!message) {
        if (const auto callback = ActionCallbackManager::remove({number_, serialOf(body)}))
            return callback->fail(fault);
        return logLine("dropped a message: " + fault);
    }
    if (const auto reply = as<GeneralResponse>(message))
        if (const auto callback = ActionCallbackManager::remove({number_, reply->serial}))
            return complete(*callback, *reply);
    // Only the class is logged: a late reply may carry a token.
    logLine("push " + message->recordType().pushKey());
    broadcast(*message);
}

void ForwardHandler::complete(RequestCallback& callback, GeneralResponse& reply) {
    // If serials 4 and 5 go out and 5 is answered first, latestAnswered_ stays at 5 when the reply
    // to 4 comes. Callback 4 gets its reply, then hears that 5 overtook it.
    const auto latest = latestAnswered_;
    const bool overtaken = latest && callback.request->serial < latest->serial;
    if (!overtaken) latestAnswered_ = callback.request;
    callback.complete(reply);
    if (overtaken) callback.overtakenBy(*latest);
}

void ForwardHandler::addProcessor(const RecordType& pushed, std::function<void(Record&)> process) {
    processors_.emplace_back(&pushed, std::move(process));
}

void ForwardHandler::broadcast(Record& message) {
    // The matching functions are copied out first, because a processor may add another and so move
    // the vector during the loop.
    std::vector<std::function<void(Record&)>> hearing;
    for (const auto& [type, process] : processors_)
        if (type == &message.recordType()) hearing.push_back(process);
    for (const auto& process : hearing) process(message);
}

} // namespace zizod
