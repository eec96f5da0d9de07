#include "features/growth/open_growth.h"

namespace zizod {

void openGodSoul() {
    if (godSoulGate.admits()) notOpenYet();
}

void openFateWeapon() {
    if (fateWeaponGate.admits()) notOpenYet();
}

void openPantheon() {
    if (pantheonGate.admits()) notOpenYet();
}

void openWardrobe() { notOpenYet(); }

Ref<DisplayObject> openFashionInfo(Ref<StaticPlayerRole>) {
    notOpenYet();
    return {};
}

Ref<DisplayObject> makeFashionPreview(Ref<StaticPlayerRole>, std::string) { return {}; }

} // namespace zizod
