#pragma once

#include "messages/backpack.h"
#include "messages/pet.h"

#include <string>

namespace zizod {

/// The shelves of the backpack. The numbers are the `flashtype` of the static records that lie there.
enum class PackClass { other = 0, rune = 1, fragment = 2, material = 3, food = 4 };

PackClass getClass(const Ref<PackUnitDto>& unit);
/// The static record of a stack of items; none for any other unit.
Ref<ZizodItemDto> itemOf(const Ref<PackUnitDto>& unit);
/// The static record of a rune; none for any other unit.
Ref<RuneDto> runeOf(const Ref<PackUnitDto>& unit);

/// What items, heroes and runes have in common, for sorting a mixed list.
struct PackUnitVO {
    explicit PackUnitVO(Ref<PackUnitDto> unit);

    int id = 0;
    std::string name;
    int count = 0;
    int quality = 0;
    Ref<PackUnitDto> packUnit;
};

/// The description of an item or a rune, with markup.
std::string getDecByDto(const Ref<Counted>& record);

} // namespace zizod
