#include "features/features.h"

#include "features/city/main_city_scene.h"
#include "features/city/strength_add_win.h"
#include "features/city/transfer.h"
#include "features/data_hooks.h"
#include "game/data/main_city_data.h"
#include "game/feature_hooks.h"
#include "ui/scenes.h"

namespace zizod {

void installFeatures() {
    installDataHooks();
    FeatureHooks::get().openStrengthWindow = StrengthAddWin::open;
    Transfer::instance();
    Scenes::define(Scenes::CITY,
                   {.make = [](auto&) { return make<MainCityScene>(); },
                    .prepare = [](Scope&, auto ready, auto) { MainCityData::requestStateList(false, ready); }});
}

} // namespace zizod
