#pragma once

#include <string>
#include <typeinfo>

namespace zizod {

/// What the sources call it, without its namespaces.
std::string typeName(const std::type_info& type);

} // namespace zizod
