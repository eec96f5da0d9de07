/*
 * Keeps the backpack's units in one map by pack id and works out amounts and lists by walking that
 * map on each call. A login reply replaces the map as a whole. Later changes go through apply,
 * which stores or removes units and notes the shelves it touched; checkHints then uses that note
 * to renew only the hints concerned. The list event is posted last, so listeners find both the
 * units and the hints up to date.
 */
#include "game/back_pack_data_model.h"

#include "game/equip_data_model.h"
#include "game/feature_hooks.h"
#include "game/pet_team_data.h"
#include "shell/game_info.h"
#include "shell/gettext.h"
#include "shell/item_util.h"
#include "shell/on.h"
#include "shell/rows.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {

namespace {

using Units = std::map<std::string, Ref<PackUnitDto>>;

// The test must pass only units that really are a Unit, because the cast comes after it and a
// mismatch would put a null into the list. The result follows the map's order, which compares pack
// ids as text: "10" comes before "9".
template<class Unit, class Test> std::vector<Ref<Unit>> those(const Units& units, Test passes) {
    std::vector<Ref<Unit>> found;
    for (const auto& [packId, unit] : units)
        if (passes(unit)) found.push_back(as<Unit>(unit));
    return found;
}

/// Adds up what `amount` says of each unit; counts from the wire can't make the sum overflow.
template<class Amount> int total(const Units& units, Amount amount) {
    int64_t sum = 0;
    for (const auto& [packId, unit] : units) sum += amount(unit);
    // Two stacks of 2,000,000,000 add up to 4,000,000,000 in 64 bits and are returned as
    // 2,147,483,647; a negative sum becomes 0.
    return static_cast<int>(std::clamp<int64_t>(sum, 0, INT32_MAX));
}

bool isItem(const Ref<PackUnitDto>& unit, int itemId) {
    const auto item = itemOf(unit);
    return item && item->id == itemId;
}

bool hasLogic(const Ref<PackUnitDto>& unit, int logicType) {
    const auto item = itemOf(unit);
    return item && item->logicType1 == logicType;
}

// The kind of the need decides what is compared: item ids, rune ids, or the static ids of two
// heroes. An item need for id 7 gives 30 for a stack of 30 of that item and 0 for a rune numbered
// 7. A matching hero counts as 1, whatever its count says.
int amountLike(const Ref<PackUnitDto>& need, const Ref<PackUnitDto>& unit) {
    if (const auto item = itemOf(need)) return isItem(unit, item->id) ? unit->count : 0;
    if (const auto rune = runeOf(need)) return runeOf(unit) && runeOf(unit)->id == rune->id ? unit->count : 0;
    return as<PetDto>(need) && as<PetDto>(unit) && unit->staticId == need->staticId ? 1 : 0;
}

// A rune is worth its own costExp, an item its costRuneExp, and anything else 0, which
// getAdditional takes as unfit for feeding.
int runeExperience(const Ref<PackUnitDto>& unit) {
    if (const auto rune = runeOf(unit)) return rune->costExp;
    const auto item = itemOf(unit);
    return item ? item->costRuneExp : 0;
}

} // namespace

BackPackDataModel& BackPackDataModel::instance() { return Session::get<BackPackDataModel>(); }

void BackPackDataModel::backpackReceive(const ZizodBackpackDto& reply) {
    // Units that the reply doesn't list must disappear, so the map is emptied first. The checks
    // below wait until the units and the capacity are both in place.
    units.clear();
    for (const auto& unit : present(reply.packs)) units[unit->packId] = unit;
    capacity = reply.capacity;
    checkTheBackRunesPutOn();
    EquipDataModel::instance().checkTips(true);
    checkBackCallpet();
    checkBeforehandTips();
}

