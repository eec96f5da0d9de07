#pragma once

#include "messages/card.h"

namespace zizod {

/// What a skill does: its `logicId`.
enum class SkillLogic : int32_t {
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

inline SkillLogic logicOf(const SkillDto& skill) { return SkillLogic(skill.logicId); }

/// How the request of an active skill names its targets.
struct SkillTarget {
    static constexpr auto LOCKED_CARDS = "lockIndexs"; ///< Two slots of one hand, "0;3".
    static constexpr auto HAND_CARD = "handZizodIndex", TABLE_CARD = "tableZizodIndex"; ///< One place each.
    static constexpr auto CARD_ROW = "changeType", CARD_PLACE = "changeIndex";          ///< One place together.
    static constexpr auto OWN_CARDS = "myZizodIndexs", OTHER_CARDS = "antiZizodIndexs"; ///< Two slots each.
    static constexpr auto EXCHANGES =
        "changeGroup"; ///< Two pairs of places, each a row and a place: "1|0|3|12;2|3|1|1".
    static constexpr auto SEALED_HERO = "banPetId", COPIED_HERO = "clonePetId";
};

/// Where a card lies, seen from the caster, as requests and results say it.
struct PlaceCode {
    enum : int32_t { ownHand = 1, otherHand, table };
};

} // namespace zizod
