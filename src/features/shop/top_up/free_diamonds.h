#pragma once

#include "controls/list.h"

namespace zizod {

/// Lists where diamonds are to be had without money, each with the way there.
void showFreeDiamonds(List& list);

} // namespace zizod
