/*
 * Opens the hero scene on one of the veteran's heroes, found by static id, and lets it run for 1.2
 * seconds before a test looks.
 */
#pragma once

#include "features/heroes/scene/hero_info_scene.h"
#include "features/player_fixture.h"
#include "game/data/pet_team_data.h"
#include "practice/hero_numbers.h"
#include "ui/notice.h"

namespace zizod {

/// The veteran in the hero scene.
struct HeroSceneFixture : PlayerFixture {
    static Ref<PetDto> hero(int staticId) { return PetTeamData::getPetByStaticId(staticId); }

    // The scene takes a packId, so the hero must be one the player owns.
    void openOn(int staticId, HeroInfoScene::Tab tab = HeroInfoScene::Tab::growth) {
        scene = open<HeroInfoScene>(hero(staticId)->packId, tab);
        pass(1.2);
    }

    Ref<HeroInfoScene> scene;
};

} // namespace zizod
