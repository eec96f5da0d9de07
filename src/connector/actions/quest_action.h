/*
 * Takes five calls over from BaseQuestAction and declares submit itself, because its answer is a
 * list of rewards.
 */
#pragma once

#include "connector/actions/base_quest_action.h"
#include "messages/quest.h"

namespace zizod {

/// Quests.
REQUEST_FAMILY(QuestAction, "/quest/", BaseQuestAction) {
    // The two bounds are both int32_t, lower first.
    REPEATABLE(ListDto, refresh, (int32_t, lower), (int32_t, upper)); // of PlayerQuestDto
    REQUEST(ListDto, submit, (int32_t, questId));                     // of ZizodQuestRewardDto
    INHERITED(GeneralResponse, accept, (int32_t, p0));
    INHERITED(GeneralResponse, autoAccept);
    INHERITED_REPEATABLE(GeneralResponse, acceptables);
    INHERITED(GeneralResponse, cancel, (int32_t, p0));
    INHERITED_REPEATABLE(GeneralResponse, accepted);
};

} // namespace zizod
