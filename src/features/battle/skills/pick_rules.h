#pragma once

#include "connector/request.h"
#include "features/battle/scene/zizod_panel.h"

namespace zizod {

/// The cards that the player has chosen so far, in the order of his taps.
using Picked = std::vector<Ref<ZizodPanel>>;

/// What one kind of active skill lets the player pick, and how its request names that.
struct PickRule {
    /// The request's parameters, once the choice is whole.
    using Answer = std::optional<TextMap>;

    const char* prompt = "";
    /// The cards that can be picked, and what a tap on one does.
    std::vector<CardKind> rows = {};
    Answer (*onCard)(Picked&, const Ref<ZizodPanel>&) = nullptr;
    /// Or the heroes, of whom any but the caster can be picked, and the parameter that names him.
    std::vector<Who> heroes = {};
    const char* heroKey = nullptr;
    /// A tap between two heroes calls the skill off, as one on the dark does. Else it does nothing.
    bool gapsCallOff = false;
};

/// Null for a skill that needs no target.
const PickRule* pickRuleOf(const SkillDto& skill);

} // namespace zizod
