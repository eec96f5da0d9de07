/*
 * Builds battles in which both sides use heroes from the shared pool of the world's tables. A team
 * comes either from an id text, checked by `lentHeroes`, or at random from `drawLentHeroes`;
 * `lentChallenge` then puts both teams into a duel challenge.
 */
#include "practice/answers/arena/lent_heroes.h"

#include "base/text.h"
#include "practice/answers.h"
#include "practice/battle/challenges.h"
#include "practice/find_or_refuse.h"

namespace zizod::practice {
namespace {

constexpr size_t PLACES = 5;

Heroes pool() { return World::get().tables().contestStaticPet->staticPets->itemsOf<PetDto>(); }

Ref<Lineup> sideOf(Fighter fighter) {
    const auto side = lineupOf(fighter.player, fighter.heroes);
    // An account's member keeps the level that `lineupOf` gave it.
    if (fighter.player.isPerson()) side->member->aiLevel = BattleMemberDto::AILevel_High;
    return side;
}

} // namespace

Heroes lentHeroes(const std::string& staticIds) {
    const auto places = split(staticIds, ',');
    const Heroes all = pool();
    Heroes team;
    for (const std::string& id : places) {
        if (id.empty()) continue;
        const auto hero =
            findOrRefuse(all, toWhole(id), &PetDto::staticId, {Errors::PET_NOT_EXIST, "只能使用共享英雄"});
        if (std::ranges::count(team, hero) > 0) throw Refusal(Errors::TEAM_HAS_CONTAINS_PET, "同一英雄不能重复上阵");
        team.push_back(hero);
    }
    // Blank slots were skipped above but count here: one hero in six slots is refused.
    if (team.empty() || places.size() > PLACES) throw Refusal(Errors::PET_TEAM_POS_ERROR, "请选择一至五名英雄");
    return team;
}

Heroes drawLentHeroes(Realm& realm) {
    Heroes all = pool();
    // Shuffles only the local list, which must hold at least five for the cut below.
    std::ranges::shuffle(all, realm.chance);
    all.resize(PLACES);
    return all;
}

Ref<Challenge> lentChallenge(BattleKind kind, Fighter first, Fighter second) {
    const auto challenge = duelChallenge(kind, first.player, second.player);
    challenge->mine = sideOf(first);
    challenge->waves = {sideOf(second)};
    return challenge;
}

} // namespace zizod::practice
