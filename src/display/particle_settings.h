#pragma once

#include "display/blend.h"
#include "display/geometry.h"
#include "platform/xml.h"

#include <cstdint>
#include <optional>

namespace zizod {

/// What the description of a particle system says (docs/formats.md). Angles are degrees.
struct ParticleSettings {
    /// Throws, naming the line, when the description can't be used.
    static ParticleSettings read(const Xml& description);

    struct Range {
        double value = 0, spread = 0;
    };
    struct Tint {
        uint32_t colour = 0xFFFFFF;
        double alpha = 1;
    };

    int count = 50;
    double duration = -1;
    Blend blend = Blend::normal;
    Point gravity;
    Range life = {1}, x, y, angle, speed, radial, tangential, rotation, spin;
    std::optional<Range> startSize, endSize;
    Tint startTint, endTint;
};

} // namespace zizod
