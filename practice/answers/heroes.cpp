#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

constexpr size_t TEAM_SLOTS = 5;

Ref<PetTeamDto> team(const Account& account, int index, const std::string& lineUp) {
    const auto made = make<PetTeamDto>();
    made->teamIndex = index;
    for (const auto& id : split(lineUp, ',')) {
        const auto hero = std::ranges::find(account.pets, id, &PetDto::uniqueId);
        if (hero == account.pets.end() && id != "0") throw Refusal(Errors::PET_NOT_EXIST, "英雄不存在");
        made->teamMemberDtos.push_back(id == "0" ? nullptr : *hero);
    }
    return made;
}

Ref<MyPets> myPets(Visit& visit) {
    const Account& account = visit.account();
    const auto reply = make<MyPets>();
    reply->pets = listOf(account.pets);
    reply->teams = make<AllTeamDto>();
    for (int index = 0; index < std::ssize(account.teams); ++index)
        reply->teams->teams.push_back(team(account, index, account.teams[index]));
    return reply;
}

Ref<PetTeamDto> saveTeam(Visit& visit, int index, const std::string& lineUp) {
    const auto saved = team(visit.account(), index, lineUp);
    if (index < 0 || index >= std::ssize(visit.account().teams) || saved->teamMemberDtos.size() != TEAM_SLOTS)
        throw Refusal(Errors::PET_TEAM_POS_ERROR, "队伍位置错误");
    visit.account().teams[index] = lineUp;
    return saved;
}

const Feature feature("heroes", [](Answers& answers) {
    answers.on(PetAction::petBooks,
               [](Visit& visit) { return listOf(visit.world.list<PetDto>(visit.world["heroes"])); });
    answers.on(PetAction::myPets, myPets);
    answers.on(PetAction::fastJoinTeam, saveTeam);
});

} // namespace
} // namespace zizod::practice
