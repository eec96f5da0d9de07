#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "base/scope.h"
#include "base/text.h"

namespace zizod {

/// Offsets in a file, both ends included.
struct ByteRange {
    int64_t first = 0, last = 0;
    int64_t size() const { return last - first + 1; }
};

/// A GET, or a POST when there are form fields. A location that is no web address names a file (`files::locate`).
struct HttpRequest {
    std::string location;
    std::map<std::string, std::string> form = {}, headers = {};
    std::optional<ByteRange> range = {}; ///< The request fails unless exactly these bytes come.
    size_t largest = 512 << 20;          ///< A longer reply fails.
    std::chrono::milliseconds limit{};   ///< For the whole of it; 0 is none.
};

/// Exactly one of `done` and `failed` comes, later, unless the task is cancelled, which is allowed inside `progress`.
/// A status of 400 or more fails, and so do 20 s without a connection, 30 s without a byte, and a minute with fewer
/// than 30,000. `total` is 0 while unknown.
Task fetch(Scope& scope, HttpRequest request, std::function<void(Bytes)> done, std::function<void()> failed = {},
           std::function<void(int64_t loaded, int64_t total)> progress = {});

/// Whether the location starts with "http://" or "https://".
bool isWebAddress(const std::string& location);

/// Everything but letters, digits and "-._~" becomes %XX.
std::string percentEncoded(const std::string& text);
std::string percentDecoded(const std::string& text);

} // namespace zizod
