/*
 * Fetches a document and parses it as JSON, then calls either `done` with the value or `failed`.
 * Transport failures go to `failed` directly, unreadable replies by way of `arrived`.
 */
#include "launcher/fetch_json.h"

#include "base/log.h"
#include "platform/bad_document.h"
#include "platform/http.h"
#include "platform/json.h"

namespace zizod::launcher {
namespace {

constexpr std::chrono::seconds LIMIT{30};

} // namespace

void fetchJson(Scope& owner, const std::string& location, std::function<void(const Value&)> done,
               std::function<void()> failed, size_t largest) {
    // Cut at the question mark, so the name given to the parser carries no query: "a/list?id=7"
    // becomes "a/list".
    const auto arrived = [name = location.substr(0, location.find('?')), done, failed](const Bytes& text) {
        Value reply;
        try {
            reply = readJson(text, name);
        } catch (const BadDocument& fault) {
            logLine(fault.what());
            if (failed) failed();
            return;
        }
        // Stays outside the `try`, so that a `BadDocument` thrown by `done` isn't taken for a bad
        // reply.
        done(reply);
    };
    fetch(owner, {.location = location, .largest = largest, .limit = LIMIT}, arrived, failed);
}

} // namespace zizod::launcher
