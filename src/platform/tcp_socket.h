#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/disposable.h"
#include "base/text.h"

namespace zizod {

/// One TCP connection. Its callbacks come between frames, never inside a call and never after `dispose()`, which
/// closes it. It ends in `onError` (refused, unreachable, broken) or in `onClosed` (ended in order), never in both.
class TcpSocket : public Disposable {
public:
    TcpSocket();
    ~TcpSocket() override;

    std::function<void()> onConnected, onData, onClosed;
    std::function<void(std::string why)> onError;

    /// Drops an earlier connection in silence.
    void connect(std::string host, int port);
    bool connected() const;

    /// Takes all that has arrived.
    Bytes readAll();

    /// Dropped while not connected. Who is owed 16 MiB and doesn't read them is given up, in `onError`.
    void write(const Bytes& bytes);

    /// Takes connections on the loopback address while `scope` lives, for the practice gateway and for tests. The
    /// sockets that `accepted` gets are connected. Returns the port, a free one for 0; throws when it is taken.
    static int listen(Scope& scope, int port, std::function<void(Ref<TcpSocket>)> accepted);

protected:
    void onDispose() override;

private:
    struct Link;
    std::shared_ptr<Link> link_;
};

} // namespace zizod
