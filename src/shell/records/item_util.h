#pragma once

#include "messages/backpack.h"

namespace zizod {

/// What using an item does: the values of its `logicType1`.
struct LogicTypeList {
    static constexpr int TYPE_1 = 1; ///< Several can be used at a time.
    static constexpr int TYPE_3 = 3; ///< A rename card.
    static constexpr int TYPE_5 = 5; ///< Hero food.
    static constexpr int TYPE_6 = 6; ///< Enlarges the backpack.
    static constexpr int TYPE_8 = 8; ///< An experience potion for heroes.
    static constexpr int TYPE_9 = 9; ///< Cannot be used from the backpack.
};

/// Questions about an item's static record.
struct ItemUtil {
    static constexpr int PET_LOGiC_ID = 1;

    /// The item belongs to a hero, as its fragments do: its `sundry` reads "1:" and the hero's static id.
    static bool isLogic(const ZizodItemDto& item);
};

} // namespace zizod
