#pragma once

#include "messages/envelope.h"

namespace zizod {

/// The player's VIP state; pushed when it changes.
struct VipDto : Record {
    int32_t id = 0; // the VIP level plus 1
    std::string name;
    int32_t needBuyPoint = 0;
    int32_t buyPoint = 0; // diamonds bought in all
    int32_t buyStrengthMaxTimes = 0;
    RECORD(VipDto, Record, "com.trelo.zizod.vip.msg.VipDto", id, name, needBuyPoint, buyPoint, buyStrengthMaxTimes)
};

/// The time for which the VIP state still lasts.
struct VipLastTimeNotify : Record {
    int32_t vipLastTime = 0;
    RECORD(VipLastTimeNotify, Record, "com.trelo.zizod.vip.msg.VipLastTimeNotify", vipLastTime)
};

/// Today's uses of alchemy, which turns diamonds into gold.
struct AlchemyDto : GeneralResponse {
    int32_t alchemyQuota = 0;
    int32_t alchemyMax = 0;
    int32_t freeQuota = 0;
    int32_t freeMax = 0;
    int32_t depletePoint = 0;
    int32_t addMoney = 0;
    RECORD(AlchemyDto, GeneralResponse, "com.trelo.zizod.vip.msg.AlchemyDto", alchemyQuota, alchemyMax, freeQuota,
           freeMax, depletePoint, addMoney)
};

/// Answer to one use of alchemy.
struct GetAlchemyDto : GeneralResponse {
    int32_t rewardMoney = 0;
    RECORD(GetAlchemyDto, GeneralResponse, "com.trelo.zizod.vip.msg.GetAlchemyDto", rewardMoney)
};

} // namespace zizod
