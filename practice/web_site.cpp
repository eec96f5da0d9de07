/*
 * Answers the launcher's HTTP requests. The server hands them to content, which picks by path
 * between JSON lists, the notice board, patch archives and reports for onPlatformReport; an empty
 * result means there is no answer. The file names in the patch folder also give the version that
 * the server list offers.
 */
#include "practice/web_site.h"

#include "platform/json.h"
#include "practice/world.h"

namespace zizod::practice {

// options_ is declared before server_, so it is already filled when the port is read from it.
WebSite::WebSite(Options options)
    : options_(std::move(options)), server_(options_.port, [this](const auto& request) { return content(request); }) {}

std::string WebSite::address() const { return "http://127.0.0.1:" + std::to_string(port()) + "/"; }

std::optional<Bytes> WebSite::content(const HttpServer::Request& request) {
    const std::string &path = request.path, patches = "/patches/", platform = "/platform/";
    if (path == "/login.json") return writeJson(Value::list({address()}));
    if (path == "/client/login/verifyLogin") return writeJson(serverList());
    if (path.starts_with("/notice/") && path.ends_with(".json")) return writeJson(World::get()["notices"]["board"]);
    if (path.starts_with(patches)) return patch(path.substr(patches.size()), request.range);
    if (path.starts_with(platform) && onPlatformReport && onPlatformReport(path.substr(platform.size()))) return "ok";
    return {};
}

std::optional<Bytes> WebSite::patch(const std::string& name, std::optional<ByteRange> range) {
    auto archive = files::read(files::inside(options_.patches, name));
    if (!archive || !range || !patchBytesLeft) return archive;
    // With 1000 bytes, a range from 900 to 1999 counts 999 - 900 + 1 = 100. One that starts past
    // the end comes to zero or less and costs nothing.
    const int64_t size = std::min<int64_t>(range->last, archive->size() - 1) - range->first + 1;
    // The budget stays as it was, so a smaller range may still be served.
    if (size > *patchBytesLeft) return {};
    *patchBytesLeft -= std::max<int64_t>(size, 0);
    return archive;
}

Value WebSite::serverList() const {
    Value servers = Value::list();
    for (const Value& row : World::get()["servers"].items()) {
        Value server = Value::map(row.members());
        server.set("ip", "127.0.0.1");
        server.set("port", options_.gatewayPort);
        server.set("version", version());
        servers.push(server);
    }
    const Value patch = Value::map({{"version", version()}, {"resUrl", address() + "patches/"}, {"appUrl", ""}});
    return Value::map({{"patch", patch}, {"servers", servers}});
}

std::string WebSite::version() const {
    int build = 0;
    // A missing folder ends the loop at once and gives build 0 instead of an exception.
    std::error_code noFolder;
    for (const auto& file : std::filesystem::directory_iterator(options_.patches, noFolder)) {
        const std::string name = file.path().filename();
        // A name without digits gives npos, cut down to its size, so substr returns an empty text
        // instead of throwing.
        build = std::max(build, toWhole(name.substr(std::min(name.size(), name.find_first_of("0123456789")))));
    }
    return "1.0." + std::to_string(build);
}

} // namespace zizod::practice
