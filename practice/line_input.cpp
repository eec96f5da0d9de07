/*
 * Cuts standard input into trimmed lines, keeping an unfinished one in the buffer between calls.
 */
#include "practice/line_input.h"

#include "base/text.h"

#include <poll.h>
#include <unistd.h>

namespace zizod::practice {

std::optional<std::string> LineInput::next() {
    while (true) {
        if (const size_t end = buffered_.find('\n'); end != std::string::npos) {
            std::string line(trimmed(std::string_view(buffered_).substr(0, end)));
            buffered_.erase(0, end + 1);
            if (line.empty()) continue;
            return line;
        }
        pollfd waiting{STDIN_FILENO, POLLIN, 0};
        // The timeout of 0 makes this a mere look, so the caller's loop is not held up.
        if (::poll(&waiting, 1, 0) <= 0) return {};
        char room[4096];
        const ssize_t size = ::read(STDIN_FILENO, room, sizeof room);
        // At the end of input a leftover line is first completed and returned; only a later read
        // that finds the buffer empty sets `ended_`.
        ended_ = size <= 0 && buffered_.empty();
        if (ended_) return {};
        buffered_ += size > 0 ? std::string_view(room, size) : "\n"; // The last line may lack its end.
    }
}

} // namespace zizod::practice
