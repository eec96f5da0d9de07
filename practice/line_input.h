#pragma once

#include <optional>
#include <string>

namespace zizod::practice {

/// The lines of standard input, read without ever waiting.
class LineInput {
public:
    /// None while no whole line is there. Empty lines are skipped.
    std::optional<std::string> next();
    /// All lines have been taken, and no more will come.
    bool ended() const { return ended_; }

private:
    std::string buffered_;
    bool ended_ = false;
};

} // namespace zizod::practice
