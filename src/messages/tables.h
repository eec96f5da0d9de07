/*
 * Holds the rows of the game's fixed tables as plain records, and DataCacheDto as the single
 * answer that carries lists of them. A row type derives from Record and passes its fields to
 * RECORD, which sees only what is named in its arguments, so a new field has to be added in both
 * places. The constants beside the fields stay out of that list. Some rows pack several values
 * into one text with separators that differ between rows, so the reader of a row must split it by
 * that field's own rule.
 */
#pragma once

#include "messages/backpack.h"
#include "messages/config.h"
#include "messages/contest.h"
#include "messages/envelope.h"
#include "messages/fashion.h"

namespace zizod {

/// One level of the player.
struct StaticPlayerGrade : Record {
    int32_t id = 0;
    int32_t updateExp = 0;
    int32_t totalExp = 0;
    int32_t maxStrength = 0;
    int32_t maxPetCount = 0;
    int32_t maxFriend = 0;
    int32_t maxPower = 0;
    RECORD(StaticPlayerGrade, Record, "com.trelo.zizod.data.StaticPlayerGrade", id, updateExp, totalExp, maxStrength,
           maxPetCount, maxFriend, maxPower)
};

/// One step of the tutorial; the steps of a group arrive in their order.
struct StaticNewbieStep : Record {
    int32_t id = 0;
    // The order of a group's steps is their place in DataCacheDto::newbies, so code that collects
    // the steps by group must keep them in the sequence in which they came.
    int32_t group = 0;
    std::string triggerPathName;
    int32_t padding = 0;
    std::string content;
    std::string nickName;
    std::string icon;
    std::string stepDesc;
    RECORD(StaticNewbieStep, Record, "com.trelo.zizod.data.StaticNewbieStep", id, group, triggerPathName, padding,
           content, nickName, icon, stepDesc)
};

/// One VIP level.
struct StaticVip : Record {
    // These numbers are the keys used inside logicValue, so they must agree with the tables' data;
    // renumbering one would make existing texts grant a different privilege.
    static constexpr int32_t VipLogic_Null = 0;
    static constexpr int32_t VipLogic_BuyStrengthItemTimes = 1;
    static constexpr int32_t VipLogic_IncMaxStrength = 2;
    static constexpr int32_t VipLogic_RivalQuota = 3;
    static constexpr int32_t VipLogic_StoreDiscount = 4;
    static constexpr int32_t VipLogic_BossInstanceCount = 5;
    static constexpr int32_t VipLogic_AlchemyMaxQuota = 6;
    static constexpr int32_t VipLogic_FreeAlchemyMaxQuota = 7;
    static constexpr int32_t VipLogic_EquipInstancePayQuota = 8;
    static constexpr int32_t VipLogic_PartyInstanceQuota = 9;
    static constexpr int32_t VipLogic_BossInstanceBuyTimes = 10;
    static constexpr int32_t VipLogic_ExpeditionRefreshCount = 11;
    static constexpr int32_t VipLogic_ManyTimesClearInstance = 12;
    static constexpr int32_t VipLogic_WorldBossInspireCount = 13;
    static constexpr int32_t VipLogic_PvpMatchMaxBuyLife = 14;
    static constexpr int32_t VipLogic_HeroSkillBatchUp = 15;
    static constexpr int32_t VipLogic_UnlockGoblinStore = 16;
    static constexpr int32_t VipLogic_UnlockOccultStore = 17;
    static constexpr int32_t VipLogic_BuyStrengthMaxTimes = 18;
    static constexpr int32_t VipLogic_BatchFosterGodSoulCount = 19;
    static constexpr int32_t VipLogic_PartyInstanceBuyQuota = 20;

    // Level 0 has id 1 and level 5 has id 6. VipDto::id is shifted in the same way, so the two ids
    // compare directly, while a plain level needs 1 added first.
    int32_t id = 0; // the level plus 1
    std::string name;
    int32_t needBuyPoint = 0;
    // For example, "14:3,16:1" gives VipLogic_PvpMatchMaxBuyLife the value 3 and
    // VipLogic_UnlockGoblinStore the value 1.
    std::string logicValue; // privileges, each "VipLogic:value", joined by ","
    std::string desc;
    int32_t lv = 0;
    std::string lvlimit;
    RECORD(StaticVip, Record, "com.trelo.zizod.data.StaticVip", id, name, needBuyPoint, logicValue, desc, lv, lvlimit)
};

/// The text of a star condition; "{0}" takes its value.
struct StaticConditionDesc : Record {
    int32_t id = 0;
    // With the value 5, a text such as "Win in {0} rounds" is shown as "Win in 5 rounds".
    std::string desc;
    RECORD(StaticConditionDesc, Record, "com.trelo.zizod.data.StaticConditionDesc", id, desc)
};

/// An entry of the help window.
struct StaticHelpInfo : Record {
    static constexpr int32_t HelpInfoType_PlyaerVideo = 0, HelpInfoType_OpenUI = 1;

