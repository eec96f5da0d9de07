/*
 * Fills a view from the parser of its layout, and throws before touching the view when that layout
 * isn't ready.
 */
#include "ui/ui_sprite.h"

#include "ui/builder/common_uis.h"

namespace zizod {

void UISprite::buildFrom(std::string_view layout, std::string_view templateName) {
    const std::string name(layout);
    if (!CommonUIs::isReady(name))
        throw std::runtime_error("Layout " + name + " isn't loaded; load it before making one of its views");
    CommonUIs::getUIParser(name)->buildInto(*this, templateName);
}

} // namespace zizod
