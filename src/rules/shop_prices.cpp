/*
 * Looks up what draws, store refreshes and VIP wares cost. Two constant tables hold pointers to
 * config members, so a pool or store group selects the fields and the config passed in supplies
 * the values. Draw::ofType turns a wire number into the pool that indexes the first table, and
 * vipPrice builds on vipPrivilege.
 */
#include "rules/shop_prices.h"

#include "base/text.h"
#include "messages/store.h"

namespace zizod {
namespace {

using Config = ZizodConfigDto;

struct PoolSettings {
    int currency;
    int32_t Config::*one, Config::*ten;
    std::string Config::*ticket;
};
// Indexed by DrawPool, so the rows must keep the order of that enum. A null `ticket` marks a pool
// that no item pays for.
constexpr PoolSettings POOLS[DRAW_POOLS] = {
    {ZizodItemDto::VirtualItem_Money, &Config::BUY_LOW_PET_ONE_TIMES_NEED_MONEY,
     &Config::TEN_BUY_LOW_PET_ONE_TIMES_NEED_MONEY, &Config::ITEM_BUY_LOW_PET},
    {ZizodItemDto::VirtualItem_Point, &Config::BUY_HIGH_PET_ONE_TIMES_NEED_POINT,
     &Config::TEN_BUY_HIGH_PET_ONE_TIMES_NEED_POINT, &Config::ITEM_BUY_HIGH_PET},
    {ZizodItemDto::VirtualItem_Point, &Config::BUY_PARTY_PET_ONE_TIMES_NEED_POINT,
     &Config::TEN_BUY_PARTY_PET_ONE_TIMES_NEED_POINT, nullptr},
};

struct RefreshSettings {
    int group;
    std::string Config::*tokens;
    int32_t Config::*diamonds;
};
// Searched by `group`, so the order is free; a group without a row can't be refreshed.
constexpr RefreshSettings REFRESHES[] = {
    {OccultStoreDto::StoreGroup_Occult, &Config::OCCULT_STORE_REFRESH_ITEM, &Config::OCCULT_STORE_REFRESH_PRICE},
    {OccultStoreDto::StoreGroup_Expedition, &Config::EXPEDITION_STORE_REFRESH_ITEM,
     &Config::EXPEDITION_STORE_REFRESH_PRICE},
    {OccultStoreDto::StoreGroup_Rival, &Config::RIVAL_STORE_REFRESH_ITEM, &Config::RIVAL_STORE_REFRESH_PRICE},
    {OccultStoreDto::StoreGroup_Medal, &Config::MEDAL_STORE_REFRESH_ITEM, &Config::MEDAL_STORE_REFRESH_PRICE},
    {OccultStoreDto::StoreGroup_Sociaty, &Config::SOCIATY_STORE_REFRESH_ITEM, &Config::SOCIATY_STORE_REFRESH_PRICE},
};

} // namespace

std::optional<int> vipPrivilege(const StaticVip& row, int logic) {
    // The first match wins: in "3:80,5:2", logic 5 gives 2. A pair without a value is passed over.
    for (const auto& pair : split(row.logicValue, ','))
        if (const auto fields = split(pair, ':'); fields.size() > 1 && toWhole(fields[0]) == logic)
            return toWhole(fields[1]);
    return {};
}

int vipPrice(const StaticVip& row, int listPrice) {
    // The privilege is the percentage still to pay, 100 when the row has none: 99 at 85 is 84.15,
    // cut to 84. The product is taken in 64 bits so that it can't overflow.
    return int64_t(listPrice) * vipPrivilege(row, StaticVip::VipLogic_StoreDiscount).value_or(100) / 100;
}

std::optional<Draw> Draw::ofType(int type) {
    if (type < 0 || type >= 2 * DRAW_POOLS) return {};
    // 0 to 2 are single draws and 3 to 5 draws of ten, so 4 is ten from pool 1, the heroes.
    return Draw{DrawPool(type % DRAW_POOLS), type >= DRAW_POOLS};
}

Charge drawPrice(const Config& config, Draw draw) {
    const PoolSettings& pool = POOLS[int(draw.pool)];
    return {pool.currency, config.*(draw.ten ? pool.ten : pool.one)};
}

int drawTicket(const Config& config, DrawPool pool) {
    const auto setting = POOLS[int(pool)].ticket;
    // The null test must come first, since applying a null member pointer is undefined.
    return setting ? chargeOf(config.*setting).staticId : 0;
}

bool isPoolOpen(const Config& config, DrawPool pool) {
    return pool != DrawPool::activity || config.BUY_PARTY_PET_SWITCH > 0;
}

std::optional<RefreshPrice> refreshPrice(const Config& config, int group) {
    for (const auto& store : REFRESHES)
        if (store.group == group) return RefreshPrice{chargeOf(config.*store.tokens), config.*store.diamonds};
    return {};
}

} // namespace zizod
