#include "practice/line_input.h"

#include "base/text.h"

#include <fcntl.h>
#include <poll.h>
#include <unistd.h>

namespace zizod::practice {

LineInput::LineInput(const Path& file)
    : descriptor_(file.empty() ? ::dup(STDIN_FILENO) : ::open(file.c_str(), O_RDONLY | O_CREAT | O_NONBLOCK, 0600)) {
    if (descriptor_ < 0 && !file.empty()) throw std::runtime_error("Can't read " + file.string());
}

LineInput::~LineInput() { ::close(descriptor_); }

std::optional<std::string> LineInput::next() {
    while (true) {
        if (const size_t end = buffered_.find('\n'); end != std::string::npos) {
            std::string line(trimmed(std::string_view(buffered_).substr(0, end)));
            buffered_.erase(0, end + 1);
            if (line.empty()) continue;
            return line;
        }
        pollfd waiting{descriptor_, POLLIN, 0};
        if (::poll(&waiting, 1, 0) <= 0) return {};
        char room[4096];
        const ssize_t size = ::read(descriptor_, room, sizeof room);
        ended_ = size <= 0;
        if (ended_) return {};
        buffered_.append(room, size);
    }
}

} // namespace zizod::practice