void BackPackDataModel::update(const Ref<BackpackChangeDto>& change, bool checkHeroTips) {
    if (!change) return;
    // The units are stored before heroes are handed on and hints are checked, so that whatever
    // those steps read from the backpack is already the new state.
    const Touched touched = apply(*change);
    if (touched.heroes) PetTeamData::updataPetDto(change->modifyPacks);
    checkHints(touched, checkHeroTips);
    post(PackListEvent(PackListEvent::BACK_UPDATA));
}

// Heroes are only noted here; update passes them to the team data afterwards. Fashions go to their
// hook and touch no shelf, so neither kind enters the map.
BackPackDataModel::Touched BackPackDataModel::apply(const BackpackChangeDto& change) {
    Touched touched;
    for (const auto& unit : present(change.modifyPacks)) {
        if (as<PetDto>(unit)) {
            touched.heroes = true;
        } else if (const auto fashion = as<PackRoleDto>(unit)) {
            FeatureHooks::get().fashionGained(*fashion);
        } else {
            // The record replaces the one with the same pack id; counts aren't added. A stack of 5
            // that arrives again with 8 holds 8, not 13.
            units[unit->packId] = unit;
            touched.shelves.insert(getClass(unit));
        }
    }
    // Extracting hands back the removed unit, so its shelf can still be read; an unknown pack id
    // gives an empty node and is skipped. Since deletions run second, a pack id in both lists ends
    // up removed.
    for (const auto& packId : change.deletePacks)
        if (const auto gone = units.extract(packId)) touched.shelves.insert(getClass(gone.mapped()));
    return touched;
}

void BackPackDataModel::checkHints(const Touched& touched, bool checkHeroTips) {
    // Touched fragments renew this hint even when the caller wants no hero tips; the checks
    // further down all need checkHeroTips.
    if (checkHeroTips || touched.shelves.contains(PackClass::fragment)) checkBackCallpet();
    if (!checkHeroTips) return;
    if (touched.heroes || touched.shelves.contains(PackClass::rune)) checkTheBackRunesPutOn();
    if (touched.shelves.contains(PackClass::food)) checkBeforehandTips();
    if (touched.shelves.contains(PackClass::material)) EquipDataModel::instance().checkTips(true);
}

// A null or a hero returns before the event, so listeners hear only of units that were stored.
void BackPackDataModel::updataByPackUnitDto(const Ref<PackUnitDto>& unit) {
    if (!unit || as<PetDto>(unit)) return;
    units[unit->packId] = unit;
    post(PackListEvent(PackListEvent::BACK_UPDATA));
}

std::vector<Ref<PackUnitDto>> BackPackDataModel::unitsOf(PackClass shelf) const {
    return those<PackUnitDto>(units, [shelf](const auto& unit) { return getClass(unit) == shelf; });
}

Ref<PackUnitDto> BackPackDataModel::getPackUnitDto(const std::string& packId) const {
    const auto found = units.find(packId);
    return found == units.end() ? nullptr : found->second;
}

Ref<PackUnitDto> BackPackDataModel::getPackUnitDtoByStaticId(int staticId) const {
    for (const auto& [packId, unit] : units)
        if (unit->staticId == staticId) return unit;
    return {};
}

// With several stacks of the item, the one whose pack id sorts first is returned.
Ref<ZizodPackItemDto> BackPackDataModel::getZizodBackpackDto(int itemId) const {
    for (const auto& [packId, unit] : units)
        if (isItem(unit, itemId)) return as<ZizodPackItemDto>(unit);
    return {};
}

int BackPackDataModel::getItemNum(int itemId) const {
    return total(units, [itemId](const auto& unit) { return isItem(unit, itemId) ? unit->count : 0; });
}

// Units on another shelf count as 0 before amountLike compares ids, so only the need's own shelf
// contributes.
int BackPackDataModel::getUnitNum(const Ref<PackUnitDto>& need) const {
    const PackClass shelf = getClass(need);
    return total(units, [&](const auto& unit) { return getClass(unit) == shelf ? amountLike(need, unit) : 0; });
}

