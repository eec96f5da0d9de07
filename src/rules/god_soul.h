#pragma once

#include "messages/config.h"
#include "messages/fashion.h"

namespace zizod {

/// So many fosterings at once, and the VIP level from which they can be had.
struct SoulBatch {
    int times;
    int32_t ZizodConfigDto::*vipLevel;
};

inline constexpr SoulBatch SOUL_BATCHES[] = {{10, &ZizodConfigDto::VIP_LV_BATCH_FOSTER_GODSOUL_10},
                                             {50, &ZizodConfigDto::VIP_LV_BATCH_FOSTER_GODSOUL_50},
                                             {100, &ZizodConfigDto::VIP_LV_BATCH_FOSTER_GODSOUL_100}};

/// Its four tracks have the highest level that there is.
inline bool isHighest(const GodSoulInfoDto& soul) {
    return std::min({soul.lv1, soul.lv2, soul.lv3, soul.lv4}) >= soul.godSoulMaxLv;
}

} // namespace zizod
