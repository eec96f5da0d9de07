#pragma once

#include "base/value.h"
#include "platform/files.h"
#include "practice/http_server.h"

namespace zizod::practice {

/// What the launcher fetches: the login list, the server list, the notice board and patch archives. The
/// channels' platforms report here too.
class WebSite {
public:
    struct Options {
        int port = 0;        ///< 0 takes a free one.
        int gatewayPort = 0; ///< Where every server of the list leads.
        Path patches = {};   ///< A folder of archives. The highest number among them is the offered resource build.
    };

    explicit WebSite(Options options);

    int port() const { return server_.port(); }
    /// Ends in "/".
    std::string address() const;

    /// How many more bytes of patches are served in ranges; none is no limit. For trying a download that breaks off.
    std::optional<int64_t> patchBytesLeft;
    /// Hears what follows "/platform/" in a path: a report of a channel's platform. False turns it down.
    std::function<bool(const std::string& report)> onPlatformReport;

private:
    std::optional<Bytes> content(const HttpServer::Request& request);
    std::optional<Bytes> patch(const std::string& name, std::optional<ByteRange> range);
    Value serverList() const;
    std::string version() const;

    Options options_;
    HttpServer server_;
};

} // namespace zizod::practice
