/*
 * Builds Lineups from three sources: an account's heroes, a person's card and an enemy's record.
 * An account's heroes are first copied into fighters, and bonds, soul and looks are added to the
 * copies. Each way ends in `finished`, which sums up life, gathers the extra skills and sets the
 * energy, so a change to a hero's life must come before it or be followed by `sumUp`, as in
 * `raise`. Units and knacks are matched by index and must grow together.
 */
#include "practice/battle/lineups.h"

#include "base/text.h"
#include "practice/battle/numbers.h"
#include "practice/battle/side.h"
#include "practice/hero_levels.h"
#include "practice/hero_numbers.h"
#include "practice/looks.h"
#include "practice/realm.h"
#include "rules/membership.h"

#include <cmath>

namespace zizod::practice {

SAVED_RECORDS(Lineup, Knack)

namespace {

// Finds the first row that matches. A miss gives one shared empty value instead of throwing, and
// callers read its fields without a check. The reference points into `rows`, which must outlive
// it.
const Value& rowOf(const Value& rows, const char* key, const Value& wanted) {
    static const Value none;
    const auto found = std::ranges::find(rows.items(), wanted, [&](const Value& row) { return row[key]; });
    return found == rows.items().end() ? none : *found;
}

// Halves are rounded away from zero: 130 raised by 25 percent is 162.5 and becomes 163.
int32_t raised(int32_t number, int percent) { return toWhole(std::round(number * (1 + percent / 100.0))); }

Ref<Hero> fighterOf(const PetDto& pet) {
    const auto hero = make<Hero>();
    // The two records call most things alike.
    for (const Field& field : Hero::staticType().ownFields())
        if (const Field* same = PetDto::staticType().field(field.name); same && same->type == field.type)
            field.set(*hero, same->get(pet));
    // These come after the loop, as they must replace anything copied under the same name. In
    // battle a hero goes by its static id, by which bonds and the rows of `heroes` find it.
    hero->id = pet.staticId;
    hero->quality = pet.quality->quality;
    hero->petStar = pet.star->star;
    // A skill that is raised during the battle is raised for the next.
    return copyOf(hero);
}

Ref<Knack> knackOf(int32_t critAttack, int32_t critHurt, int32_t critDefend) {
    const auto knack = make<Knack>();
    knack->critAttack = critAttack;
    knack->critHurt = critHurt;
    knack->critDefend = critDefend;
    return knack;
}

void addLook(Hero& hero, Knack& knack, const StaticPlayerRole& look) {
    hero.attack += look.attack;
    hero.hp += look.hp;
    hero.armor += look.armor;
    hero.backHp += look.backHp;
    knack.critAttack += look.critAttack;
    knack.critHurt += look.critHurt;
    knack.critDefend += look.critDefend;
}

void addSoul(Hero& hero, const GodSoulInfoDto& soul) {
    hero.attack += soul.currentAttack;
    hero.hp += soul.currentHp;
    hero.armor += soul.currentArmor;
    hero.backHp += soul.currentBackHp;
}

void addBonds(Hero& hero, Knack& knack, const Account& account) {
    const auto owned = [&](int id) { return std::ranges::count(account.pets, id, &PetDto::staticId) > 0; };
    // Percentages are taken from this snapshot, so bonds add up instead of compounding: two bonds
    // of 10 percent take an attack of 1000 to 1200, not 1210.
    const Hero plain = hero;
    for (const auto& bond : World::get().tables().yokes) {
        const auto members = wholeNumbers(bond->heroIds, ':');
        // The hero must be in the bond and the account must own all its members, but they need not
        // be in the team.
        if (std::ranges::count(members, hero.id) == 0 || !std::ranges::all_of(members, owned)) continue;
        hero.attack += raised(plain.attack, bond->attack) - plain.attack;
        hero.hp += raised(plain.hp, bond->hp) - plain.hp;
        hero.armor += raised(plain.armor, bond->armor) - plain.armor;
        hero.backHp += raised(plain.backHp, bond->backHp) - plain.backHp;
        knack.critAttack += bond->critAttack;
        knack.critHurt += bond->critHurt;
        knack.critDefend += bond->critDefend;
    }
}

/// The client looks up every skill that it is to play, so the side carries those that are no hero's own.
void addCombinedSkills(BattleMemberDto& member) {
    const World& world = World::get();
    for (const auto& hero : member.units)
        for (const auto& own : hero->skills) {
            if (own->composeSkillName.empty()) continue;
            const Value& row = rowOf(world["skills"], "name", own->composeSkillName);
            // The skill comes from the table, but its level is that of the hero's own skill that
            // names it.
            member.extraSkills.emplace_back(world.record<SkillDto>(row))->grade = own->skill->grade;
        }
}

// Kinds numbered below `PassiveType_InitPower` bring no energy, and the hero's quality must exceed
// the unlocking one, not just equal it. Scores count from 1, so score 3 reads the third entry of
// the kind's row.
int32_t passiveEnergy(const Hero& hero) {
    if (hero.passiveSkillType < PetDto::PassiveType_InitPower || hero.quality <= hero.passiveSkillUnlockQuality)
        return 0;
    return World::get()["growth"]["passive"][std::to_string(hero.passiveSkillType)][size_t(hero.score - 1)].whole();
}

// Fills the side up to full life, so any handicap has to be applied afterwards.
void sumUp(BattleMemberDto& member) {
    member.maxHp = 0;
    for (const auto& hero : member.units) {
        hero->aiAttack = hero->attack;
        member.maxHp += hero->hp;
    }
    member.currentHp = member.maxHp;
}

Ref<Lineup> finished(const Ref<Lineup>& lineup) {
    BattleMemberDto& member = *lineup->member;
    if (member.units.empty()) throw Refusal(Errors::PET_TEAM_POS_ERROR, "队伍里没有英雄");
    sumUp(member);
    // Cleared first, so that a record that already carries extra skills does not end up with them
    // twice.
    member.extraSkills.clear();
    addCombinedSkills(member);
    for (const auto& own : lineup->ownSkills) member.extraSkills.push_back(own->skill);

    member.maxPower = numbers::FULL_ENERGY;
    member.power = numbers::START_ENERGY;
    for (size_t at = 0; at < member.units.size(); ++at) {
        const Hero& hero = *member.units[at];
        lineup->knacks[at]->passiveEnergy = passiveEnergy(hero);
        // Only this kind pays out at the start; others wait in the knack. Two heroes with 15 each
        // begin at 20 + 30 = 50, and the cap below holds the sum to 100.
        if (hero.passiveSkillType == PetDto::PassiveType_InitPower) member.power += passiveEnergy(hero);
    }
    member.power = std::min(member.power, member.maxPower);
    return lineup;
}

Ref<Lineup> finishedFor(Visit& player, const Ref<Lineup>& lineup) {
    BattleMemberDto& member = *finished(lineup)->member;
    if (const int life = player.live<Handicap>().life; life > 0) member.currentHp = std::min(life, member.maxHp);
    return lineup;
}

Ref<BattleMemberDto> leaderOf(Visit& visit) {
    const ZizodPlayerDto& player = visit.player();
    const auto member = make<BattleMemberDto>();
    member->id = player.id;
    member->grade = player.grade;
    member->name = player.nickname;
    member->icon = player.roleId;
    if (const auto look = lookWith(player.roleId)) member->spine = look->spine;
    member->capability = player.capability;
    copyMembership(player, *member);
    // Adds up over all the account's heroes, not just the team; one without a `closeDto` adds
    // nothing.
    for (const auto& pet : visit.account().pets) member->priority += pet->closeDto ? pet->closeDto->fristPoint : 0;
    return member;
}

/// Not yet finished.
Ref<Lineup> playerWith(Visit& player, const std::vector<Ref<PetDto>>& heroes) {
    const auto lineup = make<Lineup>();
    lineup->member = leaderOf(player);
    lineup->isPlayer = true;
    // A person may always cast; an account has to have the stage from the config among its stages.
    lineup->mayCast =
        player.isPerson() || player.account().stages.has(std::to_string(player.config().ACTIVE_SKILL_INSTANCE_ID));
    if (player.isPerson()) lineup->member->aiLevel = BattleMemberDto::AILevel_Middle;
    for (const auto& pet : heroes) {
        lineup->member->units.push_back(fighterOf(*pet));
        lineup->knacks.push_back(knackOf(pet->critAttack, pet->critHurt, pet->critDefend));
    }
    return lineup;
}

} // namespace

Ref<Lineup> lineupOf(Visit& player, int teamIndex) {
    if (player.isPerson()) {
        const auto member = player.world.record<BattleMemberDto>(player.world.card(player.id())["battleMemberDto"]);
        // He has taught his heroes all that their level allows.
        for (const auto& hero : member->units)
            for (const auto& own : hero->skills) own->skill->grade = std::min(own->skill->maxGrade, hero->grade);
        // Goes through the enemies' overload, so the critical numbers come from the `heroes` table
        // and no bonds, soul or looks are added here.
        const auto lineup = lineupOf(member);
        lineup->isPlayer = true;
        lineup->member->aiLevel = BattleMemberDto::AILevel_Middle;
        return lineup;
    }
    const auto lineup = playerWith(player, teamOf(player.account(), teamIndex));
    for (size_t at = 0; at < lineup->knacks.size(); ++at) {
        Hero& hero = *lineup->member->units[at];
        // Bonds come first, because their percentages apply to the plain numbers; soul and looks
        // added earlier would be raised with them.
        addBonds(hero, *lineup->knacks[at], player.account());
        addSoul(hero, *player.account().soul);
        for (const auto& look : looksOf(player)) addLook(hero, *lineup->knacks[at], *look);
    }
    return finishedFor(player, lineup);
}

Ref<Lineup> lineupOf(Visit& player, const std::vector<Ref<PetDto>>& heroes) {
    return finishedFor(player, playerWith(player, heroes));
}

Ref<Lineup> lineupOf(const Ref<BattleMemberDto>& enemy, const std::string& bringer) {
    const World& world = World::get();
    const auto lineup = make<Lineup>();
    lineup->member = enemy;
    lineup->ownSkills = world.list<PetSkillDto>(world["sideskills"][bringer]);
    if (enemy->capability == 0)
        for (const auto& hero : enemy->units) enemy->capability += powerOf(*hero);
    for (const auto& hero : enemy->units) {
        const Value& row = rowOf(world["heroes"], "staticId", hero->id);
        lineup->knacks.push_back(
            knackOf(row["critAttack"].whole(), row["critHurt"].whole(), row["critDefend"].whole()));
    }
    return finished(lineup);
}

void weaken(Realm& realm, Lineup& enemy) {
    BattleMemberDto& member = *enemy.member;
    // Measured against the current life, so it can only lower it: a handicap of 500 leaves a side
    // with 300 at 300.
    if (const int life = realm.live<Handicap>().life; life > 0) member.currentHp = std::min(life, member.currentHp);
}

void raise(Lineup& lineup, int32_t Hero::*number, int percent) {
    for (const auto& hero : lineup.member->units) *hero.*number = raised(*hero.*number, percent);
    // Refreshes `aiAttack` and the leader's life, which also undoes an earlier `weaken`.
    sumUp(*lineup.member);
}

} // namespace zizod::practice
