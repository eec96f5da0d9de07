/*
 * Picks the active skill that auto-play casts and fills in its targets. `skillAI` orders the
 * usable heroes by priority and asks `paramsFor` about them in turn until one has an answer.
 * `paramsFor` bundles the battle, both sides and the skill into a `Situation`, which `answerOf`
 * hands to the function for the skill's logic. An empty optional means that the cast is of no use
 * now, while an empty `Params` means to cast without naming a target.
 */
#include "rules/battle_skill_ai.h"

#include "rules/battle_members.h"
#include "rules/battle_utils.h"
#include "rules/skill_logic.h"

#include <algorithm>
#include <functional>

namespace zizod::BattleSkillAI {
namespace {

using Answer = std::optional<Params>;
using Slots = std::vector<int>;

// Holds references only, so it must not outlive the call to `paramsFor` that builds it.
struct Situation {
    const AbstractBattleDto& battle;
    const BattleMemberDto &own, &other;
    const SkillDto& skill;
};

Answer castIf(bool useful) { return useful ? Answer(Params{}) : std::nullopt; }

// Reads two slots unchecked, so callers first make sure that there are at least two; slots 1 and 3
// become "1;3".
std::string firstTwo(const Slots& slots) { return std::to_string(slots[0]) + ";" + std::to_string(slots[1]); }

template<class Test> Slots slotsWhere(const BattleMemberDto& member, Test test) {
    Slots slots;
    for (int slot = 0; slot < int(member.pokers.size()); ++slot)
        if (member.pokers[slot] && !isLocked(member, slot) && test(*member.pokers[slot])) slots.push_back(slot);
    return slots;
}

bool isNaturalJoker(const ZizodDto& card) { return card.rank == ZizodDto::Rank_JOKER; }
// A plain card that a skill has turned into a joker is in neither list: `isJoker` shuts it out
// here, and `jokerSlots` asks for the natural rank.
Slots plainSlots(const BattleMemberDto& member) { return slotsWhere(member, std::not_fn(isJoker)); }
Slots jokerSlots(const BattleMemberDto& member) { return slotsWhere(member, isNaturalJoker); }

/// The unlocked natural jokers, then all other cards.
Slots jokersFirst(const BattleMemberDto& member) {
    // Locked cards are missing from `jokerSlots` but not from the loop below. With a plain card in
    // slot 0, an unlocked joker in 1 and a locked card in 2, the result is 1, 0, 2.
    Slots slots = jokerSlots(member);
    for (int slot = 0; slot < int(member.pokers.size()); ++slot)
        if (member.pokers[slot] && std::ranges::count(slots, slot) == 0) slots.push_back(slot);
    return slots;
}

// A buff whose skill `findSkill` can't find on either side counts as absent.
template<class Test> bool anyBuff(const Situation& now, const BattleMemberDto& carrier, Test test) {
    if (!carrier.skillStatusResult) return false;
    return std::ranges::any_of(carrier.skillStatusResult->myBuffs, [&](const Ref<SkillBuffDto>& buff) {
        const auto source = buff ? findSkill(now.battle, now.own, buff->skillId) : nullptr;
        return source && test(*buff, *source);
    });
}

// The skill's `p1` chooses which buffs count: 0 takes those with the `petId` "0", and 1 those with
// a different one.
Answer wipe(const Situation& now, const BattleMemberDto& carrier, int32_t buffType) {
    return castIf(anyBuff(now, carrier, [&](const SkillBuffDto& buff, const SkillDto& source) {
        return source.buffType == buffType && now.skill.p1 == (buff.petId == "0" ? 0 : 1);
    }));
}

bool hasCloneable(const BattleMemberUnitDto& unit) {
    return std::ranges::any_of(unit.skills, [](const auto& own) { return own && own->skill && own->skill->cloneable; });
}

/// The first hero with the highest attack above that of `best`.
template<class Test>
Ref<BattleMemberUnitDto> strongest(const BattleMemberDto& member, Test test, Ref<BattleMemberUnitDto> best = {}) {
    // The comparison is strict, so a tie stays with the earlier hero or with the `best` passed in,
    // and a hero with attack 0 is not chosen.
    for (const auto& unit : member.units)
        if (unit && unit->attack > (best ? best->attack : 0) && test(*unit)) best = unit;
    return best;
}

Answer raiseAttack(const Situation& now) {
    return castIf(!anyBuff(now, now.own, [&](auto&, auto& source) { return source.logicId == now.skill.logicId; }));
}

Answer lockOwn(const Situation& now) {
    const Slots plain = plainSlots(now.own);
    if (!now.own.lockZizodIndexs.empty() || plain.size() < 2) return std::nullopt;
    return Params{{SkillTarget::LOCKED_CARDS, firstTwo(plain)}};
}

Answer weakenCamp(const Situation& now) {
    const auto inCamp = [&](const auto& unit) { return unit && unit->temple == now.skill.p3; };
    return castIf(now.skill.p3 == 0 || std::ranges::any_of(now.other.units, inCamp));
}

Answer sealStrongest(const Situation& now) {
    // Checked apart from `strongest`, which also gives null when no hero has attack above 0; in
    // that case the cast still goes ahead, with an empty hero id.
    if (std::ranges::none_of(now.other.units, [](const auto& unit) { return bool(unit); })) return std::nullopt;
    const auto target = strongest(now.other, [](auto&) { return true; });
    return Params{{SkillTarget::SEALED_HERO, target ? target->uniqueId : ""}};
}

Answer repeatOwn(const Situation& now) {
    return castIf(std::ranges::any_of(now.own.units, [&](const auto& unit) {
        return unit && unit->activeSkill && unit->activeSkill->id == now.skill.id && hasCloneable(*unit);
    }));
}

Answer copySkill(const Situation& now) {
    // The best hero of the own side is the starting point, so an enemy needs a higher attack:
    // against an own 300, an enemy with 300 loses and one with 301 is copied.
    const auto model = strongest(now.other, hasCloneable, strongest(now.own, hasCloneable));
    if (!model) return std::nullopt;
    return Params{{SkillTarget::COPIED_HERO, model->uniqueId}};
}

Answer makeHandJoker(const Situation& now) {
    const Slots plain = plainSlots(now.own);
    if (plain.empty()) return std::nullopt;
    return Params{{SkillTarget::HAND_CARD, std::to_string(plain[0])}};
}

Answer makeAnyJoker(const Situation& now) {
    const int cell = findValidTablePoint(now.battle);
    return cell < 0 ? makeHandJoker(now) : Params{{SkillTarget::TABLE_CARD, std::to_string(cell)}};
}

Answer spoilJoker(const Situation& now) {
    const Slots jokers = jokerSlots(now.other);
    if (jokers.empty()) return std::nullopt;
    return Params{{SkillTarget::CARD_PLACE, std::to_string(jokers[0])},
                  {SkillTarget::CARD_ROW, std::to_string(PlaceCode::otherHand)}};
}

Answer tradeForJoker(const Situation& now) {
    const Slots given = plainSlots(now.own), taken = jokersFirst(now.other);
    // `taken` begins with a natural joker only if `jokerSlots` finds one, hence the separate test.
    // The second card taken may be a plain or a locked one.
    if (jokerSlots(now.other).empty() || given.size() < 2 || taken.size() < 2) return std::nullopt;
    return Params{{SkillTarget::OWN_CARDS, firstTwo(given)}, {SkillTarget::OTHER_CARDS, firstTwo(taken)}};
}

Answer lockEnemy(const Situation& now) {
    const Slots cards = jokersFirst(now.other);
    if (!now.other.lockZizodIndexs.empty() || cards.size() < 2) return std::nullopt;
    return Params{{SkillTarget::LOCKED_CARDS, firstTwo(cards)}};
}

/// The free exchange of cards is left to people.
Answer answerOf(const Situation& now) {
    using enum SkillLogic;
    switch (logicOf(now.skill)) {
    case shield:
    case guard:
    case focus:
    case raiseHand:
    case redealCentre:
    case swapHands:
    case hide: return Params{};
    case empower: return raiseAttack(now);
    case sacrifice:
    case rebirth: return lockOwn(now);
    case cleanse: return wipe(now, now.own, SkillDto::BuffType_Debuff);
    case dispel: return wipe(now, now.other, SkillDto::BuffType_Buff);
    case curseCamp: return weakenCamp(now);
    case seal: return sealStrongest(now);
    case repeat: return repeatOwn(now);
    case copy: return copySkill(now);
    case handJoker: return makeHandJoker(now);
    case anyJoker: return makeAnyJoker(now);
    case redealCard: return spoilJoker(now);
    case trade: return tradeForJoker(now);
    case lock: return lockEnemy(now);
    case unlock: return castIf(!now.own.lockZizodIndexs.empty());
    default: return std::nullopt;
    }
}

} // namespace

int findValidTablePoint(const AbstractBattleDto& battle) {
    // `open[0]` is an index into the pair points. If index 4 is the first open one, its line is 11
    // with the cells 4, 8, 12, 16 and 20, and place 1 on it is cell 8.
    const auto open = BattleUtils::findEmptyPairPoint(battle.tablePokers, battle.banPoint);
    return open.empty() ? -1 : BattleUtils::POKERS_LINE[BattleUtils::PAIR_POINT_LINE[open[0]]][1];
}

std::optional<Params> paramsFor(const AbstractBattleDto& battle, const BattleMemberDto& member, const SkillDto& skill) {
    const auto other = otherSide(battle, member);
    return other ? answerOf({battle, member, *other, skill}) : std::nullopt;
}

std::optional<Choice> skillAI(const AbstractBattleDto& battle, const BattleMemberDto& member,
                              const std::vector<std::string>& usable) {
    if (!member.canChangeJoker) return std::nullopt;
    std::vector<Ref<BattleMemberUnitDto>> casters;
    // Heroes without an active skill are dropped here, because the sort and the loop below
    // dereference it.
    for (const auto& id : usable)
        if (const auto unit = findUnit(member, id); unit && unit->activeSkill) casters.push_back(unit);
    // Highest priority first; the sort is stable, so equal priorities keep the order of `usable`.
    std::ranges::stable_sort(casters, std::greater(), [](const auto& unit) { return unit->activeSkill->aiPriority; });

    for (const auto& caster : casters)
        if (auto params = paramsFor(battle, member, *caster->activeSkill))
            return Choice{caster->uniqueId, std::move(*params)};
    return std::nullopt;
}

} // namespace zizod::BattleSkillAI
