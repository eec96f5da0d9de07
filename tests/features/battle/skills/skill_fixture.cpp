/*
 * Builds what the skill tests start from, out of the practice world's own table of skills: a small
 * battle that knows all of them, and single uses of a skill with a chosen result. A use is put
 * together as JSON text and read by the world's record reader, so a test names just the fields it
 * cares about.
 */
#include "features/battle/skills/skill_fixture.h"

#include "platform/json.h"
#include "practice/world.h"

namespace zizod {

using practice::World;

Ref<SkillDto> skillOfLogic(int logicId) {
    for (const Value& row : World::get()["skills"].items())
        if (row["logicId"].whole() == logicId) return World::get().record<SkillDto>(row);
    return {};
}

Ref<AbstractBattleDto> battleOfSkills() {
    const auto battle = smallBattle();
    battle->myMember->currentHp = battle->antiMember->currentHp = 500;
    for (const Value& row : World::get()["skills"].items())
        battle->myMember->extraSkills.push_back(World::get().record<SkillDto>(row));
    return battle;
}

Ref<ActiveSkillResult2> useOf(const std::string& result, const std::string& fields, const std::string& petId) {
    const auto skill = skillOfLogic(toWhole(result));
    // With result "216" and a skill of that logic the text begins {"@record": "SkillResult_216",
    // "skillId": and that skill's id. Without such a skill the record is the plain SkillResult
    // with skillId 1. The comma goes in just when there are fields to follow.
    const std::string record = R"({"@record": "SkillResult)" + (skill ? "_" + result : "") + R"(", "skillId": )" +
                               std::to_string(skill ? skill->id : 1) + (fields.empty() ? "" : ", ") + fields + "}";
    const auto use = World::get().record<ActiveSkillResult2>(readJson(R"({"skillResult": )" + record + "}"));
    use->petId = petId;
    use->currentPower = 7;
    const auto shield = use->myBuffs.emplace_back(make<SkillBuffDto>());
    shield->skillId = skillOfLogic(201)->id;
    shield->petId = BattleSide::LEADER_ID;
    return use;
}

} // namespace zizod
