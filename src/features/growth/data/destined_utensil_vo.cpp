/*
 * Splits a row's price text into entries and sorts their counts into fate items, gold and
 * diamonds.
 */
#include "features/growth/data/destined_utensil_vo.h"

#include "base/text.h"
#include "shell/records/game_info.h"

namespace zizod {

DestinedUtensilVO::DestinedUtensilVO(const StaticFateWeaponFoster& row) : id(row.id), name(row.name) {
    for (const auto& entry : split(row.fosterPay, ',')) {
        const auto fields = split(entry, ':');
        // An entry without exactly three fields is passed over, and what it would have priced
        // stays 0.
        if (fields.size() != 3) continue;
        // "1:7:20" means 20 of item 7; the first field isn't read.
        const int item = toWhole(fields[1]), count = toWhole(fields[2]);
        if (item == GameInfo::config().FATE_WEAPON_PAY_ITEM_ID) items = count;
        if (item == GameInfo::MONEY_ID) gold = count;
        if (item == GameInfo::POINT_ID) diamonds = count;
    }
}

} // namespace zizod
