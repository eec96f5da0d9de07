#pragma once

#include "display/container.h"

#include <typeindex>
#include <unordered_set>

namespace zizod {

/// Writes down the class of everything that has stood on the screen, and the classes that it derives from, each once
/// and at once. Windows, pages and rows have classes of their own, so this tells which of them a tour has shown.
class Sightings {
public:
    explicit Sightings(std::string file) : file_(std::move(file)) {}

    /// Looks at an object and all that is visible in it.
    void look(const DisplayObject& object);

private:
    void note(const std::type_info& type);

    std::string file_;
    std::unordered_set<std::type_index> seen_;
};

} // namespace zizod
