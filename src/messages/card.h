#pragma once

#include "wire/record.h"

namespace zizod {

/// One playing card.
struct ZizodDto : Record {
    static constexpr int32_t Rank_TWO = 0;
    static constexpr int32_t Rank_THREE = 1;
    static constexpr int32_t Rank_FOUR = 2;
    static constexpr int32_t Rank_FIVE = 3;
    static constexpr int32_t Rank_SIX = 4;
    static constexpr int32_t Rank_SEVEN = 5;
    static constexpr int32_t Rank_EIGHT = 6;
    static constexpr int32_t Rank_NINE = 7;
    static constexpr int32_t Rank_TEN = 8;
    static constexpr int32_t Rank_JACK = 9;
    static constexpr int32_t Rank_QUEEN = 10;
    static constexpr int32_t Rank_KING = 11;
    static constexpr int32_t Rank_ACE = 12;
    static constexpr int32_t Rank_JOKER = 13;

    static constexpr int32_t Suit_DIAMONDS = 0;
    static constexpr int32_t Suit_CLUBS = 1;
    static constexpr int32_t Suit_HEARTS = 2;
    static constexpr int32_t Suit_SPADES = 3;
    static constexpr int32_t Suit_BLACK = 4;
    static constexpr int32_t Suit_RED = 5;
    static constexpr int32_t Suit_GOLD = 6;

    int32_t rank = 0;
    int32_t suit = 0;
    bool tempJoker = false; // counts as a joker for now, whatever its face
    RECORD(ZizodDto, Record, "com.trelo.zizod.battle.msg.ZizodDto", rank, suit, tempJoker)
};

/// A skill at a certain level.
struct SkillDto : Record {
    static constexpr int32_t SkillType_General = 0;
    static constexpr int32_t SkillType_Unusual = 1;
    static constexpr int32_t SkillType_Singing = 2;
    static constexpr int32_t SkillType_Passive = 3;
    static constexpr int32_t SkillType_Active = 4;

    static constexpr int32_t BuffType_Buff = 0, BuffType_Debuff = 1, BuffType_Unknown = 2;

    int32_t id = 0;
    std::string name;
    int32_t resId = 0; // chooses its animations and sounds
    int32_t icon = 0;
    int32_t type = 0;
    int32_t keepTime = 0;
    int32_t colddown = 0;
    bool cloneable = false;
    int32_t logicId = 0; // chooses how its targets are picked and which result record it yields
    int32_t maxGrade = 0;
    bool globalBuff = false;
    bool showBuff = false;
    int32_t grade = 0;
    int32_t buffType = 0;
    std::string desc;
    int32_t capabilityValue1 = 0;
    int32_t capabilityGrow1 = 0;
    int32_t capabilityValue2 = 0;
    int32_t capabilityGrow2 = 0;
    int32_t aiPriority = 0;
    int32_t p1 = 0;
    int32_t p2 = 0;
    int32_t p3 = 0;
    std::string p4;
    RECORD(SkillDto, Record, "com.trelo.zizod.battle.msg.SkillDto", id, name, resId, icon, type, keepTime, colddown,
           cloneable, logicId, maxGrade, globalBuff, showBuff, grade, buffType, desc, capabilityValue1, capabilityGrow1,
           capabilityValue2, capabilityGrow2, aiPriority, p1, p2, p3, p4)
};

/// A hero's skill together with the hand types that trigger it.
struct PetSkillDto : Record {
    Ref<SkillDto> skill;
    Many<int32_t> skillTypes;
    int32_t needMoney = 0;
    int32_t needPoint = 0;
    std::string composeSkillName;
    std::string composeSkillPetIds; // heroes with whom it forms a combined skill, joined by ","
    RECORD(PetSkillDto, Record, "com.trelo.zizod.pet.msg.PetSkillDto", skill, skillTypes, needMoney, needPoint,
           composeSkillName, composeSkillPetIds)
};

} // namespace zizod
