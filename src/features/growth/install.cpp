/*
 * Ties the growth data to the rest of the game: hooks and server pushes are passed on to
 * ShenmoDataModel, the pack or the free-fostering check. The fashion icon's info function is set
 * here too, so other code can open that page without including this feature.
 */
#include "features/install.h"

#include "features/growth/data/destined_utensil_util.h"
#include "features/growth/data/shenmo_data_model.h"
#include "features/growth/open_growth.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pack_list_event.h"
#include "ui/icons/zizod_icon_win_manager.h"

namespace zizod {

namespace {

// The push may come without an item, and then the pack is left alone.
void fashionGiven(Ref<FashionNotify> push) {
    if (push->petOrItemDto) BackPackDataModel::update(push->petOrItemDto->backpackChange, false);
}

} // namespace

void installGrowth(Installer& game) {
    game.hooks.godSoulLoaded = [](auto info) { ShenmoDataModel::onGedSoulInfoCallback(info); };
    game.hooks.fashionGained = [](auto& unit) { ShenmoDataModel::updateFashionTime(unit); };
    game.hooks.godSoulItem = [] { return ShenmoDataModel::getShengeDto(); };
    game.onPush<GodSoulNotify>([](auto push) { ShenmoDataModel::godSoulChanged(*push); });
    game.onPush<ChangeFashionDto>([](auto push) { ShenmoDataModel::fashionChanged(*push); });
    game.onPush<FashionNotify>(fashionGiven);
    // Bound to the game's scope, not to a window's, so it also runs while no growth window is
    // open.
    on(game.scope(), PackListEvent::BACK_UPDATED, [] { DestinedUtensilUtil::checFree(); });
    ZizodIconWinManager::instance().fashionInfo = openFashionInfo;
}

} // namespace zizod
