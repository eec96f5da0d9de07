#pragma once

#include "controls/progress_bar.h"
#include "messages/round.h"
#include "views/ui10012.h"

namespace zizod {

/// What a battle did to the experience of a hero or of the player.
struct RewardStruct {
    static constexpr double STAGE_SECONDS = 0.5;

    /// From a `PetRewardResult` or a `PveRewardResult`; the second doesn't tell the size of the new bar.
    template<class Reward>
    RewardStruct(const Reward& reward, int afterMaxExp)
        : beforeExp(reward.beforeExp), beforeMaxExp(reward.beforeMaxExp), afterExp(reward.afterExp),
          afterMaxExp(afterMaxExp), levelRose(reward.afterGrade > reward.beforeGrade) {}

    /// Runs the bar up to the new value; with a new level, first to its end and then from 0.
    void tweenBar(const Ref<ProgressBar>& bar) const;
    double seconds() const { return STAGE_SECONDS * (levelRose ? 2 : 1); }

    int beforeExp, beforeMaxExp, afterExp, afterMaxExp;
    bool levelRose;
};

/// One hero in the victory window: its icon, what it has learnt, and a flash when that made a new level.
class HeroExpItem : public UI10012_L_petExpItem {
public:
    explicit HeroExpItem(const PetRewardResult& reward);

    const RewardStruct gain;
};

} // namespace zizod
