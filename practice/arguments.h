#pragma once

#include <map>
#include <stdexcept>
#include <string>

namespace zizod::practice {

using Arguments = std::map<std::string, std::string>;

/// Puts the pairs "--name value" of a command line over their defaults. Throws `usage` for any other word.
inline Arguments readArguments(int count, char** words, Arguments defaults, const char* usage) {
    for (int i = 1; i < count; i += 2) {
        if (!defaults.contains(words[i]) || i + 1 == count) throw std::runtime_error(usage);
        defaults[words[i]] = words[i + 1];
    }
    return defaults;
}

} // namespace zizod::practice
