#pragma once

#include "display/display_object.h"

namespace zizod {

/// What a player would call broken in all that this object shows, a line each: a text that is cut off, spills out of
/// its box or has shrunk beyond reading, a button that is off the stage or covered, and one that does
/// nothing. What scrolls may lie anywhere.
std::vector<std::string> flawsOf(const Ref<DisplayObject>& screen);

} // namespace zizod
