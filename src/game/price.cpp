/*
 * Looks up what the player holds of a currency and compares it with a price. Virtual currencies
 * come from the player's record, other ids from the backpack.
 */
#include "game/price.h"

#include "game/data/back_pack_data_model.h"
#include "shell/records/player_info.h"

namespace zizod {

Price gold(int amount) { return {ZizodItemDto::VirtualItem_Money, amount}; }

Price diamonds(int amount) { return {ZizodItemDto::VirtualItem_Point, amount}; }

int held(int currency) {
    // Before the record has arrived everything counts as 0, backpack items too.
    const auto player = PlayerInfo::playerDto();
    if (!player) return 0;
    switch (currency) {
    case ZizodItemDto::VirtualItem_Money: return player->money;
    case ZizodItemDto::VirtualItem_Point: return player->point;
    case ZizodItemDto::VirtualItem_Prestige: return player->prestige;
    case ZizodItemDto::VirtualItem_ArenaPoint: return player->arenaPoint;
    case ZizodItemDto::VirtualItem_FriendPoint: return player->friendPoint;
    case ZizodItemDto::VirtualItem_Exp: return player->exp;
    case ZizodItemDto::VirtualItem_Strength: return player->strength;
    case ZizodItemDto::VirtualItem_Score: return player->score;
    case ZizodItemDto::VirtualItem_Contribute: return player->contribute;
    // An id without a case above is taken for a backpack item, so a new virtual currency needs its
    // own case.
    default: return BackPackDataModel::getItemNum(currency);
    }
}

// A price of 0 or less passes without a look at the record, so free things work even before it has
// arrived.
bool affordable(Price price) { return price.amount <= 0 || price.amount <= held(price.currency); }

} // namespace zizod
