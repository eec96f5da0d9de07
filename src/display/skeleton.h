#pragma once

#include "display/display_object.h"
#include "display/skeleton_data.h"

namespace zizod {

/// A figure that stands on its origin and is moved by bones. Its owner advances it; without data it is empty.
/// It posts "animationEnd" at each end of a run, looping or not, with the animation's name as a `std::string`.
class Skeleton : public DisplayObject {
public:
    explicit Skeleton(Ref<SkeletonData> data);

    Ref<SkeletonData> data() const { return data_; }
    /// Plays it from its start in place of what the track played. An unknown animation changes nothing.
    void setAnimationByName(int track, std::string name, bool loop);
    bool hasAnimation(const std::string& name) const { return data_ && data_->animations.contains(name); }
    void advance(double seconds);

    /// The declared size, whatever the pose.
    Rect ownBounds() const override;
    void render(Painter& painter) override;

private:
    struct Track {
        std::string name;
        const SkeletonData::Animation* animation = nullptr;
        double time = 0;
        bool loop = false, over = false;
    };

    Ref<SkeletonData> data_;
    std::map<int, Track> tracks_;
};

} // namespace zizod
