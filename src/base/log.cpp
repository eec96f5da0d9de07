/*
 * Passes each line to the redirected sink as it came, or to standard error with control characters
 * blanked.
 */
#include "base/log.h"

#include "base/printable.h"

#include <cstdio>
#include <utility>

namespace zizod {
namespace {

LogSink currentSink; // The log belongs to the process.

} // namespace

void logLine(std::string_view line) {
    if (currentSink) return currentSink(line);
    std::fprintf(stderr, "%s\n", printable(line).c_str());
}

LogSink redirectLog(LogSink sink) { return std::exchange(currentSink, std::move(sink)); }

// The pointer must hold an error: rethrowing a null one is undefined.
std::string errorText(std::exception_ptr error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown error";
    }
}

} // namespace zizod
