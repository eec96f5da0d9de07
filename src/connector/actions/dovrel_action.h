#pragma once

#include "connector/request.h"
#include "messages/dovrel.h"

namespace zizod {

/// The gifts of the platform membership.
REQUEST_FAMILY(DovrelAction, "/dovrel/") {
    REPEATABLE(ActiveRewardDto, activeRewardDto);
    REQUEST(GetActiveRewardDto, getActiveReward);
    REPEATABLE(ListDto, daliyRewardDto); // of DaliyRewardDto
    REQUEST(GetDaliyRewardDto, getDaliyReward, (int32_t, zeltLv));
    REPEATABLE(ListDto, gradeRewardDto); // of GradeRewardDto
    REQUEST(GetGradeRewardDto, getGradeReward, (int32_t, grade));
};

} // namespace zizod
