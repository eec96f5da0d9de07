/*
 * Makes view class names from a layout's file name and a container's suffix.
 */
#include "ui/layout/layout_document.h"

#include <algorithm>

namespace zizod {

std::string getUIClassPrefix(std::string_view layout) {
    // Only the text before the first dot counts; without a dot the prefix is just "UI".
    const size_t dot = layout.find('.');
    return "UI" + std::string(layout.substr(0, dot == layout.npos ? 0 : dot));
}

std::string getUIClassName(std::string_view layout, const Node& container) {
    const std::string& suffix = container.text("linkname");
    return suffix.empty() ? "" : getUIClassPrefix(layout) + withoutDots(suffix);
}

std::string withoutDots(std::string name) {
    std::ranges::replace(name, '.', '_');
    return name;
}

} // namespace zizod
