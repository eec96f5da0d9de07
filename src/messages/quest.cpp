/*
 * Groups the quest records into questRecords.
 */
#include "messages/quest.h"

#include "wire/record_family.h"

namespace zizod {

// QuestRewardDto and its derived ZizodQuestRewardDto are separate entries.
RECORD_FAMILY(questRecords, QuestGoalDto, QuestRewardDto, ZizodQuestRewardDto, QuestDto, PlayerQuestDto,
              QuestStatusNotify, QuestProgressNotify)

} // namespace zizod
