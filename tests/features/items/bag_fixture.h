#pragma once

#include "features/player_fixture.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "practice/world.h"

namespace zizod {

/// The player's own stack of something.
inline Ref<PackUnitDto> stackOf(int staticId) { return BackPackDataModel::getPackUnitDtoByStaticId(staticId); }

/// One piece of something, as a reward or a recipe names it.
template<class Unit = PackUnitDto> Ref<Unit> unitOf(int staticId) {
    return as<Unit>(practice::World::get().unit(staticId, 1));
}

inline Ref<PetDto> firstHero() { return PetTeamData::AllPetsList().front(); }

} // namespace zizod
