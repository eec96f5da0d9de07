#pragma once

#include "messages/pet.h"
#include "views/ui101.h"

namespace zizod {

/// How far a worn rune is enchanted: a star for each level that it can reach, along the foot of its icon.
class RuneStars : public UI101_L_star_RuneStarItem {
public:
    RuneStars();

    /// Without a rune there are none.
    void show(const Ref<RuneDto>& rune);
};

} // namespace zizod
