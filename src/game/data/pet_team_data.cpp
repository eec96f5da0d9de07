/*
 * Keeps the player's heroes, teams and hero book in one Roster that belongs to the session. The
 * login's replies fill it: teams are stored at once, while the book waits in pendingBook until the
 * heroes are loaded. Later changes come in through updatePets, updateRune, addPet, the two team
 * replies and the campaign reward, and the lookups search the same lists by static id, team index
 * or fragment. Heroes are held by shared reference, and a changed hero can have to be replaced in
 * the hero list, the team slots and the book.
 */
#include "game/data/pet_team_data.h"

#include "base/math_util.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/hero_hints.h"
#include "game/data/pack_unit.h"
#include "game/data/pet_util.h"
#include "rules/hero_growth.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {

namespace {

struct Roster {
    bool loaded = false;
    PetTeamData::Heroes heroes;
    std::vector<Ref<PetTeamDto>> teams;
    std::vector<Ref<PetbookVO>> book;
    // The book's reply while it waits for the heroes; null before it comes and again once the book
    // is built.
    Ref<ListDto> pendingBook;
};

Roster& roster() { return Session::get<Roster>(); }

/// An entry outlasts a reconnection, since open windows hold it.
Ref<PetbookVO> bookEntry(const Ref<PetDto>& record) {
    // This searches the former book, so that one must stay in the roster until all new entries are
    // made.
    auto entry = PetTeamData::getPetbookVo(record->staticId);
    if (!entry) entry = make<PetbookVO>();
    entry->pet = record;
    // Cleared before the count, because countFragments leaves an owned hero's numbers alone.
    // markOwnedInBook sets the true value afterwards.
    entry->isHave = false;
    PetTeamData::countFragments(*entry);
    return entry;
}

void markOwnedInBook() {
    for (const auto& entry : roster().book) {
        const auto owned = PetTeamData::getPetByStaticId(entry->pet->staticId);
        entry->isHave = bool(owned);
        // The book shows the affection of the player's own hero; an entry without an owner keeps
        // what its record came with.
        if (owned) entry->pet->closeDto = owned->closeDto;
    }
}

void buildPendingBook() {
    // Both replies call this, and the first one to arrive ends here.
    if (!roster().loaded || !roster().pendingBook) return;
    std::vector<Ref<PetbookVO>> book;
    // The exchange empties pendingBook, so one reply is built only once.
    for (const auto& record : itemsOf<PetDto>(std::exchange(roster().pendingBook, {})))
        book.push_back(bookEntry(record));
    roster().book = std::move(book);
    markOwnedInBook();
    // Sorted last, when the fragment counts and ownership marks are in place. Later changes of
    // either don't sort the book again.
    std::ranges::stable_sort(roster().book, PetUtil::petBookSort);
}

/// False when a hero of its kind is owned already.
bool admit(const Ref<PetDto>& hero) {
    if (PetTeamData::haveHeroByStaticId(hero->staticId)) return false;
    roster().heroes.push_back(hero);
    markOwnedInBook();
    return true;
}

void replaceTeam(const Ref<PetTeamDto>& team, const char* notification) {
    // A team with an index not yet in the list is appended. A null team changes nothing, but the
    // notification still goes out.
    if (team && !replaceBy(&PetTeamDto::teamIndex, roster().teams, team)) roster().teams.push_back(team);
    post(notification);
}

template<class Values> void addUp(TeamProperty& sum, const Ref<Values>& values) {
    // A hero that the additions leave out has no values here and adds nothing to the sum.
    if (!values) return;
    sum.attack = MathUtil::sum({sum.attack, values->attack});
    sum.hp = MathUtil::sum({sum.hp, values->hp});
    sum.backHp = MathUtil::sum({sum.backHp, values->backHp});
    sum.armor = MathUtil::sum({sum.armor, values->armor});
    sum.capability = MathUtil::sum({sum.capability, values->capability});
}

} // namespace

void PetTeamData::petTeamReceive(const Ref<AllTeamDto>& teams) {
    roster().teams.clear();
    // The reply replaces the whole list, so a null one leaves the player without teams.
    if (teams) roster().teams = present(teams->teams);
}

void PetTeamData::AllPets(const Ref<ListDto>& heroes) {
    roster().heroes = itemsOf<PetDto>(heroes);
    // Must be set before buildPendingBook, which returns early while it is false.
    roster().loaded = true;
    // After a reconnection the new book may have been built before the new heroes came.
    markOwnedInBook();
    buildPendingBook();
    HeroHints::checkCallablePets();
    HeroHints::checkTheBackRunesPutOn();
}

void PetTeamData::onPetBookCallback(const Ref<ListDto>& book) {
    roster().pendingBook = book;
    buildPendingBook();
    HeroHints::checkCallablePets();
    post(PackListEvent::BACK_UPDATED);
}

const PetTeamData::Heroes& PetTeamData::AllPetsList() { return roster().heroes; }

Ref<PetDto> PetTeamData::getPetByStaticId(int staticId) {
    return firstWith(AllPetsList(), &PetDto::staticId, staticId);
}

bool PetTeamData::haveHeroByStaticId(int staticId) { return bool(getPetByStaticId(staticId)); }

bool PetTeamData::isIHaveKing() { return haveHeroByStaticId(GameInfo::instance().kingId); }

const std::vector<Ref<PetTeamDto>>& PetTeamData::teamList() { return roster().teams; }

Ref<PetTeamDto> PetTeamData::getTeamById(int teamIndex) {
    return firstWith(teamList(), &PetTeamDto::teamIndex, teamIndex);
}

Ref<PetTeamDto> PetTeamData::getDefaultTeam() { return getTeamById(PetTeamDto::TeamIndex_Main); }

