/*
 * Names the three achievement records as one record family.
 */
#include "messages/achievement.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(achievementRecords, ExperienceDto, PlayerExperienceDto, FinishExperienceNotify)

} // namespace zizod
