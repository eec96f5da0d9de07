#pragma once

#include "messages/battle.h"

#include <map>
#include <optional>

/// Which active skill auto-play casts, and at what.
namespace zizod::BattleSkillAI {

/// The targets of an active skill, as its request names them.
using Params = std::map<std::string, std::string>;

struct Choice {
    std::string heroId;
    Params params;
    bool operator==(const Choice&) const = default;
};

/// Of the heroes in `usable`, the one whose skill has the highest `aiPriority` among those that are of use now.
std::optional<Choice> skillAI(const AbstractBattleDto& battle, const BattleMemberDto& member,
                              const std::vector<std::string>& usable);

/// The targets for one skill; none when it is of no use now.
std::optional<Params> paramsFor(const AbstractBattleDto& battle, const BattleMemberDto& member, const SkillDto& skill);

/// The inner cell beside the first open pair point; -1 when none is open.
int findValidTablePoint(const AbstractBattleDto& battle);

} // namespace zizod::BattleSkillAI
