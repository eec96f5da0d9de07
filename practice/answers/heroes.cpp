/*
 * Shows a player's heroes and teams, saves team line-ups and calls up new heroes from fragments. A
 * team is stored in the account as one text of hero ids parted by commas, and is turned into hero
 * records whenever it is shown or checked. Saving builds those records first, tests them and then
 * stores the text itself, so a refused line-up changes nothing.
 */
#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "practice/answers.h"
#include "practice/answers/expedition.h"
#include "practice/hero_numbers.h"

namespace zizod::practice {
namespace {

constexpr size_t TEAM_SLOTS = 5;

Ref<PetTeamDto> team(const Visit& visit, int index, const std::string& lineUp) {
    const auto made = make<PetTeamDto>();
    made->teamIndex = index;
    // An id of "0" stands for an empty slot and becomes null: "7,0,9,0,0" gives two heroes and
    // three gaps, with every hero kept at his position.
    for (const auto& id : split(lineUp, ',')) made->teamMemberDtos.push_back(id == "0" ? nullptr : ownHero(visit, id));
    return made;
}

Ref<MyPets> myPets(Visit& visit) {
    const Account& account = visit.account();
    const auto reply = make<MyPets>();
    reply->pets = listOf(account.pets);
    reply->teams = make<AllTeamDto>();
    for (int index = 0; index < std::ssize(account.teams); ++index)
        reply->teams->teams.push_back(team(visit, index, account.teams[index]));
    return reply;
}

/// Every hero of the game; those whom he owns as he has raised them.
Ref<ListDto> heroBook(Visit& visit) {
    auto heroes = visit.world.list<PetDto>(visit.world["heroes"]);
    for (const auto& own : visit.account().pets)
        if (const auto page = std::ranges::find(heroes, own->staticId, &PetDto::staticId); page != heroes.end())
            *page = own;
    return listOf(heroes);
}

void checkMembers(const Visit& visit, const PetTeamDto& team) {
    std::vector<Ref<PetDto>> members = team.teamMemberDtos;
    // Empty slots are removed first, so the limit below counts heroes alone. This works on a copy,
    // and the team keeps its gaps.
    std::erase(members, Ref<PetDto>());
    if (members.empty()) throw Refusal(Errors::TEAM_MAIN_PET_CANNOT_LEAVE, "队伍中至少要有一名英雄");
    if (std::ssize(members) > visit.player().maxPetCount) throw Refusal(Errors::PET_MAX_COUNT, "队伍人数已达上限");
    const bool isVanguard = team.teamIndex == PetTeamDto::TeamIndex_Rush;
    for (const auto& hero : members) {
        // Equal ids lead to the same hero record, so comparing the references finds a hero who was
        // entered twice.
        if (std::ranges::count(members, hero) > 1) throw Refusal(Errors::PET_IN_ACTION, "该英雄已在队伍中");
        if (isVanguard && hero->grade < visit.config().EXPEDITION_RUSH_PET_LV_LIMIT)
            throw Refusal(Errors::EXPEDITION_RUSH_PET_LV_LIMIT, "英雄等级不足");
    }
}

Ref<PetTeamDto> saveTeam(Visit& visit, int index, const std::string& lineUp) {
    const auto saved = team(visit, index, lineUp);
    // The size counts empty slots too, so a line-up must name all five positions, using "0" where
    // nobody stands.
    if (index < 0 || index >= std::ssize(visit.account().teams) || saved->teamMemberDtos.size() != TEAM_SLOTS)
        throw Refusal(Errors::PET_TEAM_POS_ERROR, "队伍位置错误");
    checkMembers(visit, *saved);
    // Sending an unchanged line-up again passes even for a locked team, as it alters nothing.
    if (lineUp != visit.account().teams[index]) requireTeamUnlocked(visit, index);
    visit.account().teams[index] = lineUp;
    return saved;
}

/// Enough fragments call a hero up at any level of the player.
Ref<PetOrItemDto> callUp(Visit& visit, int staticId) {
    // The cast gives null for a unit that is no hero, so an item's id is refused along with an
    // unknown hero.
    const auto hero = as<PetDto>(visit.world.unit(staticId, 1));
    if (!hero || hero->scrapUse.empty()) throw Refusal(Errors::PET_NOT_EXIST, "英雄不存在");
    if (std::ranges::count(visit.account().pets, staticId, &PetDto::staticId) > 0)
        throw Refusal(Errors::PET_OVER_LAY, "已拥有该英雄");
    const auto& fragments = *hero->scrapUse.front();
    // The fragments are paid first, and the hero is added to the same bundle, so the client sees
    // both in one change.
    const auto bundle = visit.give(Units{hero}, visit.pay(fragments.staticId, fragments.count));
    // The client takes the first unit for the new hero, so it must be his own record with its keys.
    bundle->addPackUnit.front() = ownHero(visit, staticId);
    return bundle;
}

const Feature heroAnswers("heroes", [](Answers& answers) {
    answers.on(PetAction::petBooks, heroBook);
    answers.on(PetAction::myPets, myPets);
    answers.on(PetAction::fastJoinTeam, saveTeam);
    answers.on(PetAction::callPet, callUp);
});

} // namespace
} // namespace zizod::practice
