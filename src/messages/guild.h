/*
 * Declares the data that passes between server and game for guilds: members and applications,
 * bosses and their booty, the feast, hero trainers, dice and research. The structs hold fields and
 * constants but no logic of their own, and each ends in a RECORD line that names its base, its
 * wire name and its own fields. Larger records nest smaller ones, either typed, as a booty unit
 * holds its PackUnitDto, or through ListDto, where only a comment may tell the element type.
 * States and kinds travel as plain int32_t, to be compared with the constants beside them.
 */
#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/envelope.h"

namespace zizod {

/// A member of a guild.
struct SociatyMemberDto : GeneralResponse {
    std::string id;
    std::string nickname;
    int32_t grade = 0;
    // Text, not a number: compare it with the string "0". The initial empty string is not equal to
    // "0" and so does not mean online.
    std::string lastLoginTime; // "0" while online
    int32_t roleId = 0;
    int32_t contribute = 0;
    // Takes the PostType values declared in SociatyDto. Chairman is 0, which is also the initial
    // value, so a 0 alone does not show that the post was filled in.
    int32_t post = 0;
    Ref<BattleMemberDto> battleMemberDto;
    Ref<ListDto> experienceDto; // of ExperienceDto
    // The macro knows only the names it is given, so a field added above must be added to this
    // list as well. Inherited fields are left to the base named as the second argument.
    RECORD(SociatyMemberDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyMemberDto", id, nickname, grade,
           lastLoginTime, roleId, contribute, post, battleMemberDto, experienceDto)
};

/// A guild.
struct SociatyDto : GeneralResponse {
    static constexpr int32_t PostType_CHAIRMAN = 0, PostType_HUFA = 1, PostType_PATRIARCH = 2, PostType_RECRUIT = 3;

    std::string id;
    std::string name;
    int32_t grade = 0;
    int32_t exp = 0;
    std::string founder;
    std::string foundDate;
    int32_t memberLimit = 0;
    std::string placard;
    // ListDto does not show its element type, so the compiler cannot catch a reader that expects
    // another record. For other guilds take the number of members from memberCount, not from this
    // list.
    Ref<ListDto> memberDto; // of SociatyMemberDto; filled for the player's own guild
    // Spelled "per" here but "pet" in the other guild records; the RECORD list below uses the same
    // spelling, so the two must change together.
    Ref<PetOrItemDto> perOrItemDto;
    int32_t expLimit = 0;
    int32_t rank = 0;
    bool applyJoin = false;
    int32_t memberCount = 0;
    int32_t icon = 0;
    RECORD(SociatyDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyDto", id, name, grade, exp, founder,
           foundDate, memberLimit, placard, memberDto, perOrItemDto, expLimit, rank, applyJoin, memberCount, icon)
};

/// An application to the player's guild.
struct SociatyApplyJoinDto : GeneralResponse {
    std::string id;
    std::string name;
    int32_t grade = 0;
    int32_t capability = 0;
    int32_t roleId = 0;
    // These four fields are repeated one by one in SociatyBossRankDto instead of sharing a struct,
    // so a change to them has to be made in both places.
    bool is_zelt_vip = false;
    bool is_zelt_year_vip = false;
    bool is_super_zelt_vip = false;
    int32_t zelt_vip_level = 0;
    RECORD(SociatyApplyJoinDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyApplyJoinDto", id, name, grade,
           capability, roleId, is_zelt_vip, is_zelt_year_vip, is_super_zelt_vip, zelt_vip_level)
};

/// Something has happened in the player's guild.
struct SociatyNotify : Record {
    // Values of type. A change of post is 0, the same as the initial value of type.
    static constexpr int32_t TYPE_CHANGEPOST = 0;
    static constexpr int32_t TYPE_EXPEL = 1;
    static constexpr int32_t TYPE_JOIN = 2;
    static constexpr int32_t TYPE_DISBAND = 3;
    static constexpr int32_t TYPE_CHANGE_PLACARD = 4;
    static constexpr int32_t TYPE_OPEN_BOSS = 5;

    int32_t type = 0;
    std::string msg;
    RECORD(SociatyNotify, Record, "com.trelo.zizod.sociaty.msg.SociatyNotify", type, msg)
};

/// A guild boss.
struct SociatyBossDto : GeneralResponse {
    // Values of state. Over and Die are separate, so a test for one does not catch the other.
    static constexpr int32_t SociatyBossState_Gray = 0;
    static constexpr int32_t SociatyBossState_Lock = 1;
    static constexpr int32_t SociatyBossState_Plan = 2;
    static constexpr int32_t SociatyBossState_Opening = 3;
    static constexpr int32_t SociatyBossState_Over = 4;
    static constexpr int32_t SociatyBossState_Die = 5;

