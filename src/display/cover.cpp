/*
 * Remembers the sheets and tells whether an object is drawn before one that is on the stage.
 * Drawing order is found by comparing places in the nearest container that holds both. The list is
 * weak, so it keeps no sheet alive, and each query first drops those that are gone.
 */
#include "display/cover.h"

#include "display/container.h"

#include <algorithm>

namespace zizod::cover {
namespace {

std::vector<Weak<DisplayObject>> sheets;

bool isDrawnBefore(const DisplayObject& object, const DisplayObject& sheet) {
    Ref<Container> holder;
    for (const DisplayObject* over = &sheet; (holder = over->parent()); over = holder.get())
        for (const DisplayObject* under = &object; under; under = under->parent().get()) {
            if (under->parent() != holder) continue;
            const auto isEither = [&](const auto& child) { return child.get() == under || child.get() == over; };
            // With game and popup in the root, and sheet and box in popup, what is in game lies
            // below the sheet and box doesn't. Equal branches mean that one holds the other.
            return under != over && std::ranges::find_if(holder->children(), isEither)->get() == under;
        }
    return false;
}

} // namespace

void spread(Ref<DisplayObject> sheet) {
    if (sheet) sheets.emplace_back(sheet);
}

bool lies(const DisplayObject& object) {
    std::erase_if(sheets, [](const auto& sheet) { return !sheet.lock(); });
    return std::ranges::any_of(sheets, [&](const auto& entry) {
        const auto sheet = entry.lock();
        return sheet->onStage() && isDrawnBefore(object, *sheet);
    });
}

} // namespace zizod::cover
