/*
 * Collects saved record types into one program-wide list as static objects register them, and
 * throws when an alias comes twice.
 */
#include "practice/states.h"

namespace zizod::practice {

SAVED_RECORDS(SavedStates)

SavedRecords::SavedRecords(const RecordCatalogue::Family& family) {
    for (const RecordType* type : family) {
        if (std::ranges::count(all(), type->alias, &RecordType::alias))
            throw std::logic_error("two saved records are called " + std::string(type->alias));
        all().push_back(type);
    }
}

RecordCatalogue::Family& SavedRecords::all() {
    // A local static exists by its first use, whichever source file registers first.
    static RecordCatalogue::Family types;
    return types;
}

} // namespace zizod::practice
