/*
 * Works out a hero's numbers, power and prices from the parts he is made of and the world's
 * tables. `reckon` first sums the fixed additions, then grows the four main numbers from their
 * base values, adds the criticals, and derives the power from the results. The totals are computed
 * afresh from base values, so reckoning twice does no harm. Handlers find a hero with `ownHero`,
 * change him and finish with `heroChanged`, which reckons him and enters him in the backpack's
 * change.
 */
#include "practice/hero_numbers.h"

#include "practice/find_or_refuse.h"

#include <cmath>

namespace zizod::practice {
namespace {

struct Numbers {
    // Holds what is added on top of growth. `addMain` serves sources that give just the four main
    // numbers, `add` those that have criticals too.
    int32_t attack = 0, hp = 0, armor = 0, backHp = 0, critAttack = 0, critHurt = 0, critDefend = 0;

    void addMain(const auto& source) {
        attack += source.attack;
        hp += source.hp;
        armor += source.armor;
        backHp += source.backHp;
    }

    void add(const auto& source) {
        addMain(source);
        critAttack += source.critAttack;
        critHurt += source.critHurt;
        critDefend += source.critDefend;
    }
};

/// One of the four numbers that grow with level, quality and stars.
struct Growing {
    // Pointers to members let one routine handle all four numbers: it reads `base`, and writes
    // `total` and the stars' share `ofStars`.
    int32_t PetDto::*total, PetDto::*base;
    int32_t Numbers::*added;
    int32_t PetStarDto::*ofStars;
    // `power` is the weight of one point of this number in the hero's power.
    int passiveType, power;
};

constexpr Growing GROWING[] = {
    {&PetDto::attack, &PetDto::baseAttack, &Numbers::attack, &PetStarDto::attack, PetDto::PassiveType_Attack, 6},
    {&PetDto::hp, &PetDto::baseHp, &Numbers::hp, &PetStarDto::hp, PetDto::PassiveType_Hp, 1},
    {&PetDto::armor, &PetDto::baseArmor, &Numbers::armor, &PetStarDto::armor, PetDto::PassiveType_Armor, 12},
    {&PetDto::backHp, &PetDto::baseBackHp, &Numbers::backHp, &PetStarDto::backHp, PetDto::PassiveType_BackHp, 20},
};

const Value& growth(const char* table) { return World::get()["growth"][table]; }

// The tables start with level 1 at index 0, so a level below 1 has no row.
int32_t atLevel(const char* table, int level) { return growth(table)[size_t(level - 1)].whole(); }

// Step 1 adds nothing. With 10 percent in the table, step 3 gives 1 + 0.1 * 2 = 1.2.
double factor(const char* kind, int step) { return 1 + growth("percent")[kind].number() / 100 * (step - 1); }

/// All that comes on top of what grows. One more way to raise a hero is one more line.
Numbers additionsOf(const PetDto& hero) {
    Numbers sum;
    sum.addMain(*hero.quality);
    for (const auto& slot : hero.quality->needRune)
        if (isWorn(slot)) sum.add(*slot->rune);
    for (const auto& part : hero.equips) sum.add(*part);
    sum.add(*hero.closeDto);
    sum.addMain(*hero.fateWeapon);
    // Added by hand, as the weapon calls its field `critDef` and so doesn't fit `add`.
    sum.critHurt += hero.fateWeapon->critHurt;
    sum.critDefend += hero.fateWeapon->critDef;
    return sum;
}

int passivePercent(const PetDto& hero, int type) {
    // The quality must be above the one given for unlocking; an equal one still yields 0.
    if (hero.passiveSkillType != type || hero.quality->quality <= hero.passiveSkillUnlockQuality) return 0;
    return growth("passive")[std::to_string(type)][size_t(hero.score - 1)].whole();
}

// With base 100 and the factors 1.5 for level, 1.2 for quality and 1.1 for stars, `starless` is
// 180 and `grown` 198, so the stars' share is 18. Additions of 22 and a passive of 10 percent make
// 220 * 110 / 100 = 242. The passive thus raises the additions too, and the last division rounds
// down.
void reckonNumber(PetDto& hero, const Growing& number, const Numbers& added) {
    const double starless = hero.*number.base * factor("level", hero.grade) * factor("quality", hero.quality->quality);
    const int64_t grown = std::llrint(starless * factor("star", hero.star->star));
    *hero.star.*number.ofStars = grown - std::llrint(starless);
    hero.*number.total = (grown + added.*number.added) * (100 + passivePercent(hero, number.passiveType)) / 100;
}

// Criticals don't grow with level, quality or stars: they are the values of the hero's row plus
// the additions.
void reckonCriticals(PetDto& hero, const Numbers& added) {
    const auto& rows = World::get()["heroes"].items();
    const Value& born = *std::ranges::find(rows, hero.staticId, [](auto& row) { return row["staticId"].whole(); });
    hero.critAttack = born["critAttack"].whole() + added.critAttack;
    hero.critHurt = born["critHurt"].whole() + added.critHurt;
    hero.critDefend = born["critDefend"].whole() + added.critDefend;
}

// The first pair of values is a percentage of the attack, the second a fixed amount. Attack 200,
// values 50 and 30, growths 10 and 4 at grade 5 give 200 * 100 / 100 + 30 + 20 = 250.
int32_t powerOf(const SkillDto& skill, int attack) {
    return attack * (skill.capabilityValue1 + skill.capabilityGrow1 * skill.grade) / 100 + skill.capabilityValue2 +
           skill.capabilityGrow2 * skill.grade;
}

void reckonPrices(PetDto& hero) {
    hero.updateExp = atLevel("heroExp", hero.grade);
    for (const auto& own : hero.skills) own->needMoney = atLevel("skillMoney", own->skill->grade);
    // The cost is listed under the star to be reached. Where it isn't above 0, `needItem` is
    // emptied, so no price of an earlier star remains.
    const int fragments = growth("starCost")[std::to_string(hero.star->star + 1)].whole();
    hero.star->needItem = fragments > 0 ? World::get().unit(hero.scrapUse.at(0)->staticId, fragments) : nullptr;
}

Ref<PetDto> ownHeroWith(const Visit& owner, const auto& key, auto field) {
    return findOrRefuse(owner.account().pets, key, field, {Errors::PET_NOT_EXIST, "英雄不存在"});
}

} // namespace

Ref<PetDto> ownHero(const Visit& owner, const std::string& uniqueId) {
    return ownHeroWith(owner, uniqueId, &PetDto::uniqueId);
}

Ref<PetDto> ownHero(const Visit& owner, int staticId) { return ownHeroWith(owner, staticId, &PetDto::staticId); }

// Reads the totals as they stand, so they must be reckoned before. Attack 10, hp 100, armor 5 and
// backHp 2 bring 60 + 100 + 60 + 40 = 260 besides the skills.
int32_t powerOf(const PetDto& hero) {
    int32_t power = powerOf(*hero.activeSkill, hero.attack);
    for (const auto& own : hero.skills) power += powerOf(*own->skill, hero.attack);
    for (const Growing& number : GROWING) power += number.power * hero.*number.total;
    return power;
}

// Copies the fighter's numbers and skills into a passing hero, so that both kinds share one
// formula.
int32_t powerOf(const BattleMemberUnitDto& fighter) {
    const auto hero = make<PetDto>();
    for (const auto& [own, same] : {std::pair(&PetDto::attack, &BattleMemberUnitDto::attack),
                                    {&PetDto::hp, &BattleMemberUnitDto::hp},
                                    {&PetDto::armor, &BattleMemberUnitDto::armor},
                                    {&PetDto::backHp, &BattleMemberUnitDto::backHp}})
        *hero.*own = fighter.*same;
    hero->skills = fighter.skills;
    // The formula reads the active skill without a check, so a blank one takes the place of a
    // missing one.
    hero->activeSkill = fighter.activeSkill ? fighter.activeSkill : make<SkillDto>();
    return powerOf(*hero);
}

void reckon(PetDto& hero) {
    const Numbers added = additionsOf(hero);
    for (const Growing& number : GROWING) reckonNumber(hero, number, added);
    reckonCriticals(hero, added);
    // Has to follow the loop over `GROWING`, as the power is made of the new totals.
    hero.capability = powerOf(hero);
    reckonPrices(hero);
}

Ref<PetOrItemDto> heroChanged(Visit& owner, const Ref<PetDto>& hero, Ref<PetOrItemDto> bundle) {
    reckon(*hero);
    // Costs nothing; the call is there for the bundle it returns, whose `backpackChange` is used
    // right after.
    bundle = owner.pay(Costs{}, std::move(bundle));
    auto& changed = bundle->backpackChange->modifyPacks;
    // Compares by identity, so a hero who is already in the change isn't entered twice.
    if (std::ranges::count(changed, hero.get(), &Ref<PackUnitDto>::get) == 0) changed.push_back(hero);
    return bundle;
}

} // namespace zizod::practice
