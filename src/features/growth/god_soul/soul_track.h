#pragma once

#include "controls/clip_image.h"
#include "controls/zizod_button.h"
#include "ui/animation/frame_tween.h"
#include "views/ui1049.h"

namespace zizod {

/// One of the four tracks round the god soul's figure. Light rises in its sign as experience comes in; a full one
/// glows and bubbles.
class SoulTrack {
public:
    struct Parts {
        Ref<ZizodButton> button;
        Ref<Container> well; ///< Where the sign and its light stand.
        Ref<ClipImage> line, mark;
        Ref<FrameTween> glow;
        const char *sign, *light; ///< Their templates.
    };

    explicit SoulTrack(Parts parts);

    /// From 0 to 1.
    double fill() const { return fill_; }
    void show(double fill);

    const Ref<ZizodButton>& button() const { return parts_.button; }

private:
    Parts parts_;
    Ref<ClipImage> light_, sign_, surface_;
    Rect glass_; ///< The light when it fills it.
    Ref<UI1049_L_particle_Particle30101> bubbles_ = make<UI1049_L_particle_Particle30101>();
    double fill_ = 0;
};

} // namespace zizod
