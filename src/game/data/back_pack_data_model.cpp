/*
 * Keeps the session's backpack in two forms: the units by pack id, and an index that groups the
 * same units by the id of the thing they are. Each method that changes the units rebuilds the
 * index before hints are checked or the event is posted. Amounts and item lookups read the index
 * through stacksOf, while the lists walk the units themselves.
 */
#include "game/data/back_pack_data_model.h"

#include "game/data/hero_hints.h"
#include "game/data/pet_team_data.h"
#include "game/feature_hooks.h"
#include "rules/enchanting.h"
#include "rules/items.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {

namespace {

using Units = std::map<std::string, Ref<PackUnitDto>>;

// Filters first and casts afterwards, so the test has to guarantee the type; a unit of another
// type would become a null in the list.
template<class Unit, class Test> std::vector<Ref<Unit>> those(const Units& units, Test passes) {
    std::vector<Ref<Unit>> found;
    for (const auto& [packId, unit] : units)
        if (passes(unit)) found.push_back(as<Unit>(unit));
    return found;
}

/// What all stacks of one thing share. An item, a rune and a hero may have the same number.
int thingId(const Ref<PackUnitDto>& unit) {
    // The order matters: the id of the item or rune behind a unit is preferred, and staticId
    // serves only for units that have neither, such as heroes.
    if (const auto item = itemOf(unit)) return item->id;
    const auto rune = runeOf(unit);
    return rune ? rune->id : unit->staticId;
}

/// Counts come from the wire, so their sums are made in 64 bits.
int asAmount(int64_t sum) { return static_cast<int>(std::clamp<int64_t>(sum, 0, INT32_MAX)); }

bool hasLogic(const Ref<PackUnitDto>& unit, int logicType) {
    const auto item = itemOf(unit);
    return item && item->logicType1 == logicType;
}

/// What a unit adds to the amount that a need record with the same `thingId` asks about.
int amountLike(const Ref<PackUnitDto>& need, const Ref<PackUnitDto>& unit) {
    // An item and a rune numbered 7 share one index entry, so the shelf and the kind are compared
    // before a count is taken. A stack of 12 then gives 12, a hero gives 1 and a mismatch gives 0.
    if (getClass(unit) != getClass(need)) return 0;
    if ((itemOf(need) && itemOf(unit)) || (runeOf(need) && runeOf(unit))) return unit->count;
    return as<PetDto>(need) && as<PetDto>(unit) ? 1 : 0;
}

} // namespace

// Asked of the session on each call, not kept in a static reference, so the state is the one that
// the session holds now.
BackPackDataModel::State& BackPackDataModel::own() { return Session::get<State>(); }

void BackPackDataModel::backpackReceive(const ZizodBackpackDto& reply) {
    own().units.clear();
    for (const auto& unit : present(reply.packs)) own().units[unit->packId] = unit;
    // The hint checks below may ask for amounts, which come from the index, so it has to match the
    // new units first.
    reindex();
    own().capacity = reply.capacity;
    HeroHints::checkTheBackRunesPutOn();
    HeroHints::checkCallablePets();
}

void BackPackDataModel::update(const Ref<BackpackChangeDto>& change, bool checkHeroTips) {
    if (!change) return;
    // Applying comes first because the hints need to know what was touched; the event comes last,
    // when units, heroes and hints are all renewed. A missing change posts nothing.
    const Touched touched = apply(*change);
    if (touched.heroes) PetTeamData::updatePets(change->modifyPacks);
    checkHints(touched, checkHeroTips);
    post(PackListEvent::BACK_UPDATED);
}

// Only units that are neither heroes nor fashions are stored here. Heroes set a flag on which
// update hands the list to the roster, and fashions go straight to their hook.
BackPackDataModel::Touched BackPackDataModel::apply(const BackpackChangeDto& change) {
    Touched touched;
    for (const auto& unit : present(change.modifyPacks)) {
        if (as<PetDto>(unit)) {
            touched.heroes = true;
        } else if (const auto fashion = as<PackRoleDto>(unit)) {
            FeatureHooks::get().fashionGained(*fashion);
        } else {
            // The server's record takes the place of the old one, so its count is the new total of
            // that stack and not an addition.
            own().units[unit->packId] = unit;
            touched.shelves.insert(getClass(unit));
        }
    }
    for (const auto& packId : change.deletePacks)
        if (const auto gone = own().units.extract(packId)) touched.shelves.insert(getClass(gone.mapped()));
    // Once after both loops is enough, since nothing in them reads the index.
    reindex();
    return touched;
}

// The index shares its units with the map and isn't adjusted piece by piece, so any change of the
// map must be followed by this. Otherwise amounts would still count replaced or deleted stacks.
// Within an entry the stacks keep the order of their pack ids.
void BackPackDataModel::reindex() {
    own().byThing.clear();
    for (const auto& [packId, unit] : own().units) own().byThing[thingId(unit)].push_back(unit);
}

// The span looks into the index without copying, so it is valid only until the next reindex; don't
// keep it across an update. An unknown id gives an empty span.
std::span<const Ref<PackUnitDto>> BackPackDataModel::stacksOf(int thing) {
    const auto found = own().byThing.find(thing);
    return found == own().byThing.end() ? std::span<const Ref<PackUnitDto>>() : found->second;
}

