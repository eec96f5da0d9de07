#pragma once

#include <map>
#include <stdexcept>
#include <string>

namespace zizod::practice {

using Arguments = std::map<std::string, std::string>;

/// Puts the pairs "--name value" of a command line over their defaults; one whose default is "no" takes no
/// value, and becomes "yes". Throws `usage` for any other word.
inline Arguments readArguments(int count, char** words, Arguments defaults, const char* usage) {
    for (int i = 1; i < count; ++i) {
        const auto option = defaults.find(words[i]);
        if (option == defaults.end() || (option->second != "no" && i + 1 == count)) throw std::runtime_error(usage);
        option->second = option->second == "no" ? "yes" : words[++i];
    }
    return defaults;
}

} // namespace zizod::practice
