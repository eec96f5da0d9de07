#pragma once

#include "base/text.h"
#include "connector/request_callback.h"

namespace zizod {

class ConnectorSocket;

/// The messages of one connection. It numbers and encodes requests, hands each reply to its request and every other
/// record to the processors of its class.
class ForwardHandler : public Counted {
public:
    ForwardHandler();

    void connector(Ref<ConnectorSocket> connection);

    /// Without a link nothing is sent and nothing is called.
    virtual void send(Ref<RequestCallback> callback, const std::string& tip);
    /// Takes the body of a forward packet. One that cannot be read is logged and dropped, and fails its request.
    virtual void doForward(const Bytes& message);

    /// A processor hears records of exactly its class, after those that were added before it.
    void addProcessor(const RecordType& pushed, std::function<void(Record&)> process);
    void broadcast(Record& message);

private:
    void complete(RequestCallback& callback, GeneralResponse& reply);

    Ref<ConnectorSocket> connection_;
    const int number_;
    int32_t nextSerial_ = 1;
    Ref<GeneralRequest> latestAnswered_;
    std::vector<std::pair<const RecordType*, std::function<void(Record&)>>> processors_;
};

} // namespace zizod
