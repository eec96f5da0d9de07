#pragma once

#include "messages/battle.h"

namespace zizod::practice {

/// What a hero brings to a battle beside the numbers that the client is told.
struct Knack : Record {
    int32_t critAttack = 0; // in thousandths
    int32_t critHurt = 0;   // in percent
    int32_t critDefend = 0;
    int32_t passiveEnergy = 0; // what its passive skill brings, if that is of a kind that brings energy
    RECORD(Knack, Record, "practice.Knack", critAttack, critHurt, critDefend, passiveEnergy)
};

/// A side as it enters a battle.
struct Lineup : Record {
    /// With life, energy and heroes, and without gaps among them. `aiLevel` is its strength where the referee plays it.
    Ref<BattleMemberDto> member;
    Many<Ref<Knack>> knacks;          // one for each hero
    Many<Ref<PetSkillDto>> ownSkills; // of the side itself, fired by its first hero
    double strikes = 1;               // factors bought before the battle, or a gift of its kind
    double suffers = 1;
    bool isPlayer = false;         // players have a last stand, and may begin a battle by their initiative (`priority`)
    bool mayCast = true;           // false until the stage that opens active skills is passed
    bool overlooksBorders = false; // where the referee plays it, it makes no move that would score on the border, too
    RECORD(Lineup, Record, "practice.Lineup", member, knacks, ownSkills, strikes, suffers, isPlayer, mayCast,
           overlooksBorders)
};

} // namespace zizod::practice
