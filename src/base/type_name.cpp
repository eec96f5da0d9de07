/*
 * Turns a type's mangled name into a readable one and drops the namespaces in front.
 */
#include "base/type_name.h"

#include <cxxabi.h>
#include <memory>

namespace zizod {

std::string typeName(const std::type_info& type) {
    const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                      free);
    const std::string name = full ? full.get() : type.name();
    // Searching only before "<" ignores template arguments: a::Box<b::Item> gives Box<b::Item>.
    const size_t nested = name.substr(0, name.find('<')).rfind("::");
    return nested == name.npos ? name : name.substr(nested + 2);
}

} // namespace zizod
