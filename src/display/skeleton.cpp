/*
 * Plays animations on numbered tracks and draws the resulting pose. Advancing only moves the
 * clocks of the tracks and posts the ends of runs; the pose is worked out afresh at each render
 * from the resting bones, the lines of the tracks and then the chain of parents.
 */
#include "display/skeleton.h"

#include "display/frame_clock.h"
#include "display/painter.h"

#include <cmath>

namespace zizod {
namespace {

using Line = SkeletonData::Line;

/// What the animations make of the bones and slots at one moment.
struct Moment {
    struct Look {
        int attachment;
        double alpha;
    };

    explicit Moment(const SkeletonData& data) : data(data) {
        for (const auto& bone : data.bones) poses.push_back(bone.pose);
        for (const auto& slot : data.slots) looks.push_back({slot.attachment, slot.alpha});
    }

    // Values are relative to the resting pose and not to what an earlier track has set. Tracks are
    // applied in rising number, so where two move the same value, the higher number wins.
    void apply(const Line& line, double value) {
        const auto rest = [&] { return data.bones[line.owner].pose; };
        switch (line.kind) {
        case Line::x: poses[line.owner].x = rest().x + value; break;
        case Line::y: poses[line.owner].y = rest().y + value; break;
        case Line::rotation: poses[line.owner].rotation = rest().rotation + value; break;
        case Line::scaleX: poses[line.owner].scaleX = rest().scaleX * value; break;
        case Line::scaleY: poses[line.owner].scaleY = rest().scaleY * value; break;
        case Line::alpha: looks[line.owner].alpha = value; break;
        case Line::attachment: looks[line.owner].attachment = static_cast<int>(value); break;
        }
    }

    /// From each bone to the figure.
    std::vector<Matrix> matrices() const {
        std::vector<Matrix> all;
        // The size of the list is the index of the bone in hand. Parents must stand before their
        // children, or their matrix wouldn't be there yet; the reader of descriptions refuses any
        // other order.
        for (const auto& pose : poses) {
            const Matrix own = Matrix::placing({pose.x, pose.y}, pose.rotation, pose.scaleX, pose.scaleY);
            const int parent = data.bones[all.size()].parent;
            all.push_back(parent < 0 ? own : own.then(all[parent]));
        }
        return all;
    }

    const SkeletonData& data;
    std::vector<SkeletonData::Pose> poses;
    std::vector<Look> looks;
};

} // namespace

Skeleton::Skeleton(Ref<SkeletonData> data) : data_(std::move(data)) {}

void Skeleton::setAnimationByName(int track, std::string name, bool loop) {
    if (!hasAnimation(name) || disposed()) return;
    // The track points into the map of animations, which stays in place because the skeleton holds
    // the data.
    tracks_[track] = {.name = name, .animation = &data_->animations.at(name), .loop = loop};
    changed();
}

void Skeleton::advance(double seconds) {
    if (!(seconds > 0) || disposed()) return;
    // Names are gathered first and posted after the loop, since a listener may set a new animation
    // and so change the tracks being walked.
    std::vector<std::string> ended;
    for (auto& [number, track] : tracks_) {
        if (track.over) continue;
        changed();
        const double duration = track.animation->duration;
        track.time += seconds;
        if (track.time < duration - FrameClock::TOLERANCE) continue;
        ended.push_back(track.name);
        track.over = !track.loop || duration == 0;
        // With a duration of 1, a looping track at 2.3 goes on from about 0.3 and posts one end,
        // however many rounds the step covered. Adding the tolerance wraps a time just short of
        // the end to the start, so the same end isn't met twice. A duration of 0 can't be a
        // divisor, so such a track is over even when it loops.
        track.time = track.over ? duration : std::fmod(track.time + FrameClock::TOLERANCE, duration);
    }
    for (const std::string& name : ended) dispatchEventWith("animationEnd", false, name);
}

Rect Skeleton::ownBounds() const {
    // The origin is the middle of the bottom edge: 100 by 200 spans -50 to 50 across and -200 to 0
    // down.
    return data_ ? Rect{-data_->width / 2, -data_->height, data_->width, data_->height} : Rect{};
}

void Skeleton::render(Painter& painter) {
    if (!data_) return;
    Moment moment(*data_);
    for (const auto& [number, track] : tracks_)
        for (const Line& line : track.animation->lines) moment.apply(line, line.valueAt(track.time));

    const std::vector<Matrix> bones = moment.matrices();
    for (size_t i = 0; i < data_->slots.size(); ++i) {
        const SkeletonData::Slot& slot = data_->slots[i];
        const Moment::Look& look = moment.looks[i];
        if (look.attachment < 0 || look.alpha <= 0) continue;
        const SkeletonData::Attachment& attachment = data_->attachments[look.attachment];
        painter.push(attachment.matrix.then(bones[slot.bone]), look.alpha, slot.blend);
        // The square has side 1 because the attachment's matrix already holds the picture's size.
        // Slots are drawn in list order, later ones on top.
        painter.quad(attachment.texture.get(), cornersOf({-0.5, -0.5, 1, 1}), slot.colour);
        painter.pop();
    }
}

} // namespace zizod
