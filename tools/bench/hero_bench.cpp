/*
 * Checks that turning to another hero in the open scene costs at most half of opening the scene.
 * Both ways end in awaitFigure(), so each is timed until the hero is there and another can be
 * chosen.
 */
#include "bench.h"

#include "display/stage.h"
#include "features/heroes/scene/hero_info_scene.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "platform/loop.h"
#include "practice/account.h"
#include "practice/world.h"
#include "shell/layers.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

namespace zizod::bench {
namespace {

void awaitFigure(const HeroInfoScene& scene) {
    while (!scene.hero() || !scene.canPetSelect()) Loop::get().step(0.25);
}

void nextHero() {
    Stage::reset();
    Session::renew();
    Layers::init();
    loadLayouts();
    const auto account = practice::veteranAccount("1");
    PlayerInfo::playerDto(account->player);
    PetTeamData::AllPets(practice::listOf(account->pets));
    const auto heroes = PetUtil::getPetListAndSort();

    Ref<HeroInfoScene> scene;
    const auto open = [&] { awaitFigure(*(scene = openWindow<HeroInfoScene>())); };
    const auto turn = [&] {
        // The comparison serves as the index: 1 while the first hero is shown, otherwise 0. So the
        // account needs two heroes.
        scene->selectedHeroByPackID(heroes[scene->hero() == heroes[0]]->packId);
        awaitFigure(*scene);
    };
    // Turning needs a scene, so one is opened before the rounds.
    open();
    atMost("going to the next hero / opening the hero scene", ratio(turn, open), 0.5);
    Session::renew();
}

const Benchmark hero("hero", nextHero);

} // namespace
} // namespace zizod::bench
