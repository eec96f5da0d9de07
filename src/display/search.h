#pragma once

#include "display/display_object.h"

#include <optional>
#include <string_view>

/// Finds what is on display, for tours and tests. Hidden objects don't count; upper ones come first.
namespace zizod::search {

/// All that is on display.
std::vector<Ref<DisplayObject>> everything();

/// Objects by a path of names such as "rolePanel/nameTxt", where each lies anywhere below the one before it. A step
/// "~确定" is a text field whose words contain that.
std::vector<Ref<DisplayObject>> all(std::string_view path);
Ref<DisplayObject> first(std::string_view path);

/// The words of all text fields in an object, or on the whole screen, a line each.
std::string words(Ref<DisplayObject> inside = nullptr);

/// A spot, in stage units, where a finger would reach the object; none while something else covers it.
std::optional<Point> spotOn(Ref<DisplayObject> object);

} // namespace zizod::search
