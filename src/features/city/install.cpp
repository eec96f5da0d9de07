#include "features/install.h"

#include "features/city/main_city_scene.h"
#include "features/city/transfer.h"
#include "game/data/main_city_data.h"
#include "ui/scenes.h"

namespace zizod {

void installCity(Installer& game) {
    Scenes::define(Scenes::CITY, {.make = [](auto&) { return make<MainCityScene>(); },
                                  .prepare =
                                      [](Scope& way, auto ready, auto) {
                                          MainCityData::requestStateList(false, {way, ready});
                                      }});
    Transfer::listen(game.scope());
}

} // namespace zizod
