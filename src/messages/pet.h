#pragma once

#include "messages/backpack.h"
#include "messages/card.h"
#include "messages/envelope.h"
#include "messages/equip.h"

namespace zizod {

/// A gear piece; a hero wears six of them to advance in quality.
struct RuneDto : Record {
    int32_t id = 0;
    std::string name;
    int32_t icon = 0;
    std::string bornDesc;
    int32_t heroGrade = 0;
    int32_t maxGrade = 0;
    int32_t costExp = 0;
    int32_t costMoney = 0;
    int32_t quality = 0;
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    Many<Ref<PackUnitDto>> createNeed; // what it is merged from; empty when it cannot be merged
    int32_t maxOverlay = 0;
    std::string uniqueId;
    int32_t exp = 0;
    int32_t updateExp = 0;
    int32_t grade = 0;
    int32_t index = 0; // 0 in the backpack, 1 to 6 while worn
    int32_t nextAttack = 0;
    int32_t nextHp = 0;
    int32_t nextArmor = 0;
    int32_t nextBackHp = 0;
    int32_t critAttack = 0;
    int32_t critHurt = 0;
    int32_t critDefend = 0;
    int32_t nextCritAttack = 0;
    int32_t nextCritHurt = 0;
    int32_t nextCritDefend = 0;
    int32_t flashtype = 0;
    RECORD(RuneDto, Record, "com.trelo.zizod.pet.msg.RuneDto", id, name, icon, bornDesc, heroGrade, maxGrade, costExp,
           costMoney, quality, attack, hp, armor, backHp, createNeed, maxOverlay, uniqueId, exp, updateExp, grade,
           index, nextAttack, nextHp, nextArmor, nextBackHp, critAttack, critHurt, critDefend, nextCritAttack,
           nextCritHurt, nextCritDefend, flashtype)
};

/// A stack of gear pieces.
struct PackRuneDto : PackUnitDto {
    Ref<RuneDto> rune;
    RECORD(PackRuneDto, PackUnitDto, "com.trelo.zizod.pet.msg.PackRuneDto", rune)
};

/// A hero's quality step and the six gear pieces that lead to the next.
struct PetQualityDto : Record {
    int32_t quality = 0;
    bool maxQuality = false;
    Many<Ref<PackRuneDto>> needRune;
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    RECORD(PetQualityDto, Record, "com.trelo.zizod.pet.msg.PetQualityDto", quality, maxQuality, needRune, attack, hp,
           armor, backHp)
};

/// A hero's stars and the fragments that the next one costs.
struct PetStarDto : Record {
    int32_t star = 0;
    Ref<PackUnitDto> needItem; // none at the top
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    int32_t maxStar = 0;
    RECORD(PetStarDto, Record, "com.trelo.zizod.pet.msg.PetStarDto", star, needItem, attack, hp, armor, backHp, maxStar)
};

/// A hero's affection for the player and the bonuses it brings.
struct CloseDto : Record {
    int32_t closeGrade = 0;
    int32_t closeExp = 0;
    int32_t fristPoint = 0; // the initiative that the hero adds
    int32_t maxCloseGrade = 0;
    int32_t closeQuality = 0;
    int32_t closeUpdateExp = 0;
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    int32_t critAttack = 0;
    int32_t critHurt = 0;
    int32_t critDefend = 0;
    int32_t next_attack = 0;
    int32_t next_hp = 0;
    int32_t next_armor = 0;
    int32_t next_backHp = 0;
    int32_t next_critAttack = 0;
    int32_t next_critHurt = 0;
    int32_t next_critDefend = 0;
    int32_t limitPetGrade = 0;
    RECORD(CloseDto, Record, "com.trelo.zizod.pet.msg.CloseDto", closeGrade, closeExp, fristPoint, maxCloseGrade,
           closeQuality, closeUpdateExp, attack, hp, armor, backHp, critAttack, critHurt, critDefend, next_attack,
           next_hp, next_armor, next_backHp, next_critAttack, next_critHurt, next_critDefend, limitPetGrade)
};

/// A hero's fate weapon: six fostered values, their caps, and the result that waits to be kept.
struct FateWeaponDto : GeneralResponse {
    std::string uniqueId;
    int32_t attack = 0;
    int32_t attackMax = 0;
    int32_t hp = 0;
    int32_t hpMax = 0;
    int32_t armor = 0;
    int32_t armorMax = 0;
    int32_t backHp = 0;
    int32_t backHpMax = 0;
    bool cacheing = false; // a result waits to be saved or cancelled
    int32_t fosterAttack = 0;
    int32_t fosterHp = 0;
    int32_t fosterArmor = 0;
    int32_t fosterBackHp = 0;
    bool noneFateWeapon = false;
    std::string name;
    std::string icon;
    int32_t critAttack = 0;
    int32_t critHp = 0;
    int32_t critArmor = 0;
    int32_t critBackHp = 0;
    int32_t critHurt = 0;
    int32_t critHurtMax = 0;
    int32_t critDef = 0;
    int32_t critDefMax = 0;
    int32_t fosterCritHurt = 0;
    int32_t fosterCritDef = 0;
    int32_t critHurtCrit = 0;
    int32_t critDefCrit = 0;
    bool max = false;
    int32_t lvLimit = 0;
    std::string stuff; // cost of the next rank, each "kind:item:count", joined by ","
    RECORD(FateWeaponDto, GeneralResponse, "com.trelo.zizod.pet.msg.FateWeaponDto", uniqueId, attack, attackMax, hp,
           hpMax, armor, armorMax, backHp, backHpMax, cacheing, fosterAttack, fosterHp, fosterArmor, fosterBackHp,
           noneFateWeapon, name, icon, critAttack, critHp, critArmor, critBackHp, critHurt, critHurtMax, critDef,
           critDefMax, fosterCritHurt, fosterCritDef, critHurtCrit, critDefCrit, max, lvLimit, stuff)
};

/// One hero.
struct PetDto : PackUnitDto {
    static constexpr int32_t ModelType_NONE = 0;
    static constexpr int32_t ModelType_ONE_PAIR = 1;
    static constexpr int32_t ModelType_TWO_PAIR = 2;
    static constexpr int32_t ModelType_THREE_OF_A_KIND = 3;
    static constexpr int32_t ModelType_STRAIGHT = 4;
    static constexpr int32_t ModelType_FLUSH = 5;
    static constexpr int32_t ModelType_FULL_HOUSE = 6;
    static constexpr int32_t ModelType_FOUR_OF_A_KIND = 7;
    static constexpr int32_t ModelType_STRAIGHT_FLUSH = 8;
    static constexpr int32_t ModelType_ROYAL_FLUSH = 9;
    static constexpr int32_t ModelType_JOKER = 10;

