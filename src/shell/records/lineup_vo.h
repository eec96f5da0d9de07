#pragma once

#include "messages/pet.h"
#include "messages/tables.h"

#include <vector>

namespace zizod {

/// A hero of a recommended line-up.
struct LineupPetVO : Counted {
    Ref<PetDto> pet;
    bool hasScore = false;
};

/// A line-up that is recommended for the contest, with the heroes themselves in place of their ids.
struct StaticRecommendLineupVO : Counted {
    int id = 0;
    std::string title, desc;
    int uiType = 0, type = 0;
    std::vector<Ref<LineupPetVO>> heroList; ///< Without a `pet` where the contest doesn't lend the hero.
};

} // namespace zizod
