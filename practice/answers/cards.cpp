/*
 * Builds what one player sees of another: the popup card, a single hero, and a row for rankings.
 * People of the world and accounts are told apart by isPerson, since a person's data comes from
 * his card and an account's from its own records. The lineup serves both, and the card joins its
 * member with the achievements.
 */
#include "practice/answers/cards.h"

#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "practice/answers.h"
#include "practice/battle/lineups.h"
#include "practice/find_or_refuse.h"
#include "practice/hero_numbers.h"
#include "rules/membership.h"

namespace zizod::practice {
namespace {

Ref<ListDto> achievementsOf(Visit& player) {
    if (player.isPerson()) return player.world.record<ListDto>(player.world.card(player.id())["experienceDto"]);
    std::vector<Ref<ExperienceDto>> finished;
    // An account's achievements are got by acting out its own request, then cut down to those with
    // a finish time. Without a reply the list is empty.
    if (const auto all = player.act(PlayerAction::experience()))
        for (const auto& one : all->experiences)
            if (!one->finishTime.empty()) finished.push_back(one);
    return listOf(finished);
}

/// A person owns no heroes, so one is made of the hero's row and of his card.
Ref<PetDto> heroOfPerson(Visit& person, const std::string& uniqueId) {
    const auto unit = findOrRefuse(memberOf(person)->units, uniqueId, &BattleMemberUnitDto::uniqueId,
                                   {Errors::PET_NOT_EXIST, "英雄不存在"});
    // The row at grade 1 gives the fields that the card lacks; the values on the card then replace
    // grade, quality, star and fighting numbers.
    const auto hero = as<PetDto>(person.world.unit(unit->id, 1));
    hero->packId = hero->uniqueId = uniqueId;
    hero->grade = unit->grade;
    hero->quality->quality = unit->quality;
    hero->star->star = unit->petStar;
    hero->attack = unit->attack;
    hero->hp = unit->hp;
    hero->armor = unit->armor;
    hero->backHp = unit->backHp;
    hero->skills = unit->skills;
    return hero;
}

Ref<PetDto> petInfo(Visit& visit, const std::string& playerId, const std::string& uniqueId) {
    Visit& owner = visit.realm.player(playerId);
    // An account's hero is copied, so changes to the reply don't reach the hero it owns.
    return owner.isPerson() ? heroOfPerson(owner, uniqueId) : make<PetDto>(*ownHero(owner, uniqueId));
}

const Feature cardAnswers("cards", [](Answers& answers) {
    answers.on(PlayerAction::getBattleTarget, [](Visit& visit, int /*type*/, const std::string& id, int team) {
        return cardOf(visit.realm.player(id), team);
    });
    answers.on(PetAction::petInfo, petInfo);
});

} // namespace

Ref<BattleMemberDto> memberOf(Visit& player, int teamIndex) { return lineupOf(player, teamIndex)->member; }

Ref<TargetInfoDto> cardOf(Visit& player, int teamIndex) {
    const auto card = make<TargetInfoDto>();
    card->battleMemberDto = memberOf(player, teamIndex);
    card->experienceDto = achievementsOf(player);
    return card;
}

Ref<ZizodPlayerDto> publicRecordOf(const Visit& player) {
    const ZizodPlayerDto& own = player.player();
    // Starts from an empty record and copies chosen fields, so a field added to ZizodPlayerDto
    // stays hidden until it is copied here.
    const auto shown = make<ZizodPlayerDto>();
    shown->id = own.id;
    shown->nickname = own.nickname;
    shown->grade = own.grade;
    shown->roleId = own.roleId;
    copyMembership(own, *shown);
    return shown;
}

} // namespace zizod::practice
