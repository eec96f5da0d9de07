#pragma once

#include "display/container.h"
#include "display/ui_text_field.h"

#include <optional>

/// What the rows of many lists of players have in common.
namespace zizod {

void addHead(Container& holder, int roleId, double scale, Point at = {});
/// Gold, silver and bronze for the first three places.
std::optional<uint32_t> medalColour(int place);
/// A place in the colour of its medal.
void showPlace(UITextField& field, int place);

} // namespace zizod