int BackPackDataModel::getCountByPackUnitDto(const Ref<PackUnitDto>& unit) {
    return as<ZizodPackItemDto>(unit) ? unit->count : 1;
}

int BackPackDataModel::getStrengthPotionCount() const {
    return getItemNum(GameInfo::STRENGTH_POTION_S_ID) + getItemNum(GameInfo::STRENGTH_POTION_M_ID) +
           getItemNum(GameInfo::STRENGTH_POTION_B_ID);
}

int BackPackDataModel::getShengeCount() const {
    const auto cost = FeatureHooks::get().godSoulItem();
    return cost ? getItemNum(cost->staticId) : 0;
}

int BackPackDataModel::getPetAllPower() const { return getItemNum(GameInfo::config().PET_STAR_ALL_POWERFUL_ITEM); }

Ref<ZizodPackItemDto> BackPackDataModel::getPetAllpowerDto() const {
    return getZizodBackpackDto(GameInfo::config().PET_STAR_ALL_POWERFUL_ITEM);
}

// The division rounds down: 25 star items at 10 each give 2. The test keeps a price of 0 from
// being divided by.
int BackPackDataModel::getOmnipotentRaTeCountByPet(const PetDto& hero) const {
    return hero.starAllPowerful > 0 ? getPetAllPower() / hero.starAllPowerful : 0;
}

std::vector<Ref<PackRuneDto>> BackPackDataModel::getRuneList() const {
    return those<PackRuneDto>(units, [](const auto& unit) { return getClass(unit) == PackClass::rune; });
}

std::vector<Ref<ZizodPackItemDto>> BackPackDataModel::getPotionList() const {
    return those<ZizodPackItemDto>(units, [](const auto& unit) { return hasLogic(unit, LogicTypeList::TYPE_8); });
}

// Both conditions must hold, since the shelf alone would let through food of another logic type.
std::vector<Ref<ZizodPackItemDto>> BackPackDataModel::getFoodList() const {
    return those<ZizodPackItemDto>(units, [](const auto& unit) {
        return getClass(unit) == PackClass::food && hasLogic(unit, LogicTypeList::TYPE_5);
    });
}

std::vector<Ref<PackUnitDto>> BackPackDataModel::getAdditional() const {
    static constexpr int offeredFirst[] = {40025, 40024, 40023, 40022};
    auto materials = those<PackUnitDto>(units, [](auto& unit) { return runeOf(unit) || runeExperience(unit) > 0; });
    // Units are ordered first by their place in offeredFirst. An id that isn't listed yields the
    // end position, so it sorts behind the listed ones. Ties are settled by the negated
    // experience, greatest first: an unlisted rune worth 300 precedes one worth 100. Equal units
    // keep their pack id order because the sort is stable.
    std::ranges::stable_sort(materials, {}, [](const Ref<PackUnitDto>& unit) {
        return std::pair(std::ranges::find(offeredFirst, unit->staticId), -int64_t{runeExperience(unit)});
    });
    return materials;
}

// An item record is tried first, then the item behind a pack unit, then its rune, whose four
// values become lines joined by breaks. A record that is none of these gives an empty text.
std::string BackPackDataModel::getDecByDto(const Ref<Counted>& record) {
    if (const auto item = as<ZizodItemDto>(record)) return item->desc;
    const auto unit = as<PackUnitDto>(record);
    if (const auto item = itemOf(unit)) return item->desc;
    const auto rune = runeOf(unit);
    if (!rune) return "";
    return gettext("攻击： <font color='#00ff00'>{0}</font><br>", rune->attack) +
           gettext("血量： <font color='#00ff00'>{0}</font><br>", rune->hp) +
           gettext("防御： <font color='#00ff00'>{0}</font><br>", rune->armor) +
           gettext("回血： <font color='#00ff00'>{0}</font>", rune->backHp);
}

} // namespace zizod
