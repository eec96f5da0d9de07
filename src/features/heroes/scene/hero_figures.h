#pragma once

#include "ui/animation/skeletal_loader.h"

namespace zizod {

/// Two holders that take turns: the new hero's figure comes from the left while the former leaves to the right.
class HeroFigures {
public:
    static constexpr double SECONDS = 0.5;

    HeroFigures(Ref<Container> first, Ref<Container> second);

    /// Nothing moves when he stands there already.
    void change(int skeletonId);
    bool moving() const { return moving_; }

private:
    Ref<SkeletalLoader> shown_, waiting_;
    bool moving_ = false;
};

} // namespace zizod
