#pragma once

#include "display/skeleton.h"
#include "ui/animation/i_animation.h"

namespace zizod {

/// A figure on the clock of the layout animations; it starts with "idle", looping. Without its files it shows nothing.
class SkeletalAnimation : public Skeleton, public IAnimation {
public:
    /// So many parsed skeletons are kept; the one that was stored first leaves first.
    static inline int maxCacheCount = 10;

    /// Figures take their pictures from the atlas of the skeleton's name; otherwise from the one picture of that name,
    /// by the bytes of its description.
    static inline bool useTextureAtlas = true;

    SkeletalAnimation(const std::string& skeletonId, int frameCount, double fps);

    /// The files of that skeleton are loaded.
    static bool canInit(const std::string& skeletonId);
    static void removeSkeletalDataFromCache(const std::string& skeletonId);

protected:
    void showFrame(double passedTime, int index) override;
};

} // namespace zizod
