#pragma once

#include "messages/card.h"
#include "messages/envelope.h"

namespace zizod {

/// The base of what each kind of battle gives at its end; the result window goes by the kind.
struct RewardResult : GeneralResponse {
    RECORD(RewardResult, GeneralResponse, "com.trelo.zizod.battle.msg.RewardResult")
};

/// The base of the two kinds of round.
struct RoundResult : GeneralResponse {
    RECORD(RoundResult, GeneralResponse, "com.trelo.zizod.battle.msg.RoundResult")
};

/// The base of every skill's effect; the kind chooses how it is played.
struct SkillResult : Record {
    int32_t skillId = 0;
    RECORD(SkillResult, Record, "com.trelo.zizod.battle.msg.SkillResult", skillId)
};

/// A buff or debuff in force.
struct SkillBuffDto : Record {
    int32_t skillId = 0;
    std::string petId; // the hero that carries it, "0" for the leader
    int32_t restTime = 0;
    bool ban = false;
    RECORD(SkillBuffDto, Record, "com.trelo.zizod.battle.msg.SkillBuffDto", skillId, petId, restTime, ban)
};

/// One use of a skill by a hero.
struct ActiveSkillResult : GeneralResponse {
    std::string petId;
    std::string composeWith; // the partner of a combined skill, or empty
    Ref<SkillResult> skillResult;
    Many<Ref<SkillBuffDto>> myBuffs; // all buffs of the user's side after it; missing: no change
    Many<Ref<SkillBuffDto>> antiBuffs;
    RECORD(ActiveSkillResult, GeneralResponse, "com.trelo.zizod.battle.msg.ActiveSkillResult", petId, composeWith,
           skillResult, myBuffs, antiBuffs)
};

/// An active skill that was used, with the power left after it.
struct ActiveSkillResult2 : ActiveSkillResult {
    int32_t currentPower = 0;
    Many<std::string> validSkills;
    RECORD(ActiveSkillResult2, ActiveSkillResult, "com.trelo.zizod.battle.msg.ActiveSkillResult2", currentPower,
           validSkills)
};

/// A side's skills and buffs at the start of its turn.
struct SkillStatusResult : Record {
    Many<Ref<ActiveSkillResult>> mySkillResults;
    Many<Ref<SkillBuffDto>> myBuffs;
    bool banAction = false; // the side may not act in this round
    bool angry = false;
    Many<std::string> validActiveSkills;
    int32_t currentPower = 0;
    RECORD(SkillStatusResult, Record, "com.trelo.zizod.battle.msg.SkillStatusResult", mySkillResults, myBuffs,
           banAction, angry, validActiveSkills, currentPower)
};

/// One hero as it fights.
struct BattleMemberUnitDto : Record {
    int32_t id = 0;
    std::string name;
    int32_t icon = 0;
    int32_t grade = 0;
    int32_t quality = 0;
    int32_t temple = 0;
    int32_t score = 0;
    int32_t attackType = 0;
    Many<Ref<PetSkillDto>> skills;
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    std::string uniqueId;
    int32_t spine = 0;
    int32_t petStar = 0;
    int32_t aiAttack = 0;
    Ref<SkillDto> activeSkill;
    int32_t activeSkillPower = 0;
    std::string passiveSkillDesc;
    int32_t passiveSkillUnlockQuality = 0;
    int32_t passiveAttack = 0;
    int32_t passiveArmor = 0;
    int32_t passiveHp = 0;
    int32_t passiveBackHp = 0;
    int32_t passiveSkillType = 0;
    RECORD(BattleMemberUnitDto, Record, "com.trelo.zizod.battle.msg.BattleMemberUnitDto", id, name, icon, grade,
           quality, temple, score, attackType, skills, attack, hp, armor, backHp, uniqueId, spine, petStar, aiAttack,
           activeSkill, activeSkillPower, passiveSkillDesc, passiveSkillUnlockQuality, passiveAttack, passiveArmor,
           passiveHp, passiveBackHp, passiveSkillType)
};

/// One side of a battle; outside battles, a player's line-up card.
struct BattleMemberDto : GeneralResponse {
    static constexpr int32_t AILevel_Low = 0, AILevel_Middle = 1, AILevel_High = 2;

