/*
 * Reads from the static table what a fostering costs and tells whether the player can pay for
 * several. The free count comes from the player's record, while a flag in the session remembers
 * that some were seen; `checFree` sets it and nothing here clears it, so it outlasts the last free
 * fostering.
 */
#include "features/growth/data/destined_utensil_util.h"

#include "base/text.h"
#include "game/price.h"
#include "rules/fate_weapon.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

namespace zizod {
namespace {

struct FreeSeen {
    bool seen = false;
};

} // namespace

DestinedUtensilVO::DestinedUtensilVO(const StaticFateWeaponFoster& row) : id(row.id), name(row.name) {
    for (const auto [item, count] : fateCosts(row.fosterPay)) {
        if (item == GameInfo::config().FATE_WEAPON_PAY_ITEM_ID) duPay = count;
        if (item == GameInfo::MONEY_ID) moneyPay = count;
        if (item == GameInfo::POINT_ID) pointPay = count;
    }
}

DestinedUtensilVO DestinedUtensilUtil::option(int id) {
    const auto row = GameInfo::instance().staticFateWeaponFoster.row(id);
    return row ? DestinedUtensilVO(*row) : DestinedUtensilVO();
}

bool DestinedUtensilUtil::isHaveItems(int optionId, int times) {
    const DestinedUtensilVO one = option(optionId);
    // The product is formed as a double, since a price of 300,000,000 times 10 would overflow an
    // int.
    const auto total = [times](int price) { return toWhole(double(price) * times); };
    // A positive id without a row gives the default id -1, so it is turned down here before its
    // zero prices could pass as payable.
    return one.id == optionId &&
           canPay({GameInfo::config().FATE_WEAPON_PAY_ITEM_ID, total(one.duPay)}, {.text = "命格不足"}) &&
           canPay(gold(total(one.moneyPay)), {.open = true}) && canPay(diamonds(total(one.pointPay)));
}

int DestinedUtensilUtil::heldItems() { return held(GameInfo::config().FATE_WEAPON_PAY_ITEM_ID); }

int DestinedUtensilUtil::freeCount() {
    const auto player = PlayerInfo::playerDto();
    return player ? player->petFateWeaponFreeCount : 0;
}

bool DestinedUtensilUtil::checFree() {
    if (freeCount() > 0) Session::get<FreeSeen>().seen = true;
    return isHaveFree();
}

bool DestinedUtensilUtil::isHaveFree() { return Session::get<FreeSeen>().seen; }

} // namespace zizod
