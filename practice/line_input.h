#pragma once

#include "platform/files.h"

namespace zizod::practice {

/// The lines of standard input, of a pipe or of a growing file, read without ever waiting.
class LineInput {
public:
    /// An empty path means standard input. A missing file is made; what it holds already counts.
    explicit LineInput(const Path& file = {});
    LineInput(const LineInput&) = delete;
    ~LineInput();

    /// None while no whole line is there. Empty lines are skipped.
    std::optional<std::string> next();
    /// All that was written so far has been taken, and for standard input no more will come.
    bool ended() const { return ended_; }

private:
    int descriptor_;
    std::string buffered_;
    bool ended_ = false;
};

} // namespace zizod::practice
