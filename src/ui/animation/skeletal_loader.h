#pragma once

#include "display/container.h"
#include "ui/animation/skeletal_animation.h"

namespace zizod {

/// Shows the figure of a skeleton id, and loads its files first when they are missing. The newest id wins.
/// Posts "complete" whenever a figure has been added; a figure whose files can't be loaded is an empty one.
class SkeletalLoader : public Container {
public:
    /// With a delay of 0 a figure whose files are loaded is there when the id has been set.
    explicit SkeletalLoader(double delayLoadTimer = 0.001) : delayLoadTimer(delayLoadTimer) {}

    int skeletonId() const { return id_; }
    void skeletonId(int id);

    /// None while the figure is on its way.
    Ref<SkeletalAnimation> skeleton() const { return figure_; }

    double delayLoadTimer;

protected:
    void onDispose() override;

private:
    void load();
    void build();

    int id_ = 0;
    Ref<SkeletalAnimation> figure_;
    Scope waiting_;
};

} // namespace zizod
