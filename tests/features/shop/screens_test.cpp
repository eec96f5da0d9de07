#include "features/random_player.h"

#include "features/shop/draws/new_pet_show_panel.h"
#include "features/shop/open_shop.h"
#include "practice/world.h"

namespace zizod {
namespace {

Ref<PetDto> hero(int id) { return as<PetDto>(practice::World::get().unit(id, 1)); }

const ScreenTable screens = {
    SCREEN(NewPetShowPanel, revealHero(hero(11002)), game.settle(), game.pass(4)),
    SCREEN(NewPetShowPanel, revealHero(hero(11020), false), game.settle(), game.pass(2)).named("ofAnOwnedHero"),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