void BackPackDataModel::checkHints(const Touched& touched, bool checkHeroTips) {
    // Fragments renew this hint even with checkHeroTips off; the rune hint needs it on, and a
    // touched hero or rune as well.
    if (checkHeroTips || touched.shelves.contains(PackClass::fragment)) HeroHints::checkCallablePets();
    if (!checkHeroTips) return;
    if (touched.heroes || touched.shelves.contains(PackClass::rune)) HeroHints::checkTheBackRunesPutOn();
}

// Heroes belong to the roster, so they are left out, and neither they nor a null post an event.
void BackPackDataModel::updateByPackUnitDto(const Ref<PackUnitDto>& unit) {
    if (!unit || as<PetDto>(unit)) return;
    own().units[unit->packId] = unit;
    reindex();
    post(PackListEvent::BACK_UPDATED);
}

Ref<PackUnitDto> BackPackDataModel::getPackUnitDto(const std::string& packId) {
    const auto found = own().units.find(packId);
    return found == own().units.end() ? nullptr : found->second;
}

Ref<PackUnitDto> BackPackDataModel::getPackUnitDtoByStaticId(int staticId) {
    // The index can't serve here: it is keyed by thingId, which for items and runes is the id of
    // their record and not the staticId.
    for (const auto& [packId, unit] : own().units)
        if (unit->staticId == staticId) return unit;
    return {};
}

Ref<ZizodPackItemDto> BackPackDataModel::getZizodBackpackDto(int itemId) {
    // The entry may also hold runes or heroes with the same number, so the first unit that is an
    // item is taken.
    for (const auto& unit : stacksOf(itemId))
        if (itemOf(unit)) return as<ZizodPackItemDto>(unit);
    return {};
}

int BackPackDataModel::getItemNum(int itemId) {
    int64_t sum = 0;
    for (const auto& unit : stacksOf(itemId))
        if (itemOf(unit)) sum += unit->count;
    return asAmount(sum);
}

int BackPackDataModel::getUnitNum(const Ref<PackUnitDto>& need) {
    if (!need) return 0;
    int64_t sum = 0;
    // The need's thingId picks the entry, and amountLike drops units that merely share the number.
    for (const auto& unit : stacksOf(thingId(need))) sum += amountLike(need, unit);
    return asAmount(sum);
}

int BackPackDataModel::getCountByPackUnitDto(const Ref<PackUnitDto>& unit) {
    return as<ZizodPackItemDto>(unit) ? unit->count : 1;
}

int BackPackDataModel::getStrengthPotionCount() {
    // Widening the first amount makes the whole sum 64-bit. Each amount may already be
    // 2,147,483,647, so adding them as int could overflow.
    return asAmount(int64_t{getItemNum(GameInfo::STRENGTH_POTION_S_ID)} + getItemNum(GameInfo::STRENGTH_POTION_M_ID) +
                    getItemNum(GameInfo::STRENGTH_POTION_B_ID));
}

int BackPackDataModel::getShengeCount() {
    const auto cost = FeatureHooks::get().godSoulItem();
    return cost ? getItemNum(cost->staticId) : 0;
}

int BackPackDataModel::getPetAllPower() { return getItemNum(GameInfo::config().PET_STAR_ALL_POWERFUL_ITEM); }

Ref<ZizodPackItemDto> BackPackDataModel::getPetAllPowerDto() {
    return getZizodBackpackDto(GameInfo::config().PET_STAR_ALL_POWERFUL_ITEM);
}

// Rounds down, so 7 star items at 2 each give 3; a hero without a positive price gives 0 and
// avoids dividing by zero.
int BackPackDataModel::getOmnipotentRateCountByPet(const PetDto& hero) {
    return hero.starAllPowerful > 0 ? getPetAllPower() / hero.starAllPowerful : 0;
}

std::vector<Ref<PackRuneDto>> BackPackDataModel::getRuneList() {
    return those<PackRuneDto>(own().units, [](const auto& unit) { return getClass(unit) == PackClass::rune; });
}

std::vector<Ref<ZizodPackItemDto>> BackPackDataModel::getPotionList() {
    return those<ZizodPackItemDto>(own().units, [](const auto& unit) { return hasLogic(unit, ItemLogic::POTION); });
}

std::vector<Ref<ZizodPackItemDto>> BackPackDataModel::getFoodList() {
    return those<ZizodPackItemDto>(own().units, [](const auto& unit) {
        return getClass(unit) == PackClass::food && hasLogic(unit, ItemLogic::HERO_FOOD);
    });
}

std::vector<Ref<PackUnitDto>> BackPackDataModel::getAdditional() {
    static constexpr int offeredFirst[] = {40025, 40024, 40023, 40022};
    auto materials =
        those<PackUnitDto>(own().units, [](auto& unit) { return runeOf(unit) || runeExperience(unit) > 0; });
    // The position in offeredFirst decides first, and ids missing from it get the end position,
    // behind all listed ones. Then the negated experience puts 500 before 200. The sort is stable,
    // so units that tie stay in pack id order.
    std::ranges::stable_sort(materials, {}, [](const Ref<PackUnitDto>& unit) {
        return std::pair(std::ranges::find(offeredFirst, unit->staticId), -int64_t{runeExperience(unit)});
    });
    return materials;
}

} // namespace zizod
