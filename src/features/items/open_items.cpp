#include "features/items/open_items.h"

namespace zizod {

void openBag() { notOpenYet(); }

void openEquipment() {
    if (equipmentGate.admits()) notOpenYet();
}

Ref<DisplayObject> openItemInfo(Ref<PackUnitDto>, bool) {
    notOpenYet();
    return {};
}

Ref<DisplayObject> openSale(Ref<PackUnitDto>) {
    notOpenYet();
    return {};
}

void openItemSources(Ref<PackUnitDto>) { notOpenYet(); }

void openRuneMerge(Ref<PackRuneDto>, Ref<PetDto>, int) { notOpenYet(); }

} // namespace zizod
