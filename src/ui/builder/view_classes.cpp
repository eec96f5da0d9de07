/*
 * Looks up generated view classes and layout templates by name, and answers an unknown name with
 * nothing.
 */
#include "ui/builder/view_classes.h"

#include <algorithm>

#include "ui/layout/layout_document.h"

namespace zizod {

Ref<UISprite> createView(std::string_view className) {
    const auto classes = allViewClasses();
    // The binary search relies on the table's order; it may stop at a greater name, hence the
    // comparison afterwards.
    const auto found = std::ranges::lower_bound(classes, className, {}, &ViewClass::name);
    return found != classes.end() && found->name == className ? found->create() : nullptr;
}

std::string templateOfConstant(std::span<const char* const> templates, std::string_view constant) {
    const auto found = std::ranges::find(templates, constant, withoutDots);
    return found == templates.end() ? "" : *found;
}

} // namespace zizod
