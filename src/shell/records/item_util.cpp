/*
 * Only the number before the first colon counts: "1:11026" gives 1.
 */
#include "shell/records/item_util.h"

#include "base/text.h"

namespace zizod {

bool ItemUtil::isLogic(const ZizodItemDto& item) {
    return toWhole(item.sundry.substr(0, item.sundry.find(':'))) == PET_LOGiC_ID;
}

} // namespace zizod