    std::string id;
    int32_t grade = 0;
    std::string name;
    std::string desc;
    int32_t icon = 0;
    int32_t currentHp = 0;
    int32_t maxHp = 0;
    int32_t power = 0;
    Many<Ref<ZizodDto>> pokers; // the hand: four slots, none where empty
    Many<Ref<BattleMemberUnitDto>> units;
    Many<Ref<SkillDto>> extraSkills;
    Ref<SkillStatusResult> skillStatusResult;
    int32_t joinRestTime = 0;
    int32_t maxPower = 0;
    int32_t spine = 0; // the leader's figure; 0: that of the first hero
    int32_t capability = 0;
    bool canChangeJoker = false; // the side may use active skills in this round
    int32_t aiLevel = 0;
    Many<int32_t> lockZizodIndexs;
    bool hiddenZizod = false;
    int32_t oneHitKillRound = 0; // on the enemy's side, the round limit; 0: none
    int32_t priority = 0;
    bool is_zelt_vip = false;
    bool is_zelt_year_vip = false;
    bool is_super_zelt_vip = false;
    int32_t zelt_vip_level = 0;
    RECORD(BattleMemberDto, GeneralResponse, "com.trelo.zizod.battle.msg.BattleMemberDto", id, grade, name, desc, icon,
           currentHp, maxHp, power, pokers, units, extraSkills, skillStatusResult, joinRestTime, maxPower, spine,
           capability, canChangeJoker, aiLevel, lockZizodIndexs, hiddenZizod, oneHitKillRound, priority, is_zelt_vip,
           is_zelt_year_vip, is_super_zelt_vip, zelt_vip_level)
};

/// The whole state of a battle; it always travels as one of its kinds.
struct AbstractBattleDto : GeneralResponse {
    std::string id;
    int32_t roundIndex = 0;
    Ref<BattleMemberDto> myMember;
    Ref<BattleMemberDto> antiMember;
    Many<Ref<ZizodDto>> tablePokers;  // 25 cells row by row, none where empty
    Ref<RoundResult> lastRoundResult; // on resuming: the round to replay on lastRoundBattle
    Ref<AbstractBattleDto> lastRoundBattle;
    Many<int32_t> banPoint; // cells on which no card may be placed
    Many<Value> banZizod;
    RECORD(AbstractBattleDto, GeneralResponse, "com.trelo.zizod.battle.msg.AbstractBattleDto", id, roundIndex, myMember,
           antiMember, tablePokers, lastRoundResult, lastRoundBattle, banPoint, banZizod)
};

/// A campaign battle against one wave of a stage.
struct PveBattleDto : AbstractBattleDto {
    int32_t battleId = 0;
    int32_t instanceId = 0;
    int32_t monsterIndex = 0;
    int32_t monsterCount = 0;
    std::string towRate; // two-star conditions, each "condition,state", joined by ";"
    std::string threeRate;
    RECORD(PveBattleDto, AbstractBattleDto, "com.trelo.zizod.battle.msg.PveBattleDto", battleId, instanceId,
           monsterIndex, monsterCount, towRate, threeRate)
};

/// A battle that the server plays against a stored line-up or a boss.
struct PvpBattleDto : AbstractBattleDto {
    static constexpr int32_t PvpBattleType_Normal = 0;
    static constexpr int32_t PvpBattleType_Arena = 1;
    static constexpr int32_t PvpBattleType_ArenaRevenge = 2;
    static constexpr int32_t PvpBattleType_Rival = 3;
    static constexpr int32_t PvpBattleType_RivalRevenge = 4;
    static constexpr int32_t PvpBattleType_PvpMatch = 5;
    static constexpr int32_t PvpBattleType_WorldBoss = 6;
    static constexpr int32_t PvpBattleType_Expedition = 7;
    static constexpr int32_t PvpBattleType_PartyInstance = 8;
    static constexpr int32_t PvpBattleType_SociatyBoss = 9;
    static constexpr int32_t PvpBattleType_TeamBattle = 10;
    static constexpr int32_t PvpBattleType_PvpQualifying = 11;

    int32_t type = 0;
    RECORD(PvpBattleDto, AbstractBattleDto, "com.trelo.zizod.battle.msg.PvpBattleDto", type)
};

/// A real-time battle between two players; both get the same record, so either may be antiMember.
struct Pvp2BattleDto : AbstractBattleDto {
    static constexpr int32_t Pvp2BattleType_Random = 0;
    static constexpr int32_t Pvp2BattleType_PvpMatch = 1;
    static constexpr int32_t Pvp2BattleType_PvpQualifying = 2;
    static constexpr int32_t Pvp2BattleType_InviteBattle = 3;
    static constexpr int32_t Pvp2BattleType_Contest = 4;
    static constexpr int32_t Pvp2BattleType_Contest1v1 = 5;

    std::string actionId;
    int32_t restActionTime = 0;
    int32_t battleType = 0;
    RECORD(Pvp2BattleDto, AbstractBattleDto, "com.trelo.zizod.battle.msg.Pvp2BattleDto", actionId, restActionTime,
           battleType)
};

/// One wave of a stage, as the stage's window shows it.
struct BattleDto : Record {
    bool pass = false;
    Many<Ref<BattleMemberUnitDto>> pets;
    Many<Value> battleSkills;
    RECORD(BattleDto, Record, "com.trelo.zizod.battle.msg.BattleDto", pass, pets, battleSkills)
};

/// Another player's info card.
struct TargetInfoDto : GeneralResponse {
    Ref<BattleMemberDto> battleMemberDto;
    Ref<ListDto> experienceDto; // of ExperienceDto
    RECORD(TargetInfoDto, GeneralResponse, "com.trelo.zizod.battle.msg.TargetInfoDto", battleMemberDto, experienceDto)
};

} // namespace zizod
