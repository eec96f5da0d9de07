/*
 * Hooks the city into the game: it registers the scene's maker, with a request for the state list
 * as its preparation, and has ZeltData forget at login and when the date changes.
 */
#include "features/install.h"

#include "features/city/data/zelt_data.h"
#include "features/city/main_city_scene.h"
#include "game/data/main_city_data.h"
#include "shell/server_time.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

void fetchLocks(Scope& way, SceneMaker::Done ready, SceneMaker::Done) {
    MainCityData::requestStateList(false, {way, ready});
}

} // namespace

void installCity(Installer& game) {
    Scenes::city = {.make = [] { return make<MainCityScene>(); }, .prepare = fetchLocks};
    game.atLogin(ZeltData::forget);
    on(game.scope(), ServerTimeManager::DATE_CHANGE, ZeltData::forget);
}

} // namespace zizod
