/*
 * Frees a counted object at its last release, unless a subclass overrides that, and reports empty
 * references.
 */
#include "base/ref.h"

#include "base/type_name.h"

#include <stdexcept>

namespace zizod {

void Counted::unreferenced() { delete this; }

void nothingThere(const std::type_info& type) {
    throw std::logic_error("There is no " + typeName(type) + " where one was expected");
}

} // namespace zizod
