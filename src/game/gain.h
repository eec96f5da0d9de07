#pragma once

#include "messages/backpack.h"

namespace zizod {

/// Shows what a reply gives and puts it into the backpack. A missing bundle is nothing.
void gain(Ref<PetOrItemDto> bundle);

} // namespace zizod
