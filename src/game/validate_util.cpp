/*
 * Answers true when there is enough stamina or room; otherwise it prompts the player and answers
 * false, so the caller must stop. A need of 0 stamina passes.
 */
#include "game/validate_util.h"

#include "game/data/back_pack_data_model.h"
#include "game/feature_hooks.h"
#include "game/price.h"
#include "ui/notice.h"

namespace zizod {

bool ValidateUtil::validateStrength(int needStrength) {
    if (affordable({ZizodItemDto::VirtualItem_Strength, needStrength})) return true;
    FeatureHooks::get().openStrengthWindow();
    return false;
}

bool ValidateUtil::validatePack() {
    if (!BackPackDataModel::isFull()) return true;
    red("背包不足，不能获得物品！");
    return false;
}

} // namespace zizod
