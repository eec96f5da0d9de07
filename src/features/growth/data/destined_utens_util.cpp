/*
 * Turns a row of the foster table into prices by item id, checks whether a number of fosterings
 * can be paid for, and counts down the free ones. The free count lives in the player's record;
 * without a record it reads as 0 and spending changes nothing.
 */
#include "features/growth/data/destined_utens_util.h"

#include "game/price.h"
#include "rules/fate_weapon.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"

namespace zizod {

DestinedUtensilVO::DestinedUtensilVO(const StaticFateWeaponFoster& row) : id(row.id), name(row.name) {
    for (const auto [item, count] : fateCosts(row.fosterPay)) {
        if (item == GameInfo::config().FATE_WEAPON_PAY_ITEM_ID) duPay = count;
        if (item == GameInfo::MONEY_ID) moneyPay = count;
        if (item == GameInfo::POINT_ID) pointPay = count;
    }
}

DestinedUtensilVO DestinedUtensUtil::option(int id) {
    const auto row = GameInfo::instance().staticFateWeaponFoster.row(id);
    return row ? DestinedUtensilVO(*row) : DestinedUtensilVO();
}

bool DestinedUtensUtil::isHaveItems(int optionId, int times) {
    const DestinedUtensilVO one = option(optionId);
    // The checks stop at the first price that can't be paid, so a player who is short of several
    // things hears of one at a time.
    return one.id == optionId &&
           canPay({GameInfo::config().FATE_WEAPON_PAY_ITEM_ID, one.duPay * times}, {.text = "命格不足"}) &&
           canPay(gold(one.moneyPay * times), {.open = true}) && canPay(diamonds(one.pointPay * times));
}

int DestinedUtensUtil::heldItems() { return held(GameInfo::config().FATE_WEAPON_PAY_ITEM_ID); }

int DestinedUtensUtil::freeCount() {
    const auto player = PlayerInfo::playerDto();
    return player ? player->petFateWeaponFreeCount : 0;
}

void DestinedUtensUtil::useFree(int times) {
    // Stops at zero: using 10 with 3 left leaves 0, not -7.
    if (const auto player = PlayerInfo::playerDto())
        player->petFateWeaponFreeCount = std::max(0, player->petFateWeaponFreeCount - times);
}

} // namespace zizod
