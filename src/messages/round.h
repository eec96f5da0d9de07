#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/card.h"
#include "messages/envelope.h"

namespace zizod {

/// Two hand cards placed on the two ends of a line.
struct PutZizodResult : Record {
    int32_t tableIndex1 = 0;
    int32_t zizodIndex1 = 0;
    int32_t tableIndex2 = 0;
    int32_t zizodIndex2 = 0;
    RECORD(PutZizodResult, Record, "com.trelo.zizod.battle.msg.PutZizodResult", tableIndex1, zizodIndex1, tableIndex2,
           zizodIndex2)
};

/// A side's whole hand after dealing.
struct SendZizodResult : Record {
    Many<Ref<ZizodDto>> pokers;
    RECORD(SendZizodResult, Record, "com.trelo.zizod.battle.msg.SendZizodResult", pokers)
};

/// A new table, or jokers that turn back into what they were.
struct ZizodResetResult : Record {
    Many<Ref<ZizodDto>> tablePokers;
    Many<int32_t> tableJokerResets;
    Many<int32_t> handJokerResets;
    RECORD(ZizodResetResult, Record, "com.trelo.zizod.battle.msg.ZizodResetResult", tablePokers, tableJokerResets,
           handJokerResets)
};

/// One hero's attack and the life of both leaders after it.
struct PetAttackResult : Record {
    std::string petId;
    int32_t selfReboundAttackLife = 0;
    int32_t selfIncreaseLife = 0;
    int32_t finalAttackLife = 0;
    Ref<ActiveSkillResult> skillResult;
    Ref<ActiveSkillResult> selfEffectResult;
    Ref<ActiveSkillResult> antiEffectResult;
    int32_t myHp = 0; // of myMember as the server numbers the sides
    int32_t antiHp = 0;
    bool crit = false;
    RECORD(PetAttackResult, Record, "com.trelo.zizod.battle.msg.PetAttackResult", petId, selfReboundAttackLife,
           selfIncreaseLife, finalAttackLife, skillResult, selfEffectResult, antiEffectResult, myHp, antiHp, crit)
};

/// The attacks made for one scoring line.
struct OneLineAttackResult : Record {
    int32_t lineIndex = 0;
    Many<Ref<PetAttackResult>> petAttacks;
    RECORD(OneLineAttackResult, Record, "com.trelo.zizod.battle.msg.OneLineAttackResult", lineIndex, petAttacks)
};

/// All attacks of one hero.
struct OnePetAttackResult : Record {
    std::string petId;
    Many<Value> petAttacks;
    RECORD(OnePetAttackResult, Record, "com.trelo.zizod.battle.msg.OnePetAttackResult", petId, petAttacks)
};

/// What one side's placement did.
struct BattleResult : Record {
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

