/*
 * Looks up the sides, heroes and skills of a battle record by id. `findSkill` first gets the
 * opponent from `otherSide`, then runs `heroSkill` and `extraSkill` over both members. Nothing in
 * the record is changed, and a search without a match gives null.
 */
#include "rules/battle_members.h"

#include <algorithm>

namespace zizod {
namespace {

Ref<SkillDto> heroSkill(const BattleMemberDto& member, int32_t skillId) {
    for (const auto& unit : member.units) {
        if (!unit) continue;
        for (const auto& own : unit->skills)
            if (own && own->skill && own->skill->id == skillId) return own->skill;
        if (unit->activeSkill && unit->activeSkill->id == skillId) return unit->activeSkill;
    }
    return nullptr;
}

Ref<SkillDto> extraSkill(const BattleMemberDto& member, int32_t skillId) {
    for (const auto& skill : member.extraSkills)
        if (skill && skill->id == skillId) return skill;
    return nullptr;
}

} // namespace

// Any member whose id isn't that of `myMember` gets `myMember` back, so the result is null when
// that one is absent.
Ref<BattleMemberDto> otherSide(const AbstractBattleDto& battle, const BattleMemberDto& member) {
    return battle.myMember && battle.myMember->id == member.id ? battle.antiMember : battle.myMember;
}

Ref<BattleMemberUnitDto> findUnit(const BattleMemberDto& member, std::string_view uniqueId) {
    for (const auto& unit : member.units)
        if (unit && unit->uniqueId == uniqueId) return unit;
    return nullptr;
}

Ref<SkillDto> findSkill(const AbstractBattleDto& battle, const BattleMemberDto& first, int32_t skillId) {
    const auto other = otherSide(battle, first);
    // The outer loop is over the kinds of list, so a hero skill of the other side comes before an
    // extra skill with the same id on the side of `first`.
    for (const auto search : {heroSkill, extraSkill}) {
        if (auto found = search(first, skillId)) return found;
        if (auto found = other ? search(*other, skillId) : nullptr) return found;
    }
    return nullptr;
}

Ref<PetSkillDto> skillFiredBy(const std::vector<Ref<PetSkillDto>>& skills, int handType) {
    for (const auto& own : skills)
        if (own && own->skill && std::ranges::count(own->skillTypes, handType) > 0) return own;
    return nullptr;
}

bool isLocked(const BattleMemberDto& member, int slot) { return std::ranges::count(member.lockZizodIndexs, slot) > 0; }

} // namespace zizod
