/*
 * Finds out what the player could do for his heroes with what he holds, and keeps part of the
 * result in the session. The two check methods write that state, while haveCallOutPet and
 * runesPutOnList only read it, so a change of the backpack shows there after the next check.
 * aHeroCanGrow joins the stored results with a fresh look at stars and quality steps. Feeding and
 * recipes are judged directly from the current stock.
 */
#include "game/data/hero_hints.h"

#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "rules/hero_growth.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {

namespace {

bool canBeUsedNow(const RunesPutOnVO& offer) {
    return offer.isCompound || std::ranges::any_of(offer.runesList, [&](const Ref<PackRuneDto>& held) {
               return held && held->rune->heroGrade <= offer.pet->grade;
           });
}

bool canRise(const Ref<PetDto>& hero) {
    return HeroHints::starIsPaidFor(*hero) || (hero->quality && !hero->quality->needRune.empty() && mayAdvance(*hero));
}

} // namespace

bool HeroHints::starIsPaidFor(const PetDto& hero) {
    const auto price = priceOfNextStar(hero);
    // Without a price there is no star to pay for, and the answer is no.
    return price && BackPackDataModel::getUnitNum(price) >= price->count;
}

HeroHints::State& HeroHints::own() { return Session::get<State>(); }

bool HeroHints::aHeroCanGrow() {
    // The stored results come first, so the walk over all heroes is made only when neither of them
    // already says yes.
    return haveCallOutPet() || std::ranges::any_of(runesPutOnList(), canBeUsedNow) ||
           std::ranges::any_of(PetTeamData::AllPetsList(), canRise);
}

// The result refers to the stored list itself, which the next call empties and fills again. Copy
// it to keep it longer.
const std::vector<RunesPutOnVO>& HeroHints::checkTheBackRunesPutOn() {
    own().runesPutOnList.clear();
    const auto runes = BackPackDataModel::getRuneList();
    // checkSlots reads the hero's quality without a test, so heroes without one must be left out
    // here.
    for (const auto& hero : PetTeamData::AllPetsList())
        if (!hero->packId.empty() && hero->quality) checkSlots(hero, runes);
    return own().runesPutOnList;
}

// A slot that can be merged starts a new record; runes found for later slots go into the hero's newest record.
void HeroHints::checkSlots(const Ref<PetDto>& hero, const std::vector<Ref<PackRuneDto>>& runes) {
    const auto& slots = hero->quality->needRune;
    const int slotCount = std::min<int>(std::ssize(slots), RunesPutOnVO::RUNES_GROOVE);
    for (int place = 0; place < slotCount; ++place) {
        const auto wanted = runeOf(slots[place]);
        if (!wanted || isWorn(slots[place])) continue;
        if (const auto found = firstWith(
                runes, [](auto& stack) { return stack.rune->id; }, wanted->id)) {
            // Heroes are handled one after another, so comparing with the last record is enough to
            // tell whether this one has a record yet.
            if (own().runesPutOnList.empty() || own().runesPutOnList.back().pet != hero)
                own().runesPutOnList.push_back({.pet = hero});
            own().runesPutOnList.back().runesList[place] = found;
        } else if (wanted->index == 0 && CheckRuneCompound(slots[place])) {
            // If slots 1 and 3 can both be merged, the hero gets two records, since each has room
            // for one merge index.
            own().runesPutOnList.push_back({.pet = hero, .isCompound = true, .compoundRuneIndex = place});
        }
    }
}

bool HeroHints::isCompound(const Ref<PackRuneDto>& rune) {
    return rune && rune->rune && !rune->rune->createNeed.empty();
}

bool HeroHints::CheckRuneCompound(const Ref<PackRuneDto>& rune) {
    // isCompound must come first: it guards against a null rune, and against an empty recipe, for
    // which all_of would answer yes.
    return isCompound(rune) && std::ranges::all_of(present(rune->rune->createNeed), [](const auto& need) {
               const auto item = itemOf(need);
               return (item && item->id == GameInfo::MONEY_ID) || BackPackDataModel::getUnitNum(need) >= need->count;
           });
}

void HeroHints::checkCallablePets() {
    // The fragments are counted anew before any entry is asked whether it can be called.
    for (const auto& entry : PetTeamData::petbook()) PetTeamData::countFragments(*entry);
    own().haveCallOutPet =
        std::ranges::any_of(PetTeamData::petbook(), [](const auto& entry) { return entry->canCall(); });
}

bool HeroHints::canFeed(const PetbookVO& entry) {
    const auto hero = PetTeamData::getPetByStaticId(entry.pet->staticId);
    if (!hero || !hero->closeDto) return false;
    const CloseDto& bond = *hero->closeDto;
    const bool isFull = bond.closeGrade >= bond.maxCloseGrade && bond.closeExp >= bond.closeUpdateExp;
    const auto isHeld = [](const auto& liked) { return liked && BackPackDataModel::getItemNum(liked->staticId) > 0; };
    // One held food that he likes is enough, and empty entries in his list are passed over.
    return !isFull && hero->grade >= bond.limitPetGrade && std::ranges::any_of(entry.pet->closeItems, isHeld);
}

bool HeroHints::canFeedAnyone() {
    return std::ranges::any_of(PetTeamData::petbook(), [](const auto& entry) { return canFeed(*entry); });
}

} // namespace zizod
