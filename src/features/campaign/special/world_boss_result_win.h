#pragma once

#include "messages/battle.h"
#include "ui/window.h"
#include "views/ui110.h"

namespace zizod {

/// The damage and the gold of a battle against the world boss or a guild boss. Its button leads back from the battle.
class WorldBossResultWin : public Window<UI110> {
public:
    WorldBossResultWin(Ref<RewardResult> reward, int skeletonId)
        : reward_(std::move(reward)), skeletonId_(skeletonId) {}

private:
    void build() override;
    void showResult(const std::string& bossName, int damage, int gold);
    void leave();

    Ref<RewardResult> reward_;
    int skeletonId_;
};

} // namespace zizod
