/*
 * Gives items, runes and heroes of the backpack one common view: a class, a few display values and
 * a description. Each function tries the possible kinds in turn through itemOf, runeOf or a cast,
 * and falls back to a neutral result when none fits.
 */
#include "game/data/pack_unit.h"

#include "shell/gettext.h"

namespace zizod {

PackClass getClass(const Ref<PackUnitDto>& unit) {
    // A rune is settled here and never reaches the item test below.
    if (const auto rune = runeOf(unit)) return rune->flashtype == 1 ? PackClass::rune : PackClass::other;
    const auto item = itemOf(unit);
    // The item's number is used directly as the class: 3 becomes PackClass 3, while 5 falls
    // outside the range and becomes other.
    return item && item->flashtype >= 2 && item->flashtype <= 4 ? PackClass{item->flashtype} : PackClass::other;
}

Ref<ZizodItemDto> itemOf(const Ref<PackUnitDto>& unit) {
    const auto stack = as<ZizodPackItemDto>(unit);
    return stack ? stack->item : nullptr;
}

Ref<RuneDto> runeOf(const Ref<PackUnitDto>& unit) {
    const auto stack = as<PackRuneDto>(unit);
    return stack ? stack->rune : nullptr;
}

// A hero counts as one, with quality 0 if he has none. A unit of no known kind leaves the fields
// at their defaults.
PackUnitVO::PackUnitVO(Ref<PackUnitDto> unit) : packUnit(unit) {
    if (const auto item = itemOf(unit)) {
        id = item->id;
        name = item->name;
        count = unit->count;
        quality = item->quality;
    } else if (const auto hero = as<PetDto>(unit)) {
        id = hero->staticId;
        name = hero->name;
        count = 1;
        quality = hero->quality ? hero->quality->quality : 0;
    } else if (const auto rune = runeOf(unit)) {
        id = unit->staticId;
        name = unit->name;
        count = unit->count;
        quality = rune->quality;
    }
}

std::string getDecByDto(const Ref<Counted>& record) {
    if (const auto item = as<ZizodItemDto>(record)) return item->desc;
    const auto unit = as<PackUnitDto>(record);
    if (const auto item = itemOf(unit)) return item->desc;
    const auto rune = runeOf(unit);
    if (!rune) return "";
    // All four lines are written, also for a value of 0.
    const std::pair<const char*, int> lines[] = {
        {"攻击： <font color='#00ff00'>{0}</font><br>", rune->attack},
        {"血量： <font color='#00ff00'>{0}</font><br>", rune->hp},
        {"防御： <font color='#00ff00'>{0}</font><br>", rune->armor},
        {"回血： <font color='#00ff00'>{0}</font>", rune->backHp},
    };
    std::string text;
    for (const auto& [words, value] : lines) text += gettext(words, value);
    return text;
}

} // namespace zizod
