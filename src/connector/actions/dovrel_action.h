#pragma once

#include "connector/request.h"
#include "messages/dovrel.h"

namespace zizod {

/// The gifts of the platform membership.
REQUEST_FAMILY(DovrelAction, "/dovrel/") {
    REQUEST(ActiveRewardDto, activeRewardDto);
    REQUEST(GetActiveRewardDto, getActiveReward);
    REQUEST(ListDto, daliyRewardDto); // of DaliyRewardDto
    REQUEST(GetDaliyRewardDto, getDaliyReward, (int32_t, zeltLv));
    REQUEST(ListDto, gradeRewardDto); // of GradeRewardDto
    REQUEST(GetGradeRewardDto, getGradeReward, (int32_t, grade));
};

} // namespace zizod
