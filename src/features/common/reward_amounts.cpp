/*
 * Fills one reward cell with an icon and its amount; the icon's own number is off because the text
 * carries it.
 */
#include "features/common/reward_amounts.h"

#include "ui/effects/counting.h"
#include "ui/icon.h"

namespace zizod {

void showAmount(Container& picture, UITextField& amount, const Ref<PackUnitDto>& unit, double scale) {
    showIcon(&picture, unit, {.scale = scale, .number = false, .money = true, .info = true});
    amount.text("x" + amountText(unit->count));
}

} // namespace zizod
