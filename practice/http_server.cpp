/*
 * Answers GET requests on accepted sockets with content that a callback looks up. Each socket's
 * data handler gathers bytes until an empty line ends a head and turns that head into one reply,
 * so several requests on one connection are answered in order. A range is cut only after the
 * callback has returned the whole content.
 */
#include "practice/http_server.h"

#include <charconv>

namespace zizod::practice {
namespace {

constexpr size_t LONGEST_HEAD = 16 << 10;

Bytes httpReply(const std::string& status, std::string_view body = {}, const std::string& headers = "") {
    return ("HTTP/1.1 " + status + "\r\n" + headers + "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n")
        .append(body);
}

/// "Range: bytes=2-4" or "bytes=2-". Any other form counts as no range, which HTTP allows.
std::optional<ByteRange> rangeIn(const std::string& head) {
    const std::string name = "\r\nrange: bytes=";
    const size_t start = lowerCase(head).find(name);
    if (start == head.npos) return {};
    ByteRange range{0, INT64_MAX};
    const char* end = head.data() + head.size();
    const auto [dash, fault] = std::from_chars(head.data() + start + name.size(), end, range.first);
    // A suffix form such as "bytes=-500" is read as a negative first number and so counts as no
    // range.
    if (fault != std::errc() || *dash != '-' || range.first < 0) return {};
    // With no number after the dash this leaves `last` at INT64_MAX, which `answer` cuts down to
    // the content's end.
    std::from_chars(dash + 1, end, range.last);
    return range;
}

} // namespace

HttpServer::HttpServer(int port, Site site)
    : site_(std::move(site)), port_(TcpSocket::listen(listening_, port, [this](auto socket) { accept(socket); })) {}

HttpServer::~HttpServer() {
    for (const auto& socket : sockets_) socket->dispose();
}

void HttpServer::accept(Ref<TcpSocket> socket) {
    // Closed sockets stay in the list until the next one arrives.
    std::erase_if(sockets_, [](const auto& one) { return !one->connected(); });
    sockets_.push_back(socket);
    // The socket is captured by reference, so that the handler does not own the socket that holds
    // it.
    socket->onData = [this, &peer = *socket, unread = std::make_shared<Bytes>()] {
        *unread += peer.readAll();
        for (size_t end; (end = unread->find("\r\n\r\n")) != Bytes::npos; unread->erase(0, end + 4))
            peer.write(answer(unread->substr(0, end)));
        // Whole heads are gone by now, so the limit of 16 KiB applies to one unfinished head.
        if (unread->size() > LONGEST_HEAD) peer.dispose();
    };
}

Bytes HttpServer::answer(const std::string& head) const {
    const auto words = split(head.substr(0, head.find('\r')), ' ');
    if (words.size() != 3 || words[0] != "GET") return httpReply("400 Bad Request");
    const Request request{percentDecoded(words[1].substr(0, words[1].find('?'))), rangeIn(head)};
    const auto content = site_(request);
    if (!content) return httpReply("404 Not Found");
    if (!request.range) return httpReply("200 OK", *content);

    // Of 10 bytes, "2-" gives 2 to 9. Empty content gives -1 as the last byte, so any range of it
    // ends in 416.
    const ByteRange range{request.range->first, std::min<int64_t>(request.range->last, content->size() - 1)};
    if (range.first > range.last) return httpReply("416 Range Not Satisfiable");
    return httpReply("206 Partial Content", std::string_view(*content).substr(range.first, range.size()),
                     "Content-Range: bytes " + std::to_string(range.first) + "-" + std::to_string(range.last) + "/" +
                         std::to_string(content->size()) + "\r\n");
}

} // namespace zizod::practice