    int32_t battleId = 0;
    bool win = false;
    bool fail = false;
    Ref<RewardResult> rewardResult;
    Many<Ref<OneLineAttackResult>> oneLineResults;
    Many<int32_t> lines;        // 0 to 4 rows, 5 to 9 columns, 10 and 11 diagonals
    Many<int32_t> modelTypes;   // the hand type of each line
    Many<int32_t> attackPowers; // the side's power after each line
    int32_t beAttackPower = 0;  // the other side's power after the attacks
    RECORD(BattleResult, Record, "com.trelo.zizod.battle.msg.BattleResult", battleId, win, fail, rewardResult,
           oneLineResults, lines, modelTypes, attackPowers, beAttackPower)
};

/// Progress towards a stage's stars or an activity's reward.
struct PveProcessResult : Record {
    std::string towRate;
    std::string threeRate;
    int32_t conditionValue = 0;
    int32_t rewardValue = 0;
    RECORD(PveProcessResult, Record, "com.trelo.zizod.battle.msg.PveProcessResult", towRate, threeRate, conditionValue,
           rewardValue)
};

/// A whole round against the server: the player's move and the enemy's answer.
struct PveRoundResult : RoundResult {
    Many<Ref<ActiveSkillResult2>> myActiveSkillResults;
    Ref<PutZizodResult> myPutZizod;
    int32_t myPassPower = 0;
    Ref<BattleResult> myResult;
    Ref<ZizodResetResult> myReset;
    Ref<SkillStatusResult> antiSkillStatusResult;
    Many<Ref<ActiveSkillResult2>> antiActiveSkillResults;
    Ref<SendZizodResult> antiSendZizod;
    Ref<PutZizodResult> antiPutZizod;
    int32_t antiPassPower = 0;
    Ref<BattleResult> antiResult;
    Ref<ZizodResetResult> antiReset;
    int32_t nextRoundIndex = 0; // 0 leaves the counter as it is
    Ref<SkillStatusResult> mySkillStatusResult;
    Ref<SendZizodResult> mySendZizod;
    Ref<PveProcessResult> myProcessResult;
    bool priorityRound = false; // only the enemy's part is played
    RECORD(PveRoundResult, RoundResult, "com.trelo.zizod.battle.msg.PveRoundResult", myActiveSkillResults, myPutZizod,
           myPassPower, myResult, myReset, antiSkillStatusResult, antiActiveSkillResults, antiSendZizod, antiPutZizod,
           antiPassPower, antiResult, antiReset, nextRoundIndex, mySkillStatusResult, mySendZizod, myProcessResult,
           priorityRound)
};

/// One turn of one player in a real-time battle.
struct PvpRoundResult : RoundResult {
    bool timeoutAction = false;
    std::string actionPlayerId;
    Ref<PutZizodResult> putZizod;
    Ref<BattleResult> result;
    Ref<ZizodResetResult> reset;
    Ref<SkillStatusResult> actionerSkillStatusResult;
    Ref<SkillStatusResult> anotherSkillStatusResult;
    Ref<SendZizodResult> sendZizod;
    int32_t nextRoundIndex = 0;
    bool canChangeJoker = false;
    RECORD(PvpRoundResult, RoundResult, "com.trelo.zizod.battle.msg.PvpRoundResult", timeoutAction, actionPlayerId,
           putZizod, result, reset, actionerSkillStatusResult, anotherSkillStatusResult, sendZizod, nextRoundIndex,
           canChangeJoker)
};

/// Cards that were turned into jokers.
struct ChangeJokerResult : GeneralResponse {
    int32_t handIndex1 = 0;
    int32_t handIndex2 = 0;
    int32_t tableIndex = 0;
    int32_t restPower = 0;
    RECORD(ChangeJokerResult, GeneralResponse, "com.trelo.zizod.battle.msg.ChangeJokerResult", handIndex1, handIndex2,
           tableIndex, restPower)
};

/// A move chosen by auto-play.
struct AIResultDto : GeneralResponse {
    Many<int32_t> pos; // cell, hand index, cell, hand index; missing: pass
    int32_t handJokerIndex1 = 0;
    int32_t handJokerIndex2 = 0;
    RECORD(AIResultDto, GeneralResponse, "com.trelo.zizod.battle.msg.AIResultDto", pos, handJokerIndex1,
           handJokerIndex2)
};

/// The state after a leader was revived.
struct ReliveDto : GeneralResponse {
    int32_t currentHp = 0;
    int32_t maxHp = 0;
    Ref<ZizodResetResult> antiReset;
    int32_t nextRoundIndex = 0;
    Ref<SkillStatusResult> mySkillStatusResult;
    Ref<SendZizodResult> antiSendZizod;
    RECORD(ReliveDto, GeneralResponse, "com.trelo.zizod.battle.msg.ReliveDto", currentHp, maxHp, antiReset,
           nextRoundIndex, mySkillStatusResult, antiSendZizod)
};

/// The experience that one hero gained in a battle.
struct PetRewardResult : Record {
    int32_t beforeExp = 0;
    int32_t beforeGrade = 0;
    int32_t afterExp = 0;
    int32_t afterGrade = 0;
    std::string uniqueId;
    int32_t addExp = 0;
    int32_t beforeMaxExp = 0;
    int32_t afterMaxExp = 0;
    RECORD(PetRewardResult, Record, "com.trelo.zizod.battle.msg.PetRewardResult", beforeExp, beforeGrade, afterExp,
           afterGrade, uniqueId, addExp, beforeMaxExp, afterMaxExp)
};

/// The reward of a won campaign battle.
struct PveRewardResult : RewardResult {
    Ref<PetOrItemDto> petOrItemDto;
    int32_t beforeExp = 0;
    int32_t beforeGrade = 0;
    int32_t afterGrade = 0;
    int32_t afterExp = 0;
    std::string instanceName;
    int32_t score = 0;
    std::string star; // three flags joined by ","
    int32_t starMoney = 0;
    Ref<PveBattleDto> nextBattle; // the next wave, if the stage goes on
    Many<Ref<PetRewardResult>> petReward;
    int32_t beforeMaxExp = 0;
    RECORD(PveRewardResult, RewardResult, "com.trelo.zizod.battle.msg.PveRewardResult", petOrItemDto, beforeExp,
           beforeGrade, afterGrade, afterExp, instanceName, score, star, starMoney, nextBattle, petReward, beforeMaxExp)
};

} // namespace zizod