    int32_t bossId = 0;
    std::string name;
    int32_t lv = 0;
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t maxhp = 0;
    int32_t adviceNumber = 0;
    int32_t adviceLv = 0;
    int32_t backdrop = 0;
    int32_t state = 0;
    // What is left, not a time of day: 90 means a minute and a half from when the value was
    // current. A countdown must therefore subtract the time that has passed since then. The same
    // goes for openingTime.
    int32_t planTime = 0; // seconds of preparation left
    std::string limitDesc;
    Many<Value> skills;
    int32_t spine = 0;
    std::string bossInfo;
    int32_t damage = 0;
    int32_t rank = 0;
    bool inspire = false;
    int32_t count = 0;
    int32_t countLimit = 0;
    std::string inspireDeplete;
    bool booty = false;
    std::string rewardInfo;
    std::string rewardTitle;
    int32_t sociatyLvLimit = 0;
    int32_t spineX = 0;
    int32_t spineY = 0;
    // 100 leaves the figure at its own size and 150 makes it half as large again, so divide by
    // 100.0 rather than 100: as integers, 150 / 100 would give 1. The initial 0 would scale the
    // figure to nothing.
    int32_t spineZoon = 0;   // the figure's scale in percent
    int32_t openingTime = 0; // seconds of fighting left
    RECORD(SociatyBossDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyBossDto", bossId, name, lv, attack, hp,
           maxhp, adviceNumber, adviceLv, backdrop, state, planTime, limitDesc, skills, spine, bossInfo, damage, rank,
           inspire, count, countLimit, inspireDeplete, booty, rewardInfo, rewardTitle, sociatyLvLimit, spineX, spineY,
           spineZoon, openingTime)
};

/// A row of a guild boss's damage board.
struct SociatyBossRankDto : GeneralResponse {
    std::string playerId;
    int32_t rank = 0;
    std::string name;
    int32_t damage = 0;
    int32_t roleId = 0;
    int32_t damageLimit = 0;
    int32_t lv = 0;
    bool is_zelt_vip = false;
    bool is_zelt_year_vip = false;
    bool is_super_zelt_vip = false;
    int32_t zelt_vip_level = 0;
    RECORD(SociatyBossRankDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyBossRankDto", playerId, rank, name,
           damage, roleId, damageLimit, lv, is_zelt_vip, is_zelt_year_vip, is_super_zelt_vip, zelt_vip_level)
};

/// A piece of booty that waits to be handed out.
struct SociatyBossRewardUnitDto : GeneralResponse {
    // Kinds of booty. They do not apply to unitId, which tells the waiting piece itself apart from
    // others.
    static constexpr int32_t PackType_Item = 0;
    static constexpr int32_t PackType_Pet = 1;
    static constexpr int32_t PackType_Equip = 2;
    static constexpr int32_t PackType_Rune = 3;
    static constexpr int32_t PackType_Role = 4;

    int32_t unitId = 0;
    Ref<PackUnitDto> packUnit;
    RECORD(SociatyBossRewardUnitDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyBossRewardUnitDto", unitId,
           packUnit)
};

/// A line in the log of booty handed out.
struct RewardAllotRecodeDto : GeneralResponse {
    std::string name;
    std::string items;
    std::string data;
    RECORD(RewardAllotRecodeDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.RewardAllotRecodeDto", name, items, data)
};

/// The end of a fight against a guild boss.
struct SociatyBossRewardResult : RewardResult {
    std::string bossName;
    int32_t damage = 0;
    int32_t money = 0;
    // Only the three fields added here are listed; those of RewardResult come in through the base,
    // which must be the same type in the struct's head and in this line.
    RECORD(SociatyBossRewardResult, RewardResult, "com.trelo.zizod.sociaty.msg.SociatyBossRewardResult", bossName,
           damage, money)
};

/// A drink of the guild's feast.
struct StaticHappinessGain : Record {
    int32_t id = 0;
    std::string name;
    int32_t happiness = 0;
    int32_t sociatyExp = 0;
    int32_t contribute = 0;
    // Splitting at the colons gives three parts, the last being the amount: in "a:b:50" it is the
    // text "50", which still has to be turned into a number.
    std::string payStr; // "kind:currency:amount"
    int32_t count = 0;
    RECORD(StaticHappinessGain, Record, "com.trelo.zizod.data.StaticHappinessGain", id, name, happiness, sociatyExp,
           contribute, payStr, count)
};

/// A drink on offer and how many of it the player may still have.
struct DrinkRecordDto : GeneralResponse {
    Ref<StaticHappinessGain> drinkGain;
    // Belongs to this player's offer, while drinkGain describes the drink itself; what is left is
    // therefore read here and not from the drink's count.
    int32_t surplus = 0;
    RECORD(DrinkRecordDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.DrinkRecordDto", drinkGain, surplus)
};

/// The reward of one step of the feast.
struct HappinessRwardItemsDto : GeneralResponse {
    int32_t happinessValue = 0;
    Many<Ref<PackUnitDto>> items;
    RECORD(HappinessRwardItemsDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.HappinessRwardItemsDto",
           happinessValue, items)
};

/// The guild's feast.
struct SociatyDrinkDto : GeneralResponse {
    int32_t happiness = 0;
    // Split at "," first and at ":" second: "100:x,200:y" gives two steps, with thresholds 100 and
    // 200. An empty string holds no step, so check for it before reading a pair.
    std::string happinessPace; // steps, each "threshold:taken", joined by ","
    int32_t contribute = 0;
    int32_t exp = 0;
    int32_t expLimit = 0;
    int32_t happinessLimit = 0;
    Ref<ListDto> drinkRecord; // of DrinkRecordDto
    int32_t lv = 0;
    Ref<ListDto> rewardInfo; // of HappinessRwardItemsDto
    RECORD(SociatyDrinkDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyDrinkDto", happiness, happinessPace,
           contribute, exp, expLimit, happinessLimit, drinkRecord, lv, rewardInfo)
};

/// Answer to claiming a step of the feast.
struct DrinkRewardDto : GeneralResponse {
    std::string happinessPace;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(DrinkRewardDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.DrinkRewardDto", happinessPace, petOrItemDto)
};

/// One of the guild's hero trainers.
struct SociatyTrainerDto : GeneralResponse {
    // Values of state. Closed is 2 here but 0 in SociatyTechInfoDto, so the constants of the two
    // records cannot stand in for each other.
    static constexpr int32_t TrainersState_EMPTY = 0, TrainersState_TRAINING = 1, TrainersState_CLOSE = 2;

