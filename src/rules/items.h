#pragma once

#include "base/text.h"
#include "messages/backpack.h"

namespace zizod {

/// What using an item does: the values of its `logicType1` that the client or the practice gateway knows.
struct ItemLogic {
    static constexpr int PACK = 1; ///< Several can be opened at a time.
    static constexpr int RENAME_CARD = 3, HERO_FOOD = 5, MORE_ROOM = 6, DUEL_TICKET = 7, POTION = 8;
    static constexpr int MATERIAL = 9; ///< Cannot be used from the backpack.
};

/// So many items of a stack can be used by one request.
inline constexpr int MOST_USED_AT_ONCE = 1000;

/// The item belongs to a hero, as his fragments do.
inline bool isHeros(const ZizodItemDto& item) { return toWhole(item.sundry.substr(0, item.sundry.find(':'))) == 1; }

} // namespace zizod
