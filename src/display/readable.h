#pragma once

#include <string>

namespace zizod {

/// A display object that shows words without being a text field. Searches read it like one.
class Readable {
public:
    virtual ~Readable() = default;
    virtual std::string shownText() const = 0;
};

} // namespace zizod
