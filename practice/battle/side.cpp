/*
 * Computes on one side's state: a copied member record that the client sees, and a list of effects
 * beside it. The methods keep life and energy within their bounds, and the numbers a blow needs
 * are worked out anew from the effects on each call, so adding or removing an effect leaves no
 * total to correct. The listed buffs and ready skills are different: they are as old as the last
 * `updateStatus`.
 */
#include "practice/battle/side.h"

#include "base/text.h"
#include "messages/error_codes.h"
#include "messages/pet.h"
#include "practice/battle/numbers.h"

#include <algorithm>
#include <cmath>

namespace zizod::practice {
namespace {

bool concerns(const Effect& effect, const Hero* hero) {
    return !hero || effect.hero == LEADER || effect.hero == hero->uniqueId;
}

// A hidden hand lies on the cards too but locks none, so `unlockCards` leaves it.
bool isLock(const Effect& effect) { return effect.onCards && logicOf(*effect.skill) != Logic::hide; }

Many<Ref<SkillBuffDto>> buffsOf(const std::vector<Effect>& effects) {
    std::vector<Ref<SkillBuffDto>> buffs;
    for (const Effect& effect : effects) {
        if (effect.onCards) continue;
        const auto buff = buffs.emplace_back(make<SkillBuffDto>());
        buff->skillId = effect.skill->id;
        buff->petId = effect.hero;
        buff->restTime = effect.turns;
        buff->ban = effect.freezes;
    }
    return buffs;
}

bool sameBuff(const Ref<SkillBuffDto>& a, const Ref<SkillBuffDto>& b) {
    return a->skillId == b->skillId && a->petId == b->petId && a->restTime == b->restTime && a->ban == b->ban;
}

} // namespace

Side::Side(Ref<Lineup> entering) : lineup(std::move(entering)), member(make<BattleMemberDto>(*lineup->member)) {
    // One that was saved may have lost a hero to somebody's own changes.
    if (lineup->knacks.size() != heroes().size()) throw std::runtime_error("not all of this side's heroes are known");
    // Copying the record copies just the reference to its status, so the side gets one of its own
    // instead of writing into the lineup's.
    member->skillStatusResult = make<SkillStatusResult>();
    member->skillStatusResult->mySkillResults.clear();
    member->skillStatusResult->myBuffs.clear();
    member->lockZizodIndexs.clear();
    member->canChangeJoker = true;
}

const Knack& Side::knackOf(const Hero& hero) const {
    // Finds the hero by address, so it must be one out of `heroes()`; a copy matches none, and the
    // index then lies past the last knack.
    return *lineup->knacks.at(std::ranges::find(heroes(), &hero, &Ref<Hero>::get) - heroes().begin());
}

double Side::average(int32_t Hero::*number) const {
    double all = 0;
    for (const auto& hero : heroes()) all += *hero.*number;
    return all / heroes().size();
}

int32_t Side::heal(double amount) {
    // With 950 of 1000 life, healing 80 gains 50; a negative amount gains 0.
    const int32_t gained = std::clamp(toWhole(std::round(amount)), 0, member->maxHp - life());
    member->currentHp += gained;
    return gained;
}

int32_t Side::lose(double amount, int32_t floor) {
    // With 30 life and a floor of 1, a blow of 50 takes 29. The inner `max` keeps the upper bound
    // from going below 0 when life is already under the floor, which `clamp` doesn't allow.
    const int32_t lost = std::clamp(toWhole(std::round(amount)), 0, std::max(0, life() - floor));
    member->currentHp -= lost;
    return lost;
}

void Side::gainEnergy(int32_t amount) { member->power = std::clamp(member->power + amount, 0, member->maxPower); }

int32_t Side::passiveEnergy(int32_t type) const {
    int32_t energy = 0;
    for (const auto& hero : heroes())
        if (hero->passiveSkillType == type) energy += knackOf(*hero).passiveEnergy;
    return energy;
}

void Side::put(Effect effect) {
    const auto same = std::ranges::find_if(effects, [&](const Effect& old) {
        return old.skill->id == effect.skill->id && old.hero == effect.hero && old.onCards == effect.onCards;
    });
    (same == effects.end() ? effects.emplace_back() : *same) = std::move(effect);
}

Effect* Side::find(Logic logic, const Hero* hero) {
    const auto found =
        std::ranges::find_if(effects, [&](const Effect& one) { return one.is(logic) && concerns(one, hero); });
    return found == effects.end() ? nullptr : &*found;
}

double Side::sum(std::initializer_list<Logic> logics, const Hero* hero) const {
    double all = 0;
    for (const Effect& effect : effects)
        for (const Logic logic : logics)
            if (effect.is(logic) && concerns(effect, hero)) all += effect.value;
    return all;
}

double Side::attackOf(const Hero& hero) const {
    // Shares add up before they multiply: attack 200 with 0.3 up and 0.1 down gives 200 * 1.2 =
    // 240, times `strikes`.
    double up = 1 + sum({Logic::rally, Logic::fury, Logic::empower, Logic::sacrifice}, &hero) -
                sum({Logic::weaken, Logic::curseCamp}, &hero);
    if (lineup->isPlayer && lifeShare() < numbers::LAST_STAND_LIFE) up += numbers::LAST_STAND_RISE;
    return hero.attack * std::max(up, numbers::LEAST_ATTACK) * lineup->strikes;
}

double Side::suffers() const {
    double share = lineup->suffers;
    // Guards multiply instead of adding up: 0.5 and 0.2 let through 0.5 * 0.8 = 0.4 of the
    // lineup's share. A value above 1 lets nothing through rather than turning the blow negative.
    for (const Effect& effect : effects)
        if (effect.is(Logic::harden) || effect.is(Logic::guard)) share *= std::max(0.0, 1 - effect.value);
    return share;
}

bool Side::isFrozen() const { return std::ranges::any_of(effects, &Effect::freezes); }

bool Side::isSealed(const Hero& hero) const {
    return std::ranges::any_of(effects, [&](const Effect& one) { return one.is(Logic::seal) && concerns(one, &hero); });
}

void Side::lockCards(std::vector<int32_t> slots, Effect effect) {
    // The old locks must go first, for `unlockCards` would also empty the new slots and erase the
    // new effect.
    unlockCards();
    member->lockZizodIndexs = std::move(slots);
    effect.onCards = true;
    put(std::move(effect));
}

void Side::unlockCards() {
    member->lockZizodIndexs.clear();
    std::erase_if(effects, isLock);
}

// The first reason that applies is given, so the order of the checks decides what the player
// reads; missing energy comes last.
int32_t Side::hindrance(const Hero& hero) const {
    using Errors = ZizodErrorCodes;
    const bool silenced = std::ranges::any_of(effects, [](const Effect& one) { return one.is(Logic::silence); });
    if (!hero.activeSkill) return Errors::BATTLE_SKILL_NOT_FOUND;
    if (!lineup->mayCast) return Errors::ACTIVE_SKILL_NEED_INSTANCE;
    if (isFrozen()) return Errors::ACTION_IN_BAN;
    if (silenced || isSealed(hero)) return Errors::SKILL_IN_BAN;
    if (barred) return Errors::PVP_CANNOT_ACTIVE_SKILL;
    if (resting.contains(hero.uniqueId)) return Errors::ACTIVE_SKILL_CD;
    return member->power < hero.activeSkillPower ? Errors::POWER_NOT_ENOUGH : 0;
}

Many<Ref<SkillBuffDto>> Side::updateStatus() {
    SkillStatusResult& now = *member->skillStatusResult;
    now.currentPower = member->power;
    now.banAction = isFrozen();
    now.validActiveSkills.clear();
    for (const auto& hero : heroes())
        if (!hindrance(*hero)) now.validActiveSkills.push_back(hero->uniqueId);

    auto buffs = buffsOf(effects);
    if (std::ranges::equal(buffs, now.myBuffs, sameBuff)) return {};
    return now.myBuffs = std::move(buffs);
}

Ref<SkillStatusResult> Side::status() {
    // The changed buffs returned here are dropped, and a later `updateStatus` won't report them
    // again.
    updateStatus();
    return make<SkillStatusResult>(*member->skillStatusResult);
}

} // namespace zizod::practice
