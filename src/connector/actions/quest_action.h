#pragma once

#include "connector/request.h"
#include "messages/quest.h"

namespace zizod {

/// Quests.
REQUEST_FAMILY(QuestAction, "/quest/") {
    REPEATABLE(ListDto, refresh, (int32_t, lower), (int32_t, upper)); // of PlayerQuestDto
    REQUEST(ListDto, submit, (int32_t, questId));                     // of ZizodQuestRewardDto
    REQUEST(GeneralResponse, accept, (int32_t, p0));
    REQUEST(GeneralResponse, autoAccept);
    REPEATABLE(GeneralResponse, acceptables);
    REQUEST(GeneralResponse, cancel, (int32_t, p0));
    REPEATABLE(GeneralResponse, accepted);
};

} // namespace zizod
