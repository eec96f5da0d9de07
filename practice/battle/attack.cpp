/*
 * Turns two freshly covered cells into blows. Each line that scores there gives both sides energy
 * and then lets the side's heroes strike in turn, with a plain blow, a skill or both, after which
 * the struck side's wall and thorns answer. What happens is recorded entry by entry with both
 * sides' life, so the order of the steps is also the order in which the client counts. Once the
 * fight is over, further lines are still listed, but without entries.
 */
#include "practice/battle/attack.h"

#include "base/text.h"
#include "messages/pet.h"
#include "messages/skill_result.h"
#include "practice/battle/hand_skills.h"
#include "practice/battle/numbers.h"
#include "rules/battle_members.h"
#include "rules/battle_utils.h"

#include <algorithm>
#include <cmath>

namespace zizod::practice {
namespace {

/// The skill that a hero fires, and his partner if it is a combined one.
struct Fired {
    // Empty if the hero fires nothing.
    Ref<SkillDto> skill;
    // The partner's unique id, empty unless the skill is a combined one.
    std::string partner;
};

// A sealed hero fires nothing. The combined skill needs both an entry of its name among the side's
// extra skills and a partner in the line-up; otherwise the hero's own skill is fired.
Fired skillOf(const Side& side, const Hero& hero, int type) {
    const auto own = side.isSealed(hero) ? nullptr : skillFiredBy(hero.skills, type);
    if (!own) return {};
    const auto& extras = side.member->extraSkills;
    const auto joint = std::ranges::find(extras, own->composeSkillName, &SkillDto::name);
    if (joint == extras.end()) return {own->skill};

    // The first listed partner who is present counts: for "12,31" with only 31 in the line-up it
    // is 31. The list holds `id`, but the client is told the `uniqueId`.
    for (const int partnerId : wholeNumbers(own->composeSkillPetIds, ',')) {
        const auto partner = std::ranges::find(side.heroes(), partnerId, &Hero::id);
        if (partner != side.heroes().end()) return {*joint, (*partner)->uniqueId};
    }
    return {own->skill};
}

/// The entries of one line: every hero in turn, then what the struck side gives back.
class LineAttack {
public:
    LineAttack(Fight& fight, Side& side, int type, bool opensTurn)
        : fight_(fight), side_(side), enemy_(fight.other(side)), type_(type), regenerates_(opensTurn) {}

    // Good for one call, as it moves the entries out. The tally runs on over several lines, so the
    // thorns get just the difference that this line made.
    std::vector<Ref<PetAttackResult>> run() {
        const int32_t damageBefore = side_.tally.damage;
        for (const auto& hero : side_.heroes()) act(*hero);
        if (!fight_.isOver()) breakWall();
        if (!fight_.isOver()) sting(side_.tally.damage - damageBefore);
        return std::move(entries_);
    }

private:
    void act(const Hero& hero) {
        if (fight_.isOver()) return;
        const double raw = side_.attackOf(hero) * fight_.terms.weights[type_];
        // Armour is subtracted, but a floor remains: a raw blow of 1000 against an average armour
        // of 1200 would be -200, so 1000 times LEAST_BLOW counts instead.
        const double force = std::max(raw - enemy_.average(&Hero::armor), raw * numbers::LEAST_BLOW);
        const Fired own = skillOf(side_, hero, type_);
        // A skill that carries the blow replaces the plain one and gets its force. Others come
        // after the plain blow with a force of 0, or the hero would strike twice.
        const bool carried = own.skill && carriesBlow(*own.skill);
        if (!carried) plainBlow(hero, force);
        if (own.skill) use(hero, own, carried ? force : 0);
        for (const auto& skill : furtherSkills(hero)) use(hero, {skill}, 0);
    }

    /// What the hero was told to fire once more, and for the first hero the skills of the side itself.
    std::vector<Ref<SkillDto>> furtherSkills(const Hero& hero) {
        std::vector<Ref<SkillDto>> skills;
        // An echo is removed as it is collected, so it fires once. Firing waits until the list is
        // complete, because a skill may change the effects that are being walked here.
        std::erase_if(side_.effects, [&](const Effect& effect) {
            const bool due = effect.echo && effect.hero == hero.uniqueId;
            if (due) skills.push_back(effect.echo);
            return due;
        });
        // Compares addresses, so `hero` must be the side's own object and not a copy.
        if (&hero != &side_.firstHero()) return skills;
        if (const auto own = skillFiredBy(side_.lineup->ownSkills, type_)) skills.push_back(own->skill);
        // Emptied by the exchange: the first line that gets here takes all ordered skills, while
        // the side's own skill can fire on every line.
        for (const auto& ordered : std::exchange(side_.orderedFires, {})) skills.push_back(ordered);
        return skills;
    }

    void plainBlow(const Hero& hero, double force) {
        const Blow blow = strike(fight_, side_, hero, force);
        PetAttackResult& entry = addBlow(hero, blow.damage);
        entry.finalAttackLife = blow.damage;
        entry.crit = blow.critical;
    }

    void use(const Hero& hero, const Fired& fired, double force) {
        if (fight_.isOver()) return;
        const int32_t lifeBefore = enemy_.life();
        const auto result = fire(fight_, side_, hero, fired.skill, force);
        if (!result) return;
        // The damage is what the enemy's life has lost, however the skill took it: 1000 before and
        // 750 after make 250.
        PetAttackResult& entry = addBlow(hero, lifeBefore - enemy_.life());
        entry.skillResult = fight_.used(side_, hero, result);
        entry.skillResult->composeWith = fired.partner;
    }

