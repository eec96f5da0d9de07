#pragma once

#include "base/text.h"

namespace zizod::practice {

/// Takes a typed line apart from the front.
class Words {
public:
    explicit Words(std::string_view line) : rest_(trimmed(line)) {}

    /// Empty at the end of the line.
    std::string next() {
        const std::string word = rest_.substr(0, rest_.find(' '));
        rest_ = std::string(trimmed(std::string_view(rest_).substr(word.size())));
        return word;
    }
    /// The next word if it is a request's path, else an empty text.
    std::string path() { return rest_.starts_with('/') ? next() : ""; }
    const std::string& rest() const { return rest_; }

private:
    std::string rest_;
};

} // namespace zizod::practice