    int32_t id = 0;
    std::string name;
    int32_t count = 0;
    int32_t countLimit = 0;
    int32_t time = 0;
    int32_t state = 0;
    std::string normalPay;
    std::string doublePay;
    std::string quickPay;
    int32_t gainExp = 0;
    std::string trainerPetId;
    std::string info;
    int32_t spine = 0;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(SociatyTrainerDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyTrainerDto", id, name, count,
           countLimit, time, state, normalPay, doublePay, quickPay, gainExp, trainerPetId, info, spine, petOrItemDto)
};

/// All hero trainers of the guild.
struct SociatyTrainerListDto : GeneralResponse {
    Ref<ListDto> listDto;
    // Separate from the petOrItemDto that each SociatyTrainerDto has; reading one does not cover
    // the other.
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(SociatyTrainerListDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyTrainerListDto", listDto,
           petOrItemDto)
};

/// The guild's game of dice.
struct SociatyDiceDto : GeneralResponse {
    static constexpr int32_t DiceState_NON = 0, DiceState_DICEING = 1;

    int32_t state = 0;
    int32_t diceCount = 0;
    int32_t diceLimit = 0;
    int32_t rethrowCount = 0;
    // The elements are generic values, so the declaration does not say what they hold; the same is
    // true of dicePoints.
    Many<Value> rewardItems;
    Many<Value> dicePoints;
    std::string rethrowPay;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(SociatyDiceDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyDiceDto", state, diceCount, diceLimit,
           rethrowCount, rewardItems, dicePoints, rethrowPay, petOrItemDto)
};

/// A way of contributing to a guild's research.
struct SociatyTechContributeDto : GeneralResponse {
    int32_t id = 0;
    int32_t type = 0;
    std::string name;
    int32_t addTechExp = 0;
    int32_t addSociatyExp = 0;
    // A list of values, unlike the single string of the same name in StaticHappinessGain, so code
    // that splits that string cannot be used on this field as a whole.
    Many<Value> payStr;
    RECORD(SociatyTechContributeDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyTechContributeDto", id, type,
           name, addTechExp, addSociatyExp, payStr)
};

/// One field of a guild's research.
struct SociatyTechInfoDto : GeneralResponse {
    // Values of state. Unlocked and open are different steps, and both are non-zero, so a bare
    // test against 0 tells only closed from the rest.
    static constexpr int32_t TechState_CLOSE = 0, TechState_UNLOCK = 1, TechState_OPEN = 2;

    int32_t id = 0;
    std::string name;
    int32_t lv = 0;
    int32_t exp = 0;
    int32_t expLimit = 0;
    int32_t currentCount = 0;
    int32_t nextLvCount = 0;
    Ref<ListDto> techContribute;
    std::string tips;
    int32_t typeId = 0;
    int32_t state = 0;
    int32_t icon = 0;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(SociatyTechInfoDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.SociatyTechInfoDto", id, name, lv, exp,
           expLimit, currentCount, nextLvCount, techContribute, tips, typeId, state, icon, petOrItemDto)
};

} // namespace zizod
