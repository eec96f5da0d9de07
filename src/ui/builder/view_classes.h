#pragma once

#include <span>

#include "ui/ui_sprite.h"

namespace zizod {

/// A generated view class, as the layout parser finds it by its name.
struct ViewClass {
    std::string_view name;
    Ref<UISprite> (*create)();
};

/// All of them, sorted by name. The build writes this table.
std::span<const ViewClass> allViewClasses();

/// An object of that view class with empty fields; none when there is no such class.
Ref<UISprite> createView(std::string_view className);

/// Fills a field of a view class. It stays empty when the child is of another kind.
template<class T> void storeChild(Ref<T>& field, const Ref<DisplayObject>& child) { field = as<T>(child); }

/// The template of a layout whose name, with low lines for its dots, is `constant`; empty when there is none.
std::string templateOfConstant(std::span<const char* const> templates, std::string_view constant);

} // namespace zizod