    static constexpr int32_t PetAttackType_General = 0;
    static constexpr int32_t PetAttackType_Far = 1;
    static constexpr int32_t PetAttackType_Near = 2;
    static constexpr int32_t PetAttackType_Magic = 3;

    static constexpr int32_t PassiveType_Unknown = 0;
    static constexpr int32_t PassiveType_Attack = 1;
    static constexpr int32_t PassiveType_Armor = 2;
    static constexpr int32_t PassiveType_Hp = 3;
    static constexpr int32_t PassiveType_BackHp = 4;
    static constexpr int32_t PassiveType_InitPower = 5;
    static constexpr int32_t PassiveType_SkillBackPower = 6;
    static constexpr int32_t PassiveType_RoundBackPower = 7;
    static constexpr int32_t PassiveType_BeAttackBackPower = 8;
    static constexpr int32_t PassiveType_CritAttack = 9;
    static constexpr int32_t PassiveType_CritHurt = 10;
    static constexpr int32_t PassiveType_CritDefend = 11;

    std::string uniqueId;
    int32_t exp = 0;
    int32_t hp = 0;
    int32_t grade = 0;
    int32_t updateExp = 0;
    bool disable = false;
    int32_t attackType = 0;
    std::string bornDesc;
    int32_t icon = 0;
    Ref<PetQualityDto> quality;
    Ref<PetStarDto> star;
    int32_t attack = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    Many<Ref<ZizodPackItemDto>> scrapGet; // fragments given instead when the hero is drawn again
    Many<Ref<ZizodPackItemDto>> scrapUse; // fragments needed to call the hero up
    Many<Ref<PetSkillDto>> skills;
    int32_t spine = 0;
    int32_t maxGrade = 0;
    int32_t sundry = 0; // the last sort key, lowest first
    int32_t baseAttack = 0;
    int32_t baseHp = 0;
    int32_t baseArmor = 0;
    int32_t baseBackHp = 0;
    int32_t starAllPowerful = 0; // universal fragments that make one of this hero's
    int32_t temple = 0;          // the camp, 1 to 4
    int32_t score = 0;           // the rating, from 1
    Ref<SkillDto> activeSkill;
    int32_t activeSkillPower = 0;
    std::string passiveSkillDesc;
    int32_t passiveSkillUnlockQuality = 0;
    int32_t passiveAttack = 0;
    int32_t passiveArmor = 0;
    int32_t passiveHp = 0;
    int32_t passiveBackHp = 0;
    int32_t passiveSkillType = 0;
    Many<int32_t> yokes; // ids of the hero's bonds
    std::string position;
    Ref<FateWeaponDto> fateWeapon;
    int32_t capability = 0;
    Many<Ref<ZizodPackItemDto>> closeItems;
    int32_t critAttack = 0;
    int32_t critHurt = 0;
    int32_t critDefend = 0;
    Ref<CloseDto> closeDto;
    Many<Ref<EquipDto>> equips;
    int32_t limitPlayerGrade = 0;
    RECORD(PetDto, PackUnitDto, "com.trelo.zizod.pet.msg.PetDto", uniqueId, exp, hp, grade, updateExp, disable,
           attackType, bornDesc, icon, quality, star, attack, armor, backHp, scrapGet, scrapUse, skills, spine,
           maxGrade, sundry, baseAttack, baseHp, baseArmor, baseBackHp, starAllPowerful, temple, score, activeSkill,
           activeSkillPower, passiveSkillDesc, passiveSkillUnlockQuality, passiveAttack, passiveArmor, passiveHp,
           passiveBackHp, passiveSkillType, yokes, position, fateWeapon, capability, closeItems, critAttack, critHurt,
           critDefend, closeDto, equips, limitPlayerGrade)
};

/// One of the player's teams.
struct PetTeamDto : GeneralResponse {
    static constexpr int32_t TeamIndex_Main = 0, TeamIndex_Expedition = 1, TeamIndex_Rival = 2, TeamIndex_Rush = 3;

