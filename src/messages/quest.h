#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// A goal of a quest and how far the player has come.
struct QuestGoalDto : Record {
    std::string name;
    int32_t needCount = 0;
    int32_t currentCount = 0;
    std::string actionGuide;
    RECORD(QuestGoalDto, Record, "cn.morun.quest.msg.QuestGoalDto", name, needCount, currentCount, actionGuide)
};

/// The base of a quest's reward.
struct QuestRewardDto : Record {
    int32_t id = 0;
    int32_t rewardValue = 0;
    int32_t rewardCount = 0;
    RECORD(QuestRewardDto, Record, "cn.morun.quest.msg.QuestRewardDto", id, rewardValue, rewardCount)
};

/// A quest's reward as units.
struct ZizodQuestRewardDto : QuestRewardDto {
    Ref<PetOrItemDto> petOrItemDto;
    int32_t icon = 0;
    RECORD(ZizodQuestRewardDto, QuestRewardDto, "com.trelo.zizod.quests.ZizodQuestRewardDto", petOrItemDto, icon)
};

/// A quest.
struct QuestDto : Record {
    static constexpr int32_t QuestCatalog_Main = 0;
    static constexpr int32_t QuestCatalog_Branch = 1;
    static constexpr int32_t QuestCatalog_Activity = 2;
    static constexpr int32_t QuestCatalog_Random = 3;
    static constexpr int32_t QuestCatalog_Newbie = 4;
    static constexpr int32_t QuestCatalog_Daily = 5;

    int32_t id = 0;
    std::string name;
    std::string introduct;
    int32_t categoryId = 0; // 1 to 100 daily, 101 to 900 main, from 901 activity
    Many<Ref<QuestGoalDto>> goals;
    Many<Ref<QuestRewardDto>> rewards;
    std::string proceedTo; // where its button leads, in the form of an item's sources
    RECORD(QuestDto, Record, "cn.morun.quest.msg.QuestDto", id, name, introduct, categoryId, goals, rewards, proceedTo)
};

/// A quest and its state for this player.
struct PlayerQuestDto : GeneralResponse {
    static constexpr int32_t QuestStatus_Doing = 0;
    static constexpr int32_t QuestStatus_Done = 1;
    static constexpr int32_t QuestStatus_Reward = 2;
    static constexpr int32_t QuestStatus_Acceptable = 3;

    int32_t status = 0;
    Ref<QuestDto> quest;
    int32_t mainQuestId = 0;
    RECORD(PlayerQuestDto, GeneralResponse, "cn.morun.quest.msg.PlayerQuestDto", status, quest, mainQuestId)
};

/// A quest has changed its state.
struct QuestStatusNotify : Record {
    static constexpr int32_t QuestStatus_Doing = 0;
    static constexpr int32_t QuestStatus_Done = 1;
    static constexpr int32_t QuestStatus_Reward = 2;
    static constexpr int32_t QuestStatus_Acceptable = 3;

    int32_t questId = 0;
    std::string questName;
    int32_t status = 0;
    Many<Value> rewards;
    RECORD(QuestStatusNotify, Record, "cn.morun.quest.msg.QuestStatusNotify", questId, questName, status, rewards)
};

/// A quest's goals have moved on.
struct QuestProgressNotify : Record {
    int32_t id = 0;
    Many<Ref<QuestGoalDto>> goals;
    RECORD(QuestProgressNotify, Record, "cn.morun.quest.msg.QuestProgressNotify", id, goals)
};

} // namespace zizod
