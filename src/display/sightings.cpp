/*
 * Walks the visible tree and appends each new class name to a file, then climbs to the base
 * classes through the type information of the Itanium C++ ABI.
 */
#include "display/sightings.h"

#include "base/type_name.h"
#include "platform/files.h"

#include <cxxabi.h>

namespace zizod {

void Sightings::look(const DisplayObject& object) {
    if (!object.visible() || object.alpha() == 0) return;
    note(typeid(object));
    if (const auto container = dynamic_cast<const Container*>(&object))
        for (const auto& child : container->children()) look(*child);
}

void Sightings::note(const std::type_info& type) {
    // A known class ends the climb too, because its bases were noted when it was first seen.
    if (!seen_.insert(type).second) return;
    files::append(file_, typeName(type) + "\n");
    if (const auto derived = dynamic_cast<const abi::__si_class_type_info*>(&type)) {
        note(*derived->__base_type);
    } else if (const auto mixed = dynamic_cast<const abi::__vmi_class_type_info*>(&type)) {
        // This kind of type information covers several bases, or a virtual one.
        for (unsigned i = 0; i < mixed->__base_count; ++i) note(*mixed->__base_info[i].__base_type);
    }
}

} // namespace zizod
