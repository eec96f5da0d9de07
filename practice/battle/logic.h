#pragma once

#include "messages/card.h"

namespace zizod::practice {

/// What a skill does: its `logicId`.
enum class Logic : int32_t {
    // Fired by lines.
    strike = 100,
    heal,
    burn,
    weaken,
    rally,
    wall,
    harden,
    sharpen,
    mirror,
    drum,
    thorns,
    lickWounds,
    gather,
    fury,
    chill,
    cure,
    combined,
    drain,
    sap,
    throttle,
    silence,

    // Cast for energy.
    empower = 200,
    shield,
    sacrifice,
    guard,
    focus,
    cleanse,
    dispel,
    rebirth,
    curseCamp,
    seal,
    repeat,
    copy,
    raiseHand,
    redealCentre,
    handJoker,
    anyJoker,
    redealCard,
    swapHands,
    trade,
    hide,
    exchange,
    lock,
    unlock,
};

inline Logic logicOf(const SkillDto& skill) { return Logic(skill.logicId); }

/// A skill's strength at its level, 1 for 100 percent.
inline double strengthOf(const SkillDto& skill) { return (skill.p1 + skill.p2 * (skill.grade - 1) / 10.0) / 100; }

} // namespace zizod::practice
