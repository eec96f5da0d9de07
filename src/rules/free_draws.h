#pragma once

#include "messages/config.h"
#include "messages/store.h"
#include "rules/shop_prices.h"

namespace zizod {

/// A player who waits gathers no more free draws of heroes than these.
inline constexpr int MOST_FREE_HERO_DRAWS = 3;

/// Whether a single draw takes nothing from a player of this level.
inline bool isFreeDraw(const StorePetCdTimeDto& free, DrawPool pool, const ZizodConfigDto& config, int level) {
    if (pool == DrawPool::runes) return free.lowPetFreeTimes > 0 && free.lowPetCdTime <= 0;
    return pool == DrawPool::heroes && free.highPetFreeTimes > 0 && level >= config.FREE_BUY_HIGH_PET;
}

} // namespace zizod