    int32_t teamIndex = 0;
    Many<Ref<PetDto>> teamMemberDtos; // by slot; an empty slot holds none
    RECORD(PetTeamDto, GeneralResponse, "com.trelo.zizod.pet.msg.PetTeamDto", teamIndex, teamMemberDtos)
};

/// All teams of the player.
struct AllTeamDto : GeneralResponse {
    Many<Ref<PetTeamDto>> teams;
    RECORD(AllTeamDto, GeneralResponse, "com.trelo.zizod.pet.msg.AllTeamDto", teams)
};

/// The player's heroes and teams, asked for once after the login.
struct MyPets : GeneralResponse {
    Ref<AllTeamDto> teams;
    Ref<ListDto> pets; // of PetDto
    RECORD(MyPets, GeneralResponse, "com.trelo.zizod.pet.msg.MyPets", teams, pets)
};

/// Answer to advancing a hero's quality.
struct EvolveDto : GeneralResponse {
    Ref<PetDto> petDto;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(EvolveDto, GeneralResponse, "com.trelo.zizod.pet.msg.EvolveDto", petDto, petOrItemDto)
};

/// Answer to giving a hero another star.
struct UpgradeStarDto : GeneralResponse {
    Ref<PetDto> petDto;
    Ref<BackpackChangeDto> backpackChange;
    RECORD(UpgradeStarDto, GeneralResponse, "com.trelo.zizod.pet.msg.UpgradeStarDto", petDto, backpackChange)
};

/// Answer to putting gear on a hero.
struct WearRuneDto : GeneralResponse {
    Ref<PetDto> petDto;
    Ref<BackpackChangeDto> backpackChange;
    RECORD(WearRuneDto, GeneralResponse, "com.trelo.zizod.pet.msg.WearRuneDto", petDto, backpackChange)
};

/// Answer to raising a hero's skills.
struct UpdateSkillDto : GeneralResponse {
    Ref<PetDto> petDto;
    Ref<BackpackChangeDto> backpackChange;
    RECORD(UpdateSkillDto, GeneralResponse, "com.trelo.zizod.pet.msg.UpdateSkillDto", petDto, backpackChange)
};

/// Answer to enchanting a gear piece.
struct UpgradeRuneDto : GeneralResponse {
    Ref<PackRuneDto> runeDto;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(UpgradeRuneDto, GeneralResponse, "com.trelo.zizod.pet.msg.UpgradeRuneDto", runeDto, petOrItemDto)
};

/// A team after a hero has left it.
struct LeaveTeamDto : GeneralResponse {
    Ref<PetTeamDto> team;
    Ref<BackpackChangeDto> backpackChange;
    RECORD(LeaveTeamDto, GeneralResponse, "com.trelo.zizod.pet.msg.LeaveTeamDto", team, backpackChange)
};

/// A skill's next level and its price.
struct PreUpdateSkillDto : GeneralResponse {
    Ref<SkillDto> nextSkill;
    int32_t needMoney = 0;
    int32_t needPoint = 0;
    RECORD(PreUpdateSkillDto, GeneralResponse, "com.trelo.zizod.pet.msg.PreUpdateSkillDto", nextSkill, needMoney,
           needPoint)
};

/// Answer to choosing the default hero.
struct SelectDefaultPetDto : GeneralResponse {
    int32_t ownDefaultPet = 0;
    RECORD(SelectDefaultPetDto, GeneralResponse, "com.trelo.zizod.pet.msg.SelectDefaultPetDto", ownDefaultPet)
};

} // namespace zizod
