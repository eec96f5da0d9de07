#pragma once

#include "messages/config.h"
#include "messages/tables.h"
#include "rules/prices.h"

#include <optional>

namespace zizod {

/// What a row of the VIP table grants of a `StaticVip::VipLogic_`; none where it doesn't name that.
std::optional<int> vipPrivilege(const StaticVip& row, int logic);
/// The diamonds that a ware of the fixed shop costs a player of this VIP row.
int vipPrice(const StaticVip& row, int listPrice);

/// The numbers are those of the wire.
enum class DrawPool { runes, heroes, activity };
inline constexpr int DRAW_POOLS = 3;

/// One draw or ten from a pool.
struct Draw {
    /// Stands for any type while the tutorial teaches draws.
    static constexpr int TUTORIAL_TYPE = -1;

    /// From a `StorePetDto::BuyPetType_`; none for another number.
    static std::optional<Draw> ofType(int type);
    int type() const { return int(pool) + (ten ? DRAW_POOLS : 0); }

    DrawPool pool = DrawPool::heroes;
    bool ten = false;
};

/// Gold for the rune pool, diamonds for the others.
Charge drawPrice(const ZizodConfigDto& config, Draw draw);
/// The item that pays for a single draw; 0 for none.
int drawTicket(const ZizodConfigDto& config, DrawPool pool);
bool isPoolOpen(const ZizodConfigDto& config, DrawPool pool);

/// New wares in a limited store cost tokens, or diamonds for who has too few.
struct RefreshPrice {
    Charge tokens;
    int diamonds = 0;
};
/// For an `OccultStoreDto::StoreGroup_`; none where the store can't be refreshed.
std::optional<RefreshPrice> refreshPrice(const ZizodConfigDto& config, int group);

} // namespace zizod
