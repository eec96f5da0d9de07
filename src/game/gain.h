#pragma once

#include "messages/backpack.h"

namespace zizod {

struct ItemLogicResult;

/// Shows what a reply gives and puts it into the backpack. A missing bundle is nothing.
void gain(Ref<PetOrItemDto> bundle);
/// The same for the use of an item, which may also have enlarged the backpack.
void gain(ItemLogicResult& reply);
/// Puts it into the backpack without showing it.
void stow(const Ref<PetOrItemDto>& bundle);

/// Asks the server, without the loading mask, what the player has: for when a change may have happened unseen.
void fetchHeroesAndBackpack();

} // namespace zizod