// An unknown team gives no list, while a known team with nothing but empty slots gives an empty
// one. defaultHeroes makes an empty list of both.
std::optional<PetTeamData::Heroes> PetTeamData::getMyPetListById(int teamIndex) {
    const auto team = getTeamById(teamIndex);
    if (!team) return {};
    return present(team->teamMemberDtos);
}

PetTeamData::Heroes PetTeamData::defaultHeroes() {
    return getMyPetListById(PetTeamDto::TeamIndex_Main).value_or(Heroes());
}

bool PetTeamData::isActionInDefTeamById(int staticId) {
    const auto team = getDefaultTeam();
    return team && firstWith(team->teamMemberDtos, &PetDto::staticId, staticId);
}

// With additions, a hero's own values are never used as a fallback. For two heroes with attack 100
// and 200 and additions that give only the first one 150, the sum is 150; without additions it is
// 300.
TeamProperty PetTeamData::getTeamProperty(const Heroes& heroes, const Additions& additions) {
    TeamProperty sum;
    for (const auto& hero : present(heroes)) {
        if (additions)
            addUp(sum, firstWith(*additions, &TeamBattlePetUnit::uniqueId, hero->uniqueId));
        else
            addUp(sum, hero);
    }
    return sum;
}

int PetTeamData::getTeamCapability(const Heroes& heroes, const Additions& additions) {
    return getTeamProperty(heroes, additions).capability;
}

const std::vector<Ref<PetbookVO>>& PetTeamData::petbook() { return roster().book; }

Ref<PetbookVO> PetTeamData::getPetbookVo(int staticId) {
    return firstWith(
        petbook(), [](const PetbookVO& entry) { return entry.pet->staticId; }, staticId);
}

Ref<PetDto> PetTeamData::getHeroFromBook(int staticId) {
    const auto entry = getPetbookVo(staticId);
    return entry ? entry->pet : nullptr;
}

Ref<PetbookVO> PetTeamData::getPetByFragment(int fragmentId) {
    for (const auto& entry : petbook()) {
        // Only the first entry of scrapUse is compared, the same one that countFragments counts.
        const auto& fragments = entry->pet->scrapUse;
        if (!fragments.empty() && fragments.front() && fragments.front()->staticId == fragmentId) return entry;
    }
    return {};
}

void PetTeamData::updatePets(const std::vector<Ref<PackUnitDto>>& modifyPacks) {
    // Changes that come before the hero list are dropped; AllPets sets the whole list later.
    if (!roster().loaded) return;
    for (const auto& unit : modifyPacks) {
        const auto hero = as<PetDto>(unit);
        if (!hero) continue;
        // A record with a known packId takes its former place, so the order is kept. Otherwise the
        // hero is new and goes through admit; if its static id is owned already, the unit is
        // skipped and touches neither teams nor book.
        if (!replaceBy(&PetDto::packId, roster().heroes, hero) && !admit(hero)) continue;
        // Team slots and the book hold references of their own and would go on showing the former
        // record.
        for (const auto& team : teamList()) replaceBy(&PetDto::packId, team->teamMemberDtos, hero);
        if (const auto entry = getPetbookVo(hero->staticId)) entry->pet = hero;
    }
}

// The heroId is compared with static ids. Nothing happens when the hero isn't owned, has no
// quality record, or the changed unit is no rune.
void PetTeamData::updateRune(int heroId, const Ref<PackRuneDto>& changed) {
    const auto hero = getPetByStaticId(heroId);
    const auto rune = runeOf(changed);
    if (!hero || !hero->quality || !rune) return;
    // Slots are matched by the rune's uniqueId, since two runes of one kind share their static id.
    for (auto& slot : hero->quality->needRune)
        if (isWorn(slot) && slot->rune->uniqueId == rune->uniqueId) slot = changed;
}

void PetTeamData::addPet(const Ref<PetDto>& hero) {
    if (hero) admit(hero);
}

void PetTeamData::fastJoinTeamReceive(const Ref<PetTeamDto>& team) { replaceTeam(team, TEAM_FAST_JOIN); }

void PetTeamData::leaveTeamReceive(const LeaveTeamDto& reply) { replaceTeam(reply.team, TEAM_LEAVE); }

void PetTeamData::upPetparamsByPve(const PveRewardResult& reward) {
    // A saved team arrives with records of its own, so the slots are written as well as the hero list.
    Heroes records = AllPetsList();
    // This copies references, not heroes, so the writes below reach the records in the slots. A
    // hero may be listed twice, which does no harm because the results are final values: a grade
    // of 12 written twice is still 12.
    for (const auto& team : teamList()) std::ranges::copy(present(team->teamMemberDtos), std::back_inserter(records));
    for (const auto& hero : records) {
        const auto result = firstWith(reward.petReward, &PetRewardResult::uniqueId, hero->uniqueId);
        if (!result) continue;
        hero->exp = result->afterExp;
        hero->grade = result->afterGrade;
    }
}

void PetTeamData::countFragments(PetbookVO& entry) {
    if (entry.isHave) return;
    // Without a first fragment entry the counts are asked for null.
    const Ref<PackUnitDto> fragment = entry.pet->scrapUse.empty() ? nullptr : entry.pet->scrapUse.front();
    entry.haveNeedItem = BackPackDataModel::getUnitNum(fragment);
    entry.needCount = BackPackDataModel::getCountByPackUnitDto(fragment);
    // Having exactly enough suffices: 20 of 20 is true, 19 of 20 is false.
    entry.fragmentsSuffice = entry.haveNeedItem >= entry.needCount;
}

} // namespace zizod
