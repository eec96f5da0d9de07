/*
 * Maps each request for an item, rune or equipment window to its window class, and opens nothing
 * when the unit or rune is empty or the equipment gate refuses.
 */
#include "features/items/open_items.h"

#include "features/items/bag/item_com_from_win.h"
#include "features/items/bag/pack_list_win.h"
#include "features/items/bag/rune_together_win.h"
#include "features/items/bag/sell_win.h"
#include "features/items/bag/zizod_pack_item_info_win.h"
#include "features/items/equipment/equip_scene.h"

namespace zizod {

void openBag() { openWindow<PackListWin>(); }

void openEquipment() {
    if (equipmentGate.admits()) openWindow<EquipScene>();
}

Ref<DisplayObject> openItemInfo(Ref<PackUnitDto> unit, bool isMyself) {
    return unit ? openWindow<ZizodPackItemInfoWin>(unit, isMyself) : nullptr;
}

Ref<DisplayObject> openSale(Ref<PackUnitDto> unit) { return unit ? openWindow<SellWin>(unit) : nullptr; }

void openItemSources(Ref<PackUnitDto> unit) {
    if (unit) openWindow<ItemComFromWin>(unit);
}

// Hero and slot are passed on as they come, even when left at their defaults; only an empty rune
// stops the window.
void openRuneMerge(Ref<PackRuneDto> rune, Ref<PetDto> hero, int slot) {
    if (rune) openWindow<RuneTogetherWin>(rune, hero, slot);
}

} // namespace zizod
