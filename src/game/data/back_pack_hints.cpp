/*
 * Works out which steps of growth the backpack's stock opens for the player's heroes. The checks
 * for runes and for heroes to call up store their findings in the shared hints, and aHeroCanGrow
 * reads those, so its answer is only as current as the last run of both checks. Star steps,
 * quality steps and feeding are worked out anew at each call and stored nowhere. The rune check
 * empties its list first and then lets checkSlots append to it, hero by hero.
 */
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "rules/hero_growth.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {

namespace {

// A merge counts at any level of the hero, but a held rune only up to his grade. With runes for
// grades 20 and 30 and a hero of grade 25, the first is enough. The offer itself keeps both.
bool canBeUsedNow(const RunesPutOnVO& offer) {
    return offer.isCompound || std::ranges::any_of(offer.runesList, [&](const Ref<PackRuneDto>& held) {
               return held && held->rune->heroGrade <= offer.pet->grade;
           });
}

bool canRise(const Ref<PetDto>& hero) {
    const auto price = priceOfNextStar(*hero);
    const bool star = price && BackPackDataModel::getUnitNum(price) >= price->count;
    // A quality that lists no runes is never counted as a step here, whatever mayAdvance would
    // answer.
    return star || (hero->quality && !hero->quality->needRune.empty() && mayAdvance(*hero));
}

} // namespace

bool BackPackDataModel::aHeroCanGrow() {
    return hints().haveCallOutPet || std::ranges::any_of(hints().runesPutOnList, canBeUsedNow) ||
           std::ranges::any_of(PetTeamData::AllPetsList(), canRise);
}

const std::vector<RunesPutOnVO>& BackPackDataModel::checkTheBackRunesPutOn() {
    own().hints.runesPutOnList.clear();
    const auto runes = getRuneList();
    for (const auto& hero : PetTeamData::AllPetsList())
        if (!hero->packId.empty() && hero->quality) checkSlots(hero, runes);
    return own().hints.runesPutOnList;
}

// A slot that can be merged starts a new record; runes found for later slots go into the hero's newest record.
void BackPackDataModel::checkSlots(const Ref<PetDto>& hero, const std::vector<Ref<PackRuneDto>>& runes) {
    const auto& slots = hero->quality->needRune;
    // The record has a fixed number of places for runes, so slots beyond that number are not
    // looked at.
    const int slotCount = std::min<int>(std::ssize(slots), RunesPutOnVO::RUNES_GROOVE);
    for (int place = 0; place < slotCount; ++place) {
        const auto wanted = runeOf(slots[place]);
        if (!wanted || isWorn(slots[place])) continue;
        // Nothing is reserved by an offer: one held stack can appear for several heroes or slots.
        if (const auto found = firstWith(
                runes, [](auto& stack) { return stack.rune->id; }, wanted->id)) {
            if (own().hints.runesPutOnList.empty() || own().hints.runesPutOnList.back().pet != hero)
                own().hints.runesPutOnList.push_back({.pet = hero});
            own().hints.runesPutOnList.back().runesList[place] = found;
        } else if (wanted->index == 0 && CheckRuneCompound(slots[place])) {
            own().hints.runesPutOnList.push_back({.pet = hero, .isCompound = true, .compoundRuneIndex = place});
        }
    }
}

bool BackPackDataModel::isCompound(const Ref<PackRuneDto>& rune) {
    return rune && rune->rune && !rune->rune->createNeed.empty();
}

bool BackPackDataModel::CheckRuneCompound(const Ref<PackRuneDto>& rune) {
    return isCompound(rune) && std::ranges::all_of(present(rune->rune->createNeed), [](const auto& need) {
               const auto item = itemOf(need);
               return (item && item->id == GameInfo::MONEY_ID) || getUnitNum(need) >= need->count;
           });
}

void BackPackDataModel::countFragments(PetbookVO& entry) {
    // The entry of a hero already owned keeps the counts it had before.
    if (entry.isHave) return;
    const Ref<PackUnitDto> fragment = entry.pet->scrapUse.empty() ? nullptr : entry.pet->scrapUse.front();
    entry.haveNeedItem = getUnitNum(fragment);
    entry.needCount = getCountByPackUnitDto(fragment);
    entry.fragmentsSuffice = entry.haveNeedItem >= entry.needCount;
}

void BackPackDataModel::checkCallablePets() {
    for (const auto& entry : PetTeamData::petbook()) countFragments(*entry);
    own().hints.haveCallOutPet =
        std::ranges::any_of(PetTeamData::petbook(), [](const auto& entry) { return entry->canCall(); });
}

bool BackPackDataModel::canFeed(const PetbookVO& entry) {
    const auto hero = PetTeamData::getPetByStaticId(entry.pet->staticId);
    if (!hero || !hero->closeDto) return false;
    const CloseDto& bond = *hero->closeDto;
    // The highest grade alone is not enough: at grade 5 of 5 with 80 of 100 experience he can
    // still be fed.
    const bool isFull = bond.closeGrade >= bond.maxCloseGrade && bond.closeExp >= bond.closeUpdateExp;
    const auto isHeld = [](const auto& liked) { return liked && getItemNum(liked->staticId) > 0; };
    return !isFull && hero->grade >= bond.limitPetGrade && std::ranges::any_of(entry.pet->closeItems, isHeld);
}

bool BackPackDataModel::canFeedAnyone() {
    return std::ranges::any_of(PetTeamData::petbook(), [](const auto& entry) { return canFeed(*entry); });
}

} // namespace zizod
