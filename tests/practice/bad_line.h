#pragma once

#include "messages/envelope.h"
#include "platform/tcp_socket.h"

#include <list>

namespace zizod {

/// A line between the client and the practice gateway on which things go wrong. The client connects to its port.
///
/// It spoils nothing by itself. Each trouble strikes the gateway's next messages on every link that is open.
class BadLine {
public:
    explicit BadLine(int gatewayPort);
    ~BadLine();

    int port() const { return port_; }
    /// Whether everything has come through, and nothing is about to go wrong.
    bool isClear() const;

    /// All messages wait so long, as behind a slow server. They keep their order, and the link shows signs of life.
    void delay(Ms time);
    /// The next two replies change places.
    void swapReplies();
    /// The line goes dead in the middle of the next message, and stays open.
    void breakOff();
    /// The next message goes through this function.
    void alter(std::function<Ref<Record>(Ref<Record>)> change);

private:
    struct Link;

    std::list<Link> links_;
    int port_;
    Scope scope_;
};

/// A copy for the wire in which one field is anything at all.
Ref<Record> withField(const Record& message, std::string_view field, Value value);

/// Turns one field of a record, or of another inside it, into something else, now and then into what isn't even of its
/// kind. `pick(n)` chooses below n, and `told` gets what was done.
Ref<Record> withOneFieldChanged(Ref<Record> message, const std::function<size_t(size_t)>& pick, std::string& told);

} // namespace zizod