    /// The client counts in this order too: the damage, the regeneration, what a mirror throws back.
    PetAttackResult& addBlow(const Hero& hero, int32_t damage) {
        // Average times number gives the sum over the heroes: 30 for each of 5 at a pace of 2
        // heals 300.
        const double regeneration = side_.average(&Hero::backHp) * side_.heroes().size() * fight_.terms.pace;
        // The exchange lets just the first blow of the turn's first line regenerate.
        const int32_t gained = std::exchange(regenerates_, false) ? side_.heal(regeneration) : 0;
        const int32_t lost = fight_.isOver() ? 0 : fight_.rebound(side_, damage * enemy_.sum({Logic::mirror}));
        PetAttackResult& entry = add(hero);
        entry.selfIncreaseLife = gained;
        entry.selfReboundAttackLife = lost;
        return entry;
    }

    // Called after healing and rebound, so that the entry shows the life they leave. The two lives
    // belong to fixed sides, whichever of them strikes.
    PetAttackResult& add(const Hero& hero) {
        PetAttackResult& entry = *entries_.emplace_back(make<PetAttackResult>());
        entry.petId = hero.uniqueId;
        entry.myHp = fight_.sides[MY].life();
        entry.antiHp = fight_.sides[ANTI].life();
        return entry;
    }

    const Hero& lastStriker() const { return *side_.heroes().back(); }
    // What the struck side gives back has no striker of its own, so it is booked on the last hero
    // of the striking side.
    void answer(Ref<SkillResult> result) { add(lastStriker()).skillResult = fight_.used(side_, lastStriker(), result); }

    void breakWall() {
        const Effect* wall = enemy_.find(Logic::wall);
        // A wall with value left still stands.
        if (!wall || wall->value > 0) return;
        // Made before the erasure, after which `wall` no longer points to the wall.
        const auto result = resultOf<SkillResult_105_1>(*wall->skill);
        enemy_.effects.erase(enemy_.effects.begin() + (wall - enemy_.effects.data()));
        answer(result);
    }

    void sting(int32_t damage) {
        const int32_t lost = fight_.rebound(side_, damage * enemy_.sum({Logic::thorns}));
        // Without thorns the sum is 0 and this returns, which keeps the look-up below from finding
        // nothing.
        if (lost == 0) return;
        const auto result = resultOf<SkillResult_110_2>(*enemy_.find(Logic::thorns)->skill);
        result->attackerId = lastStriker().uniqueId;
        result->attackHp = lost;
        answer(result);
    }

    Fight& fight_;
    Side &side_, &enemy_;
    const int type_;
    bool regenerates_;
    std::vector<Ref<PetAttackResult>> entries_;
};

/// Each scoring line with its type: the pair line, then the others by number.
std::vector<std::pair<int, int>> scoringLines(const Cards& table, int cell1, int cell2) {
    const auto types = BattleUtils::getEvaluators(table, cell1, cell2);
    std::vector<std::pair<int, int>> lines(types.begin(), types.end());
    const int pairLine = BattleUtils::findPairPointLine(cell1, cell2);
    std::ranges::stable_partition(lines, [&](const auto& line) { return line.first == pairLine; });
    return lines;
}

// The highest `p1` of the raised hands, at most a joker's type, and 0 without such an effect.
int leastType(const Side& side) {
    int least = 0;
    for (const Effect& effect : side.effects)
        if (effect.is(Logic::raiseHand)) least = std::max(least, effect.skill->p1);
    return std::min<int>(least, BattleResult::ModelType_JOKER);
}

} // namespace

Ref<BattleResult> noAttack(Fight& fight, const Side& side) {
    const auto result = make<BattleResult>();
    result->lines.clear();
    result->modelTypes.clear();
    result->attackPowers.clear();
    result->oneLineResults.clear();
    result->beAttackPower = fight.other(side).member->power;
    return result;
}

Ref<BattleResult> attack(Fight& fight, Side& side, int cell1, int cell2) {
    Side& enemy = fight.other(side);
    const auto result = noAttack(fight, side);
    for (auto [line, type] : scoringLines(fight.table(), cell1, cell2)) {
        // The raised type is written back, so energy, weights, skills and the result all go by it.
        side.tally.hands.push_back(type = std::max(type, leastType(side)));
        side.gainEnergy(numbers::LINE_ENERGY[type]);
        enemy.gainEnergy(numbers::STRUCK_ENERGY + enemy.passiveEnergy(PetDto::PassiveType_BeAttackBackPower));

        const auto blows = result->oneLineResults.emplace_back(make<OneLineAttackResult>());
        blows->lineIndex = line;
        // `lines` is empty for the turn's first line alone, which is how regeneration happens
        // once; the line must therefore be added after this.
        blows->petAttacks = LineAttack(fight, side, type, result->lines.empty()).run();
        result->lines.push_back(line);
        result->modelTypes.push_back(type);
        result->attackPowers.push_back(side.member->power);
    }
    side.tally.mostLines = std::max<int32_t>(side.tally.mostLines, result->lines.size());
    // Replaces the value from noAttack(), taken before the struck side gained energy.
    result->beAttackPower = enemy.member->power;
    result->win = fight.isOver();
    return result;
}

} // namespace zizod::practice
