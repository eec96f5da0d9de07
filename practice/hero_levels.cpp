/*
 * Finds the heroes of a team and turns experience into levels. A hero's grade is bounded by his
 * own maximum and by his owner's grade, whichever is lower, and `reckon` brings his numbers up to
 * date after each level.
 */
#include "practice/hero_levels.h"

#include "base/text.h"
#include "practice/hero_numbers.h"

namespace zizod::practice {
namespace {

bool mayRise(const Visit& owner, const PetDto& hero) {
    return hero.grade < std::min(owner.player().grade, hero.maxGrade);
}

} // namespace

std::vector<Ref<PetDto>> teamOf(const Account& account, int teamIndex) {
    std::vector<Ref<PetDto>> heroes;
    // An index outside the list counts as an empty team.
    for (const auto& id : split(size_t(teamIndex) < account.teams.size() ? account.teams[teamIndex] : "", ',')) {
        const auto hero = std::ranges::find(account.pets, id, &PetDto::uniqueId);
        // Drops ids that match no hero, and repeated ones.
        if (hero != account.pets.end() && std::ranges::count(heroes, *hero) == 0) heroes.push_back(*hero);
    }
    // The main team never falls back, which ends the recursion.
    return heroes.empty() && teamIndex != PetTeamDto::TeamIndex_Main ? teamOf(account) : heroes;
}

bool takesNoExperience(const Visit& owner, const PetDto& hero) {
    return !mayRise(owner, hero) && hero.exp >= hero.updateExp;
}

int giveExperience(Visit& owner, PetDto& hero, int experience) {
    int64_t held = int64_t(hero.exp) + experience;
    // `reckon` sets the next `updateExp`, which the loop compares with. Say he holds 90 of 100,
    // gets 250, and may rise once to a level that needs 120: 340 - 100 = 240 is left, 120 fills
    // the bar, and 250 - 120 = 130 is returned.
    while (held >= hero.updateExp && mayRise(owner, hero)) {
        held -= hero.updateExp;
        ++hero.grade;
        reckon(hero);
    }
    hero.exp = std::min<int64_t>(held, hero.updateExp);
    return experience - (held - hero.exp);
}

} // namespace zizod::practice
