#pragma once

#include "features/battle/scene/battle_sf.h"
#include "features/battle/scene/skill_buffs.h"
#include "ui/animation/skeletal_loader.h"

namespace zizod {

/// A figure that can die: it stands still, turns black and dissolves.
class BattleSkeletalLoader : public SkeletalLoader {
public:
    /// The silhouette is put into `remains`, whose origin is at the figure's feet. One that isn't loaded yet stays.
    void die(const Ref<Container>& remains);
    void revive();

private:
    void dissolve(Container& remains, const Ref<DisplayObject>& silhouette);
};

/// A side's leader, who stands for the side itself: it carries the side's buffs, is shaken by its hits and dies with
/// it. It stands with its feet at its position.
class BattleHandPanel : public Container {
public:
    explicit BattleHandPanel(Who side);

    int skeletonId() const { return figure_->skeletonId(); }
    /// Shows that figure alive, also where it is the one that has just died.
    void skeletonId(int id);
    /// Where its buffs are shown.
    void effectPos(Point at);

    const SkillBuffs& skillBuffs() const { return buffs_; }
    void skillBuffs(SkillBuffs buffs);

    /// A hit during a shake adds none.
    void shake();
    bool hurt() const { return shaking_; }
    void die();

private:
    Ref<BattleSkeletalLoader> figure_ = make<BattleSkeletalLoader>();
    Ref<Container> base_ = make<Container>(), remains_ = make<Container>(), top_ = make<Container>();
    SkillBuffs buffs_;
    bool shaking_ = false;
};

} // namespace zizod
