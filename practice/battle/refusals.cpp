/*
 * Turns a battle's error code into a thrown refusal. Callers state what must hold and name the
 * code for the case that it doesn't; the player's text is looked up here, so that a code reads the
 * same wherever it is raised.
 */
#include "practice/battle/refusals.h"

#include <map>

namespace zizod::practice {

void require(bool condition, int32_t code) {
    static const std::map<int32_t, const char*> texts{
        {Errors::ZIZOD_POINT_NOT_PAIR, "两张牌要放在同一条线的两端"},
        {Errors::ZIZOD_POINT_NOT_EMPTY, "这个位置已经有牌了"},
        {Errors::NOT_OWN_ZIZOD, "没有这张牌"},
        {Errors::ZIZOD_MODEL_NONE, "没有组成牌型"},
        {Errors::BATTLE_NOT_EXIST, "战斗已结束"},
        {Errors::POWER_NOT_ENOUGH, "能量不足"},
        {Errors::HAS_TWO_JOKER, "这张牌已经是王牌了"},
        {Errors::SKILL_NOT_FOUND, "这位英雄没有可以复制的技能"},
        {Errors::SKILL_LOGIC_NOT_FOUND, "这个技能不能主动释放"},
        {Errors::CAN_NOT_OVERLAY, "同类效果不能叠加"},
        {Errors::BAN_POINT, "这个位置不能放牌"},
        {Errors::ACTION_IN_BAN, "本回合无法行动"},
        {Errors::SKILL_IN_BAN, "技能被封印了"},
        {Errors::NOT_YOUR_TURN_ACTION, "现在不能这样行动"},
        {Errors::HAS_IN_BATTLE, "正在战斗中"},
        {Errors::TABLE_CENTER_INDEX_ERROR, "只能选择桌面中间的九张牌"},
        {Errors::ACTIVE_SKILL_NEED_INSTANCE, "主动技能尚未开启"},
        {Errors::LOCK_ZIZOD, "这张牌被锁住了"},
        {Errors::BATTLE_HERO_NOT_FOUND, "场上没有这位英雄"},
        {Errors::BATTLE_SKILL_NOT_FOUND, "这位英雄没有主动技能"},
        {Errors::ACTIVE_SKILL_CD, "技能冷却中"},
        {Errors::MAX_LOCK_OVERLAY, "已经有手牌被锁住了"},
        {Errors::PVP_CANNOT_ACTIVE_SKILL, "上回合变过王牌，本回合不能释放主动技能"},
        {Errors::NO_DEBUFF_ROLE, "召唤师身上没有减益效果"},
        {Errors::NO_DEBUFF_HERO, "英雄身上没有减益效果"},
        {Errors::NO_BUFF_ROLE, "敌方召唤师身上没有增益效果"},
        {Errors::NO_BUFF_HERO, "敌方英雄身上没有增益效果"},
        {Errors::NO_TEMPLE_HERO, "敌方没有这个阵营的英雄"},
        {Errors::NO_ZIZOD_LOCK, "没有被锁住的手牌"},
    };
    // The text is looked up only when the condition fails. A code that the table lacks makes `at`
    // throw `std::out_of_range` in place of a `Refusal`, so a new code needs its text above before
    // it is used.
    if (!condition) throw Refusal(code, texts.at(code));
}

} // namespace zizod::practice
