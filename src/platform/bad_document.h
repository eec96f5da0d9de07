#pragma once

#include <algorithm>
#include <stdexcept>
#include <string>
#include <string_view>

namespace zizod {

/// A file that can't be understood. The text reads like a compiler's: "config.xml:3:14: what is wrong".
class BadDocument : public std::runtime_error {
public:
    BadDocument(const std::string& name, const std::string& fault) : std::runtime_error(name + ": " + fault) {}

    BadDocument(const std::string& name, std::string_view text, size_t offset, const std::string& fault)
        : BadDocument(name + placeAfter(text.substr(0, offset)), fault) {}

private:
    static std::string placeAfter(std::string_view before) {
        const auto line = std::count(before.begin(), before.end(), '\n') + 1;
        return ":" + std::to_string(line) + ":" + std::to_string(before.size() - before.rfind('\n'));
    }
};

} // namespace zizod
