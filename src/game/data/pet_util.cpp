/*
 * Orders heroes for the lists and answers shared questions about the player's heroes, runes and
 * line-ups. Each order compares tuples built by a key function, field by field until one differs,
 * with the static id as the last tie-breaker. The data is read from PetTeamData and GameInfo at
 * each call, and nothing is stored here. Results therefore follow the current default team and the
 * current hero list.
 */
#include "game/data/pet_util.h"

#include "base/math_util.h"
#include "game/data/pack_unit.h"
#include "game/data/pet_team_data.h"
#include "shell/records/game_info.h"
#include "shell/records/lineup_vo.h"
#include "shell/records/rows.h"

#include <algorithm>
#include <tuple>

namespace zizod {

namespace {

/// Turns a number round, so that the higher one sorts first.
int64_t highFirst(int number) { return -int64_t{number}; }

// False sorts before true, so heroes of the default team come first.
bool onTheBench(const PetDto& hero) { return !PetTeamData::isActionInDefTeam(hero); }

// Usable heroes go before disabled ones, then team members before the rest. After that higher
// values win, down to the grade, while sundry and staticId run upwards. A missing star or quality
// record counts as 0.
auto listKey(const PetDto& hero) {
    return std::tuple(hero.disable, onTheBench(hero), highFirst(hero.score), highFirst(hero.capability),
                      highFirst(hero.star ? hero.star->star : 0), highFirst(hero.quality ? hero.quality->quality : 0),
                      highFirst(hero.grade), hero.sundry, hero.staticId);
}

// Entries that can be called up come first, then the higher score.
auto bookKey(const PetbookVO& entry) {
    return std::tuple(!entry.canCall(), highFirst(entry.pet->score), entry.pet->sundry, entry.pet->staticId);
}

// Team and score decide before listKey does, so a disabled hero with a higher score goes before a
// usable one on the same side of the bench.
auto pickerKey(const PetDto& hero) { return std::tuple(onTheBench(hero), highFirst(hero.score), listKey(hero)); }

} // namespace

bool PetUtil::petSort(const Ref<PetDto>& a, const Ref<PetDto>& b) { return listKey(*a) < listKey(*b); }

bool PetUtil::petBookSort(const Ref<PetbookVO>& a, const Ref<PetbookVO>& b) { return bookKey(*a) < bookKey(*b); }

bool PetUtil::heroUpSortPet(const Ref<PetDto>& a, const Ref<PetDto>& b) { return pickerKey(*a) < pickerKey(*b); }

std::vector<Ref<PetDto>> PetUtil::getPetListAndSort() {
    // A copy is sorted, since the roster's own order is the server's and must stay.
    auto heroes = PetTeamData::AllPetsList();
    std::ranges::sort(heroes, petSort);
    return heroes;
}

bool PetUtil::doesTeamNeedRune(int runeStaticId) {
    const auto wantsIt = [runeStaticId](const Ref<PackRuneDto>& slot) {
        // An empty slot still carries a rune record, with index 0, and its staticId tells which
        // rune belongs there.
        return slot && slot->rune && slot->rune->index == 0 && slot->staticId == runeStaticId;
    };
    return std::ranges::any_of(PetTeamData::defaultHeroes(), [&](const auto& hero) {
        return hero->quality && std::ranges::any_of(hero->quality->needRune, wantsIt);
    });
}

// False as long as the book hasn't been built.
bool PetUtil::canCallKing() { return bool(PetTeamData::getPetbookVo(GameInfo::instance().kingId)); }

bool PetUtil::haveKing() {
    const auto king = PetTeamData::getPetByStaticId(GameInfo::instance().kingId);
    // At exp equal to updateExp the king is full and this turns false.
    return king && king->exp < king->updateExp;
}

Ref<PetDto> PetUtil::getPetFromContestStaticPetDto(int staticId) {
    return GameInfo::instance().getContestHero(staticId);
}

std::optional<std::vector<Ref<PetDto>>> PetUtil::getHegemonyPetTeamByType2(int type) {
    const auto lineup =
        firstWith(GameInfo::instance().hegemonyStaticRecommendedLineupVO, &StaticRecommendLineupVO::type, type);
    if (!lineup) return {};
    std::vector<Ref<PetDto>> team;
    // Null heroes are kept, so that each one stays at its place in the line-up.
    for (const auto& place : lineup->heroList) team.push_back(place->pet);
    return team;
}

bool PetUtil::inTeam(const std::string& uniqueId, const std::vector<Ref<PetDto>>& members) {
    return bool(firstWith(members, &PetDto::uniqueId, uniqueId));
}

int PetUtil::getAllBeforehandvalue() {
    std::vector<int32_t> points;
    for (const auto& hero : PetTeamData::AllPetsList())
        if (hero->closeDto) points.push_back(hero->closeDto->fristPoint);
    return MathUtil::sum(points);
}

Ref<EquipDto> PetUtil::getEquipFromPet(const PetDto& hero, int part) {
    return firstWith(hero.equips, &EquipDto::part, part);
}

} // namespace zizod
