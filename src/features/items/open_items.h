#pragma once

#include "display/display_object.h"
#include "features/common/door.h"
#include "messages/pet.h"
#include "rules/gate_level.h"

namespace zizod {

inline constexpr Gate equipmentGate{GateLevel::equipment, "召唤师等级{0}级"};

void openBag();
void openEquipment();

/// Of an item or a rune. `isMyself`: it is the player's own, so the popup offers use and sale.
Ref<DisplayObject> openItemInfo(Ref<PackUnitDto> unit, bool isMyself);
Ref<DisplayObject> openSale(Ref<PackUnitDto> unit);
/// Where the unit is to be had.
void openItemSources(Ref<PackUnitDto> unit);
/// What a rune is merged from. Only with a hero, whose slot it is for, can it be merged there.
void openRuneMerge(Ref<PackRuneDto> rune, Ref<PetDto> hero = {}, int slot = -1);

} // namespace zizod
