#pragma once

#include "messages/item.h"
#include "practice/visit.h"

namespace zizod::practice {

/// One "/player/useItem", of a stack that the player holds.
struct Use {
    const ZizodItemDto& item;
    int count;         ///< At least 1, and he has so many. Nothing is taken yet.
    const Value& with; ///< The request's further texts, such as "petId" and "part".
};

/// A constant of this class in any source file of the gateway makes a kind of item usable. Its handler takes the items.
///
///     const ItemUse potions([](auto& item) { return item.petExpValue > 0; }, drinkPotions);
struct ItemUse {
    using Fits = bool (*)(const ZizodItemDto&);
    using Handler = Ref<ItemLogicResult> (*)(Visit&, const Use&);

    ItemUse(Fits fits, Handler handler);
};

/// The plain reply to a use.
Ref<ItemLogicResult> itemResult(Ref<PetOrItemDto> bundle);

/// How many ladder attempts more he has today, from duel tickets.
int duelTicketsUsed(Visit& visit);

} // namespace zizod::practice