    int32_t id = 0;
    int32_t icon = 0;
    // Takes a HelpInfoType value. The default 0 is also HelpInfoType_PlyaerVideo, so a row whose
    // type was not set looks like a video entry.
    int32_t type = 0;
    int32_t unlockInstance = 0;
    int32_t videoId = 0;
    RECORD(StaticHelpInfo, Record, "com.trelo.zizod.data.StaticHelpInfo", id, icon, type, unlockInstance, videoId)
};

/// A bond between heroes.
struct StaticYoke : Record {
    int32_t id = 0;
    std::string name;
    // "101:102:103" names three heroes. StaticRecommendHero::heroId joins its ids with ","
    // instead, so one splitter can't serve both.
    std::string heroIds; // joined by ":"
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    std::string desc;
    int32_t critAttack = 0;
    int32_t critHurt = 0;
    int32_t critDefend = 0;
    RECORD(StaticYoke, Record, "com.trelo.zizod.data.StaticYoke", id, name, heroIds, attack, hp, armor, backHp, desc,
           critAttack, critHurt, critDefend)
};

/// A way of fostering a fate weapon.
struct StaticFateWeaponFoster : Record {
    static constexpr int32_t CritObj_odds = 0, CritObj_power = 1, CritObj_isAffect = 2;

    int32_t id = 0;
    std::string name;
    // Split at "," first and at ":" second: "1:20:5,1:21:2" is two costs, 5 of item 20 and 2 of
    // item 21, both of kind 1.
    std::string fosterPay; // costs, each "kind:item:count", joined by ","
    // From here to critDef the figures are texts, unlike the plain numbers of StaticYoke, so they
    // can't be added to a hero's figures without being parsed.
    std::string attack;
    std::string hp;
    std::string armor;
    std::string backHp;
    std::string crit;
    std::string critHurt;
    std::string critDef;
    Many<Value> critList;
    RECORD(StaticFateWeaponFoster, Record, "com.trelo.zizod.data.StaticFateWeaponFoster", id, name, fosterPay, attack,
           hp, armor, backHp, crit, critHurt, critDef, critList)
};

/// A group of recommended heroes.
struct StaticRecommendHero : Record {
    static constexpr int32_t Type_ATTACK = 0, Type_DEF = 1, Type_CURE = 2, Type_ASSIST = 3;

    int32_t id = 0;
    // Takes a Type value. The default 0 equals Type_ATTACK, so an unset type can't be told from an
    // attack group.
    int32_t type = 0;
    std::string heroId; // joined by ","
    int32_t uiType = 0; // 0 from the hero book, 1 from the contest's heroes
    RECORD(StaticRecommendHero, Record, "com.trelo.zizod.data.StaticRecommendHero", id, type, heroId, uiType)
};

/// A recommended line-up.
struct StaticRecommendLineup : Record {
    static constexpr int32_t LineupType_NON = 0;
    static constexpr int32_t LineupType_PowerAttack = 1;
    static constexpr int32_t LineupType_Control = 2;
    static constexpr int32_t LineupType_Bounce = 3;
    static constexpr int32_t LineupType_ControlCard = 4;

    int32_t id = 0;
    std::string title;
    std::string heroId;
    std::string desc;
    int32_t uiType = 0;
    // Takes a LineupType value; here the default 0 is LineupType_NON, so an unset type doesn't
    // pass for one of the real kinds.
    int32_t type = 0;
    RECORD(StaticRecommendLineup, Record, "com.trelo.zizod.data.StaticRecommendLineup", id, title, heroId, desc, uiType,
           type)
};

/// The bonuses of an equipment set by the number of pieces worn.
struct StaticEquipSet : Record {
    int32_t id = 0;
    // The digit after "set" is the number of pieces worn, so set2Attack belongs to two pieces and
    // set4Attack to four.
    int32_t set2Attack = 0;
    int32_t set2Hp = 0;
    int32_t set2Armor = 0;
    int32_t set3Attack = 0;
    int32_t set3Hp = 0;
    int32_t set3Armor = 0;
    int32_t set4Attack = 0;
    int32_t set4Hp = 0;
    int32_t set4Armor = 0;
    int32_t set2BackHp = 0;
    int32_t set3BackHp = 0;
    int32_t set4BackHp = 0;
    RECORD(StaticEquipSet, Record, "com.trelo.zizod.data.StaticEquipSet", id, set2Attack, set2Hp, set2Armor, set3Attack,
           set3Hp, set3Armor, set4Attack, set4Hp, set4Armor, set2BackHp, set3BackHp, set4BackHp)
};

/// All static tables of the game, asked for once in a run.
struct DataCacheDto : GeneralResponse {
    // The tables are lists, while configDto and contestStaticPet are single records.
    // StaticEquipSet has no field of its own here.
    Many<Ref<StaticPlayerGrade>> grades;
    Many<Ref<StaticNewbieStep>> newbies;
    Many<Ref<StaticPlayerRole>> playerRoles;
    Ref<ZizodConfigDto> configDto;
    Many<Ref<StaticVip>> vip;
    Many<Ref<StaticConditionDesc>> conditionDesc;
    Many<Ref<StaticHelpInfo>> helpInfo;
    Many<Ref<StaticYoke>> yokes;
    Many<Ref<ZizodItemDto>> items;
    Many<Ref<StaticFateWeaponFoster>> fateWeaponFoster;
    Many<Ref<StaticRecommendHero>> recommendHero;
    Many<Ref<StaticRecommendLineup>> recommendLineup;
    Ref<ContestStaticPetDto> contestStaticPet;
    RECORD(DataCacheDto, GeneralResponse, "com.trelo.zizod.msg.DataCacheDto", grades, newbies, playerRoles, configDto,
           vip, conditionDesc, helpInfo, yokes, items, fateWeaponFoster, recommendHero, recommendLineup,
           contestStaticPet)
};

} // namespace zizod
