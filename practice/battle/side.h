#pragma once

#include "practice/battle/lineup.h"
#include "practice/battle/logic.h"

#include <map>

namespace zizod::practice {

using Hero = BattleMemberUnitDto;

/// Stands in the place of a hero's id for what lies on the whole side.
inline constexpr auto LEADER = "0";

/// Something that lies on a side: an effect, or a lock on its cards.
struct Effect {
    Ref<SkillDto> skill;
    std::string hero = LEADER; ///< Who carries it.
    int32_t turns = 0;         ///< The turns that its side still begins with it.
    double value = 0;
    bool freezes = false;
    bool onCards = false; ///< A lock or a hidden hand: never listed, never wiped off.
    Ref<SkillDto> echo;   ///< The hand skill that its carrier fires with his next line.

    bool is(Logic logic) const { return !onCards && logicOf(*skill) == logic; }
};

/// What a side has done, for stars, rewards and quests.
struct Tally {
    int32_t damage = 0, bestBlow = 0, mostLines = 0, skillsFired = 0;
    std::vector<int32_t> hands; ///< The type of each line.
};

/// One side of a running battle. Its member record holds life, energy, hand and locks; the rest stands beside it.
class Side {
public:
    explicit Side(Ref<Lineup> lineup);

    const Many<Ref<Hero>>& heroes() const { return member->units; }
    const Hero& firstHero() const { return *member->units.front(); }
    const Knack& knackOf(const Hero& hero) const;
    double average(int32_t Hero::*number) const;

    int32_t life() const { return member->currentHp; }
    double lifeShare() const { return double(life()) / member->maxHp; }
    /// These two return what was really gained or lost.
    int32_t heal(double amount);
    int32_t lose(double amount, int32_t floor = 0);

    void gainEnergy(int32_t amount);
    /// What the heroes' passive skills of one `PetDto::PassiveType_…` bring.
    int32_t passiveEnergy(int32_t type) const;

    /// The same skill on the same carrier begins anew instead of adding up.
    void put(Effect effect);
    /// With `hero` only what he or the leader carries counts.
    Effect* find(Logic logic, const Hero* hero = nullptr);
    double sum(std::initializer_list<Logic> logics, const Hero* hero = nullptr) const;

    /// The hero's attack with all that raises and lowers it.
    double attackOf(const Hero& hero) const;
    /// The share of a blow that this side's guards let through.
    double suffers() const;
    bool isFrozen() const;
    bool isSealed(const Hero& hero) const;

    /// Locks these slots in place of any others, until `effect` ends.
    void lockCards(std::vector<int32_t> slots, Effect effect);
    void unlockCards();

    /// Why the hero isn't ready to cast his active skill, as an error code; 0 when he is. In real time the member's
    /// `canChangeJoker` tells besides whether his side may cast at all.
    int32_t hindrance(const Hero& hero) const;

    /// Brings the member's `skillStatusResult` up to date, and gives its buffs if they have changed; else a missing
    /// list.
    Many<Ref<SkillBuffDto>> updateStatus();
    /// The status as it is now, to be sent.
    Ref<SkillStatusResult> status();

    const Ref<Lineup> lineup;
    const Ref<BattleMemberDto> member;
    std::vector<Effect> effects;
    std::map<std::string, int32_t> resting; ///< By hero: the turns until his active skill is ready again.
    int32_t spared = 0;                     ///< The turns in which it can't be frozen again.
    bool madeJoker = false;                 ///< In this turn, and so it casts nothing in its next.
    bool barred = false;                    ///< By rounds: this is that next turn.
    /// Skills that the console wants to see, at the next line or the next turn.
    std::vector<Ref<SkillDto>> orderedFires, orderedCasts;
    Tally tally;
};

} // namespace zizod::practice
