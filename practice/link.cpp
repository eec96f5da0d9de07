/*
 * Runs the gateway's side of one client connection. Bytes from the socket pass the optional text
 * preamble, are cut into packets, and are either answered here or, for a forwarded request, handed
 * to the callback. Both arriving data and `takeTurn` lead into the same loop, which stops when the
 * turn's budget is used up. Replies and records leave through `write`, which shares the frame
 * state, and so the key, with the reading side.
 */
#include "practice/link.h"

#include "base/log.h"
#include "messages/catalogue.h"
#include "wire/message_body.h"
#include "wire/record_type.h"

namespace zizod::practice {
namespace {

constexpr size_t LONGEST_PREAMBLE = 1024;
constexpr int FRAMES_A_TURN = 20;

} // namespace

Link::Link(Ref<TcpSocket> socket, uint32_t clientId, Hear onRequest)
    : socket_(std::move(socket)), clientId_(clientId), onRequest_(std::move(onRequest)), framesLeft_(FRAMES_A_TURN) {
    socket_->onData = [this] { receive(); };
    socket_->onClosed = [this] { close(); };
    socket_->onError = [this](const std::string&) { close(); };
}

void Link::takeTurn() {
    framesLeft_ = FRAMES_A_TURN;
    receive();
}

void Link::receive() {
    // Without a hook in `around` the work runs directly.
    around ? around([this] { executeFrames(); }) : executeFrames();
}

void Link::executeFrames() {
    // With the budget at 0, new data changes nothing here: it stays unread until `takeTurn`
    // refills it. One read that brings three frames costs four steps, so 20 becomes 16.
    for (; isOpen() && framesLeft_ > 0; --framesLeft_) {
        try {
            if (auto packet = frames_.next())
                execute(*packet);
            else if (!feed())
                return;
        } catch (const BadMessage& error) {
            // A bad message costs the client that frame alone; any other exception below ends the
            // link.
            logLine(std::string("the gateway skips a frame: ") + error.what());
        } catch (const std::exception& error) {
            logLine(std::string("the gateway ends a link: ") + error.what());
            close();
        }
    }
}

/// False if nothing has arrived.
bool Link::feed() {
    const Bytes bytes = socket_->readAll();
    if (bytes.empty()) return false;
    opening_ ? skipPreamble(bytes) : frames_.feed(bytes);
    return true;
}

/// The preamble is text and ends with an empty line; a frame begins with the zero of its length.
void Link::skipPreamble(const Bytes& bytes) {
    *opening_ += bytes;
    if (opening_->starts_with('t')) {
        const size_t end = opening_->find("\r\n\r\n");
        // Closing does not leave the loop by itself; `executeFrames` sees it at its next `isOpen`.
        if (end == Bytes::npos && opening_->size() > LONGEST_PREAMBLE) close();
        if (end == Bytes::npos) return;
        opening_->erase(0, end + 4);
    }
    // Emptying `opening_` sends all later bytes straight to the frames. Whatever followed the
    // preamble in the same read is passed on here.
    frames_.feed(*std::exchange(opening_, std::nullopt));
}

void Link::execute(Packet& packet) {
    if (const auto* forward = std::get_if<Forward>(&packet.body)) {
        // A forwarded message that is no request, or that comes before JOIN_REQ, is skipped like
        // any bad frame.
        const auto request = as<GeneralRequest>(unpackMessage(forward->message, messageCatalogue()));
        if (!request || !joined_) throw BadMessage("no request of a client that has joined");
        onRequest_(*request, forward->message.size());
    } else if (const auto* opening = std::get_if<SSLOpenRequest>(&packet.body)) {
        // The response must be framed before `encipher`, since the client needs it to finish the
        // handshake and the new key applies to what follows.
        write(SSLOpenResponse{.key = CryptUtils::encrypt(CryptMethod::RC4, opening->key, opening->key)});
        frames_.encipher(opening->key);
    } else if (const auto* query = std::get_if<ServiceQueryRequest>(&packet.body)) {
        write(ServiceQueryResponse{query->serviceType, std::to_string(SERVICE_ID) + ":练习服"});
    } else if (packet.type() == PacketType::JOIN_REQ) {
        joined_ = true;
        write(JoinResponse{.nodeId = clientId_, .ip = "127.0.0.1"});
    } else if (packet.type() == PacketType::KEEPALIVE) {
        write(GenericResponse());
    } else if (packet.type() == PacketType::LEAVE) {
        write(LeaveNotify());
        close();
    }
}

void Link::write(Packet::Body body) { socket_->write(frames_.write({GATEWAY_ID, clientId_, std::move(body)})); }

} // namespace zizod::practice
