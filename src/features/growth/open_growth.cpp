/*
 * Opens the growth windows. God soul, fate weapon and pantheon open only if their gate admits the
 * player; wardrobe and fashion info have no gate.
 */
#include "features/growth/open_growth.h"

#include "features/growth/affection/beforehand_scene.h"
#include "features/growth/fate/destined_utensil_scene.h"
#include "features/growth/god_soul/shenmo_scene.h"
#include "features/growth/wardrobe/fashion_info_win.h"
#include "features/growth/wardrobe/put_on_fashion_win.h"

namespace zizod {

void openGodSoul() {
    if (godSoulGate.admits()) openWindow<ShenmoScene>();
}

void openFateWeapon() {
    if (fateWeaponGate.admits()) openWindow<DestinedUtensilScene>();
}

void openPantheon() {
    if (pantheonGate.admits()) openWindow<BeforehandScene>();
}

void openWardrobe() { openWindow<PutOnFashionWin>(); }

Ref<DisplayObject> openFashionInfo(Ref<StaticPlayerRole> fashion) { return openWindow<FashionInfoWin>(fashion); }

// Unlike its neighbours this opens no window: the picture is only made and returned, and appears
// once the caller adds it.
Ref<DisplayObject> makeFashionPreview(Ref<StaticPlayerRole> fashion, std::string name) {
    return make<FashionInfoMiniWin>(std::move(fashion), std::move(name));
}

} // namespace zizod
