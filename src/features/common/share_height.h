#pragma once

#include "controls/list.h"

namespace zizod {

/// Lets so many lines share the height of a list that they don't fill, as on a high stage; the flow has the least gap.
/// It is called in a window's `resize`, and when their number has changed.
void shareHeight(List& list, Flow flow, int lines, double lineHeight);

} // namespace zizod
