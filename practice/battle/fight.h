#pragma once

#include "practice/battle/dealer.h"
#include "practice/battle/side.h"
#include "rules/battle_ai.h"

namespace zizod::practice {

/// The sides as a battle record numbers them.
enum Seat { MY, ANTI };
inline Seat opposite(Seat seat) { return seat == MY ? ANTI : MY; }

/// What the tutorial needs of the cards in the first battle of a stage.
enum class Lesson {
    none,
    move,         ///< The player always has one, since he can't pass.
    threeOfAKind, ///< As `move`; round 1 offers pairs at best, and the enemy lives to see round 2, which offers three
                  ///< of a kind and nothing better.
    passing,      ///< In round 2 the player has no move.
    joker,        ///< His second card, as a joker, makes three of a kind at least with the third in the middle row,
                  ///< and nowhere more.
};

/// What holds for one battle.
struct Terms {
    BattleAI::HandWeights weights{};
    double pace = 1;        ///< Scales damage and what heals by attack, and so sets how long the battle takes.
    int32_t roundLimit = 0; ///< After this round more life wins; 0 for none.
    Lesson lesson = Lesson::none;
    bool luck = true; ///< Without it blows are neither spread nor critical.
};

/// All that changes while a battle is fought. The files of this folder each hold one step of a turn.
struct Fight {
    Fight(Ref<Lineup> my, Ref<Lineup> anti, Terms terms, uint32_t seed);
    Fight(const Fight&) = delete;

    Side& other(const Side& side) { return sides[&side == &sides[MY] ? ANTI : MY]; }
    Cards& table() { return record.tablePokers; }
    bool isOver() const { return winner != nullptr; }
    /// Whether the side's blows kill in this round, whatever they meet.
    bool killsNow(const Side& side) const;

    /// Lets damage meet the pace, the heat, the guards and the shields, and takes the rest from the other side's life,
    /// which may end the battle. Returns that rest.
    int32_t hurt(Side& striker, double damage);
    /// Damage that comes back to a striker, who survives it. Returns what he lost.
    int32_t rebound(Side& striker, double damage);

    /// A skill's result for the side of `hero`, with the buff lists that have changed since the last one.
    template<class Use = ActiveSkillResult> Ref<Use> used(Side& side, const Hero& hero, Ref<SkillResult> result) {
        const auto use = make<Use>();
        use->petId = hero.uniqueId;
        use->skillResult = std::move(result);
        use->myBuffs = side.updateStatus();
        use->antiBuffs = other(side).updateStatus();
        return use;
    }

    const Terms terms;
    Chance chance;
    Dealer dealer{chance};
    std::array<Side, 2> sides;
    AbstractBattleDto record; ///< The table, the round and both members, as the shared rules want them.
    const Side* winner = nullptr;
};

template<class Result> Ref<Result> resultOf(const SkillDto& skill) {
    const auto result = make<Result>();
    result->skillId = skill.id;
    return result;
}

/// An effect of a skill's strength for the caster's own side, whose present turn counts as one of its `keepTime`.
Effect ownEffect(const Ref<SkillDto>& skill, const std::string& hero = LEADER);
/// The same for the other side.
Effect hostileEffect(const Ref<SkillDto>& skill, const std::string& hero = LEADER);

} // namespace zizod::practice
