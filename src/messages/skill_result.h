#pragma once

#include "messages/battle.h"
#include "messages/card.h"

namespace zizod {

/// Damage to the other side's leader.
struct AttackSkillResult : SkillResult {
    std::string attackerId;
    int32_t attackHp = 0;
    Ref<RewardResult> reward;
    std::string failId; // when set, the battle ends and this member has lost
    bool crit = false;
    RECORD(AttackSkillResult, SkillResult, "com.trelo.zizod.battle.skill.msg.AttackSkillResult", attackerId, attackHp,
           reward, failId, crit)
};

/// A heal of the user's leader.
struct HpSkillResult : SkillResult {
    int32_t currentHp = 0; // the leader's life after it
    bool crit = false;
    RECORD(HpSkillResult, SkillResult, "com.trelo.zizod.battle.skill.msg.HpSkillResult", currentHp, crit)
};

/// Plain skill damage; also the first half of a combined skill.
struct SkillResult_100 : AttackSkillResult {
    RECORD(SkillResult_100, AttackSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_100")
};

/// A plain heal.
struct SkillResult_101 : HpSkillResult {
    RECORD(SkillResult_101, HpSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_101")
};

/// The casting of a skill that costs its user life.
struct SkillResult_102_1 : SkillResult {
    RECORD(SkillResult_102_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_102_1")
};

/// Life that a skill takes from the user's own leader.
struct SkillResult_102_2 : SkillResult {
    std::string attackerId;
    int32_t attackHp = 0;
    Ref<RewardResult> reward;
    std::string failId;
    RECORD(SkillResult_102_2, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_102_2", attackerId, attackHp,
           reward, failId)
};

/// An effect cast on the other side.
struct SkillResult_103 : SkillResult {
    RECORD(SkillResult_103, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_103")
};

/// An effect on the heroes named, or on the user's whole side when the list is missing.
struct SkillResult_104 : SkillResult {
    Many<std::string> petIds;
    RECORD(SkillResult_104, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_104", petIds)
};

/// Skill logic 105 casts its effect on the user's side.
struct SkillResult_105 : SkillResult {
    RECORD(SkillResult_105, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_105")
};

/// The follow-up of skill logic 105.
struct SkillResult_105_1 : SkillResult {
    RECORD(SkillResult_105_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_105_1")
};

/// Skill logic 106 casts its effect on the user's side.
struct SkillResult_106 : SkillResult {
    RECORD(SkillResult_106, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_106")
};

/// Skill logic 107 casts its effect on the user's side.
struct SkillResult_107 : SkillResult {
    RECORD(SkillResult_107, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_107")
};

/// Skill logic 108 casts its effect on the user's side.
struct SkillResult_108 : SkillResult {
    RECORD(SkillResult_108, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_108")
};

/// Skill logic 109 casts its effect on the user's side.
struct SkillResult_109 : SkillResult {
    RECORD(SkillResult_109, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_109")
};

/// A rebound is put on the heroes named.
struct SkillResult_110_1 : SkillResult {
    Many<std::string> petIds;
    RECORD(SkillResult_110_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_110_1", petIds)
};

/// Rebound damage to the user's own leader, who keeps at least 1 life.
struct SkillResult_110_2 : SkillResult {
    std::string attackerId;
    int32_t attackHp = 0;
    bool crit = false;
    RECORD(SkillResult_110_2, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_110_2", attackerId, attackHp,
           crit)
};

/// The heal of skill logic 111.
struct SkillResult_111 : HpSkillResult {
    RECORD(SkillResult_111, HpSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_111")
};

/// The first step of skill logic 112: an effect on the hero that uses it.
struct SkillResult_112_1 : SkillResult {
    RECORD(SkillResult_112_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_112_1")
};

/// The second step of skill logic 112: only its buffs change.
struct SkillResult_112_2 : SkillResult {
    RECORD(SkillResult_112_2, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_112_2")
};

/// The last step of skill logic 112: its damage.
struct SkillResult_112_3 : AttackSkillResult {
    RECORD(SkillResult_112_3, AttackSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_112_3")
};

/// Damage whose effect plays on the hero that dealt it.
struct SkillResult_113 : AttackSkillResult {
    RECORD(SkillResult_113, AttackSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_113")
};

/// The first step of skill logic 114.
struct SkillResult_114_1 : SkillResult {
    RECORD(SkillResult_114_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_114_1")
};

/// The second step of skill logic 114: only its buffs change.
struct SkillResult_114_2 : SkillResult {
    RECORD(SkillResult_114_2, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_114_2")
};

/// The last step of skill logic 114: an effect on the other side.
struct SkillResult_114_3 : SkillResult {
    RECORD(SkillResult_114_3, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_114_3")
};

/// The casting of a heal that comes later.
struct SkillResult_115_1 : SkillResult {
    RECORD(SkillResult_115_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_115_1")
};

/// A heal that comes without the hero moving.
struct SkillResult_115_2 : HpSkillResult {
    RECORD(SkillResult_115_2, HpSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_115_2")
};

/// A combined skill of two heroes: damage, and sometimes a second effect.
struct SkillResult_116 : SkillResult {
    Ref<SkillResult_100> attackSkillResult;
    bool triggerSecond = false;
    Ref<SkillResult> secondSkillResult;
    RECORD(SkillResult_116, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_116", attackSkillResult,
           triggerSecond, secondSkillResult)
};

/// Damage that also heals the user's leader.
struct SkillResult_117 : AttackSkillResult {
    int32_t selfIncreaseLife = 0;
    RECORD(SkillResult_117, AttackSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_117", selfIncreaseLife)
};

/// The first heal of skill logic 118.
struct SkillResult_118_1 : HpSkillResult {
    RECORD(SkillResult_118_1, HpSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_118_1")
};

/// The second heal of skill logic 118.
struct SkillResult_118_2 : HpSkillResult {
    RECORD(SkillResult_118_2, HpSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_118_2")
};

/// The damage of skill logic 119.
struct SkillResult_119 : AttackSkillResult {
    RECORD(SkillResult_119, AttackSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_119")
};

/// The effect of skill logic 120.
struct SkillResult_120 : SkillResult {
    RECORD(SkillResult_120, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_120")
};

/// Active skill 200 casts its effect on the user's side.
struct SkillResult_200 : SkillResult {
    RECORD(SkillResult_200, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_200")
};

/// The casting of active skill 201.
struct SkillResult_201 : SkillResult {
    RECORD(SkillResult_201, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_201")
};

/// The follow-up of active skill 201.
struct SkillResult_201_1 : SkillResult {
    RECORD(SkillResult_201_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_201_1")
};

/// A sacrifice: hand cards of the user are locked.
struct SkillResult_202 : SkillResult {
    Many<int32_t> lockZizodIndexs;
    RECORD(SkillResult_202, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_202", lockZizodIndexs)
};

/// The cards locked by a sacrifice are free again.
struct SkillResult_202_1 : SkillResult {
    RECORD(SkillResult_202_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_202_1")
};

/// Active skill 203 casts its effect on the user's side.
struct SkillResult_203 : SkillResult {
    RECORD(SkillResult_203, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_203")
};

/// The follow-up of active skill 203.
struct SkillResult_203_1 : SkillResult {
    RECORD(SkillResult_203_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_203_1")
};

/// Active skill 204 casts its effect on the user's side.
struct SkillResult_204 : SkillResult {
    RECORD(SkillResult_204, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_204")
};

/// Debuffs are cleared from the user's side.
struct SkillResult_205 : SkillResult {
    int32_t targetType = 0; // 0 the leader, else the heroes
    RECORD(SkillResult_205, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_205", targetType)
};

/// Buffs are stripped from the other side.
struct SkillResult_206 : SkillResult {
    int32_t targetType = 0; // 0 the leader, else the heroes
    RECORD(SkillResult_206, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_206", targetType)
};

/// A heal paid for with locked hand cards.
struct SkillResult_207 : HpSkillResult {
    Many<int32_t> lockZizodIndexs;
    RECORD(SkillResult_207, HpSkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_207", lockZizodIndexs)
};

/// An active skill's effect on the heroes named, or on the user's whole side when the list is missing.
struct SkillResult_208 : SkillResult {
    Many<std::string> petIds;
    RECORD(SkillResult_208, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_208", petIds)
};

/// A hero of the other side is sealed.
struct SkillResult_209 : SkillResult {
    std::string petId;
    RECORD(SkillResult_209, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_209", petId)
};

/// Active skill 210 casts its effect on the hero that uses it.
struct SkillResult_210 : SkillResult {
    RECORD(SkillResult_210, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_210")
};

/// A hero has copied another's skill.
struct SkillResult_211 : SkillResult {
    RECORD(SkillResult_211, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_211")
};

/// The user's next hand is raised to a hand type.
struct SkillResult_212 : SkillResult {
    int32_t modelType = 0;
    RECORD(SkillResult_212, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_212", modelType)
};

/// The nine inner cells of the table are dealt anew.
struct SkillResult_213 : SkillResult {
    Many<Ref<ZizodDto>> centerPokers;
    int32_t resetType = 0;
    RECORD(SkillResult_213, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_213", centerPokers, resetType)
};

/// One of the user's hand cards becomes a joker for now.
struct SkillResult_214 : SkillResult {
    int32_t handZizodIndex = 0;
    RECORD(SkillResult_214, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_214", handZizodIndex)
};

/// A hand card or, when its index is below 0, a table card becomes a joker for now.
struct SkillResult_215 : SkillResult {
    int32_t handZizodIndex = 0;
    int32_t tableZizodIndex = 0;
    RECORD(SkillResult_215, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_215", handZizodIndex,
           tableZizodIndex)
};

/// One card is replaced by a new one.
struct SkillResult_216 : SkillResult {
    int32_t changeType = 0; // seen from the user: 1 own hand, 2 the other hand, 3 the table
    int32_t changeIndex = 0;
    Ref<ZizodDto> newZizod;
    RECORD(SkillResult_216, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_216", changeType, changeIndex,
           newZizod)
};

/// The two sides exchange their whole hands.
struct SkillResult_217 : SkillResult {
    RECORD(SkillResult_217, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_217")
};

/// Both hands after a trade of cards.
struct SkillResult_218 : SkillResult {
    Many<Ref<ZizodDto>> myPokers;
    Many<Ref<ZizodDto>> antiPokers;
    RECORD(SkillResult_218, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_218", myPokers, antiPokers)
};

/// The user's hand is hidden from the other side.
struct SkillResult_219 : SkillResult {
    RECORD(SkillResult_219, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_219")
};

/// The user's hand is shown again.
struct SkillResult_219_1 : SkillResult {
    RECORD(SkillResult_219_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_219_1")
};

/// Pairs of cards trade places.
struct SkillResult_220 : SkillResult {
    Many<Many<int32_t>> changeGroups; // each place, index, place, index; places as the receiving player sees them
    RECORD(SkillResult_220, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_220", changeGroups)
};

/// Hand cards of the other side are locked.
struct SkillResult_221 : SkillResult {
    Many<int32_t> lockZizodIndexs;
    RECORD(SkillResult_221, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_221", lockZizodIndexs)
};

/// The cards locked by the other side are free again.
struct SkillResult_221_1 : SkillResult {
    RECORD(SkillResult_221_1, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_221_1")
};

/// The user's locked hand cards are set free.
struct SkillResult_222 : SkillResult {
    RECORD(SkillResult_222, SkillResult, "com.trelo.zizod.battle.skill.msg.SkillResult_222")
};

} // namespace zizod
