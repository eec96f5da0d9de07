#pragma once

#include "practice/battle/active_skills.h"
#include "practice/battle/refusals.h"

namespace zizod::practice {

/// One cast of an active skill. A skill checks all before it changes anything.
struct Casting {
    Fight& fight;
    Side &side, &enemy;
    const Hero& hero;
    const Ref<SkillDto>& skill;
    const Targets& targets;
    bool onOrder;

    /// Empty when the request doesn't name it.
    std::string target(const std::string& name) const {
        const auto found = targets.find(name);
        return found == targets.end() ? "" : found->second;
    }
    /// Refuses a cast that would be of no use, unless the console has ordered it.
    void expect(bool useful, int32_t code) const { require(useful || onOrder, code); }
};

using ActiveSkills = std::map<Logic, Ref<SkillResult> (*)(const Casting&)>;

/// The skills that change, move, hide or lock cards.
const ActiveSkills& cardSkills();

} // namespace zizod::practice
