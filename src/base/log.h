#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace zizod {

/// One line of debug output. Never a password, token or key.
void logLine(std::string_view line);

/// Sends the lines elsewhere than to standard error, and returns where they went before. Empty: standard error.
using LogSink = std::function<void(std::string_view line)>;
LogSink redirectLog(LogSink sink);

/// What an error says.
std::string errorText(std::exception_ptr error);

} // namespace zizod
