#pragma once

#include "features/heroes/scene/hero_comparer_win.h"

#include <array>

namespace zizod {

/// What plays round the hero's figure when he has grown.
class GrowthEffects {
public:
    explicit GrowthEffects(Ref<UI10081_V_heroInfoPanel> panel) : panel_(std::move(panel)) {}

    /// In place of those that still rise.
    void floatGains(const PetDto& before, const PetDto& now);
    void levelUp();
    /// The gains, a light, and then the comparison; only the gains while the light of the same kind still plays.
    void celebrate(HeroComparerWin::Kind kind, const Ref<PetDto>& before, const Ref<PetDto>& now);

    /// Where on the stage the light of a quality step gathers the runes.
    Point qualityLight() const;

private:
    Ref<UI10081_V_heroInfoPanel> panel_;
    Ref<DisplayObject> gains_;
    std::array<bool, 2> playing_ = {};
};

} // namespace zizod
