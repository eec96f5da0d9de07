#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace zizod {

/// The words that no name, notice or line of a player may contain.
class ForbiddenWords {
public:
    /// From a file with a word on each line.
    explicit ForbiddenWords(std::string_view file = {});

    bool foundIn(std::string_view text) const;
    /// The text with a star for each character of such a word.
    std::string masked(std::string text) const;

private:
    std::vector<std::string> words_;
};

} // namespace zizod
