#pragma once

#include "messages/round.h"

#include <array>

/// Where auto-play lays its cards.
namespace zizod::BattleAI {

/// How hard each type of hand strikes, by type.
using HandWeights = std::array<double, BattleResult::ModelType_JOKER + 1>;

/// Reads the constant `MODEL_TYPE_ATTACKS`, such as "1:1;2:1.1". A type without a readable factor weighs 0.
HandWeights handWeights(std::string_view modelTypeAttacks);

/// A placement that scores.
struct Trial {
    std::array<int32_t, 4> pos{}; ///< Cell, hand slot, cell, hand slot.
    int32_t attackLife = 0;
    std::vector<Ref<SkillDto>> triggerSkills;
};

/// All placements of the member's unlocked cards that score, by pair point and then by pair of slots.
std::vector<Trial> trials(const AbstractBattleDto& battle, const BattleMemberDto& member, const HandWeights& weights);

/// The hardest attack; at `aiLevel` 1 and 2 the best skill, if a placement fires one. An empty `pos` means to pass.
Ref<AIResultDto> ai(const AbstractBattleDto& battle, const BattleMemberDto& member, const HandWeights& weights);

} // namespace zizod::BattleAI
