#pragma once

#include "base/text.h"

#include <stdexcept>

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
    /// Throws unless the next word is a number from 0 to `most`.
    double number(double most = INT32_MAX) {
        const std::string word = next();
        const bool isNumber = word.find_first_not_of("0123456789.") == std::string::npos;
        const double found = isNumber ? toNumber(word, -1) : -1;
        if (found >= 0 && found <= most) return found;
        throw std::runtime_error("expected a number up to " + numberText(most) + ", not '" + word + "'");
    }
    const std::string& rest() const { return rest_; }

private:
    std::string rest_;
};

} // namespace zizod::practice
