/*
 * Declares the records that carry achievements: a single entry, the full list with the total
 * score, and the notice that one is finished. The list and the notice both refer to
 * `ExperienceDto` for their entries. The list is a `GeneralResponse`, while the notice is a plain
 * `Record`.
 */
#pragma once

#include "messages/envelope.h"

namespace zizod {

/// An achievement.
struct ExperienceDto : Record {
    // Kinds of achievement for `type`, whose default of 0 is the null kind.
    static constexpr int32_t ExperienceType_Null = 0;
    static constexpr int32_t ExperienceType_PlayerUpgrade = 1;
    static constexpr int32_t ExperienceType_PetUpgrade = 2;
    static constexpr int32_t ExperienceType_FinishQuest = 3;
    static constexpr int32_t ExperienceType_FinishDailyQuest = 4;
    static constexpr int32_t ExperienceType_FinishCommonQuest = 5;
    static constexpr int32_t ExperienceType_GetVirtualItem = 6;
    static constexpr int32_t ExperienceType_GetPet = 7;
    static constexpr int32_t ExperienceType_PetStar = 8;
    static constexpr int32_t ExperienceType_PetQuality = 9;
    static constexpr int32_t ExperienceType_RuneUpgrade = 10;
    static constexpr int32_t ExperienceType_PetExp = 11;
    static constexpr int32_t ExperienceType_AttackValue = 12;
    static constexpr int32_t ExperienceType_TriggerSkill = 13;
    static constexpr int32_t ExperienceType_CaromCount = 14;
    static constexpr int32_t ExperienceType_PassArea = 15;

    int32_t id = 0;
    int32_t type = 0;
    int32_t icon = 0;
    std::string name;
    std::string desc;
    int32_t score = 0;
    std::string finishTime; // seconds since 1970; empty while unfinished
    int32_t group = 0;
    int32_t frameIcon = 0;
    // Repeats the fields in the order of their declaration. A new field has to be added here as
    // well, or the macro doesn't learn of it.
    RECORD(ExperienceDto, Record, "com.trelo.zizod.experience.msg.ExperienceDto", id, type, icon, name, desc, score,
           finishTime, group, frameIcon)
};

/// All achievements with the player's progress.
struct PlayerExperienceDto : GeneralResponse {
    Many<Ref<ExperienceDto>> experiences;
    int32_t totalScore = 0;
    // Lists only the record's own fields and names `GeneralResponse` as its base.
    RECORD(PlayerExperienceDto, GeneralResponse, "com.trelo.zizod.experience.msg.PlayerExperienceDto", experiences,
           totalScore)
};

/// The player has finished an achievement.
struct FinishExperienceNotify : Record {
    Ref<ExperienceDto> finishTask;
    RECORD(FinishExperienceNotify, Record, "com.trelo.zizod.experience.msg.FinishExperienceNotify", finishTask)
};

} // namespace zizod
