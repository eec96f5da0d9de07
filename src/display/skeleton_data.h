#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/value.h"
#include "display/atlas.h"
#include "display/blend.h"

namespace zizod {

/// Bones, slots, pictures and animations of a figure, shared by all figures of its kind (docs/formats.md).
struct SkeletonData : Counted {
    /// Every length is multiplied by `scale`. Empty when the description can't be used; the fault is logged under
    /// `name`.
    static Ref<SkeletonData> read(const Value& description, const Atlas& atlas, double scale,
                                  const std::string& name = "skeleton");

    struct Pose {
        double x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1;
    };
    struct Bone {
        std::string name;
        int parent = -1;
        Pose pose;
    };
    struct Attachment {
        std::string name;
        Ref<Texture> texture;
        Matrix matrix; // From the square of side 1 round the origin to the bone.
    };
    struct Slot {
        std::string name;
        int bone = 0, attachment = -1;
        uint32_t colour = 0xFFFFFF;
        double alpha = 1;
        Blend blend = Blend::normal;
    };
    enum class Curve { linear, in, out, inOut, step };
    struct Key {
        double time = 0, value = 0;
        Curve curve = Curve::linear;
    };
    /// The keys of one value of one bone or slot.
    struct Line {
        enum Kind { x, y, rotation, scaleX, scaleY, alpha, attachment } kind = x;
        int owner = 0;
        std::vector<Key> keys;

        double valueAt(double time) const;
    };
    struct Animation {
        double duration = 0;
        std::vector<Line> lines;
    };

    /// Declared in the file, whatever the pose.
    double width = 0, height = 0;
    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Attachment> attachments;
    std::map<std::string, Animation> animations;
};

} // namespace zizod
