#include "features/install.h"

#include "features/growth/data/shenmo_data_model.h"
#include "features/growth/open_growth.h"
#include "game/data/back_pack_data_model.h"
#include "ui/icons/zizod_icon_win_manager.h"

namespace zizod {

namespace {

ShenmoDataModel& godSoul() { return ShenmoDataModel::instance(); }

void fashionGiven(Ref<FashionNotify> push) {
    if (push->petOrItemDto) BackPackDataModel::instance().update(push->petOrItemDto->backpackChange, false);
}

} // namespace

void installGrowth(Installer& game) {
    game.hooks.godSoulLoaded = [](auto info) { godSoul().onGedSoulInfoCallback(info); };
    game.hooks.fashionGained = [](auto& unit) { godSoul().updateFashionTime(unit); };
    game.hooks.godSoulItem = [] { return godSoul().getShengeDto(); };
    game.onPush<GodSoulNotify>([](auto push) { godSoul().godSoulChanged(*push); });
    game.onPush<ChangeFashionDto>([](auto push) { godSoul().fashionChanged(*push); });
    game.onPush<FashionNotify>(fashionGiven);
    ZizodIconWinManager::instance().fashionInfo = openFashionInfo;
}

} // namespace zizod
