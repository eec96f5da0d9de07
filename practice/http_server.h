#pragma once

#include "platform/http.h"
#include "platform/tcp_socket.h"

#include <vector>

namespace zizod::practice {

/// As much of HTTP as the launcher speaks: GET, with byte ranges, on the loopback address.
class HttpServer {
public:
    struct Request {
        std::string path;
        std::optional<ByteRange> range;
    };
    /// The whole of what lies at a path; the server cuts a range out of it. None is "not found".
    using Site = std::function<std::optional<Bytes>(const Request&)>;

    /// Port 0 takes a free one.
    HttpServer(int port, Site site);
    ~HttpServer();

    int port() const { return port_; }

private:
    void accept(Ref<TcpSocket> socket);
    Bytes answer(const std::string& head) const;

    Site site_;
    std::vector<Ref<TcpSocket>> sockets_;
    Scope listening_;
    int port_;
};

} // namespace zizod::practice
