#pragma once

#include <string>
#include <vector>

namespace zizod {

/// One line of a tour: its word, what follows it, and "file:line" for messages.
struct TourLine {
    std::string word;
    std::vector<std::string> arguments;
    std::string place;
};

/// The lines of a tour file, with `include` and `repeat` written out and $VARIABLES filled in.
/// Throws, naming file and line, when it can't be read.
std::vector<TourLine> readTour(const std::string& file);

} // namespace zizod
