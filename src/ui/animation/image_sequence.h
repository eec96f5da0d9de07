#pragma once

#include "controls/clip_image.h"
#include "ui/animation/i_animation.h"

namespace zizod {

/// An image that shows another texture on each frame, and is hidden on a frame that has none.
class ImageSequence : public ClipImage, public IAnimation {
public:
    ImageSequence(std::vector<Ref<Texture>> textures, int frameCount, double fps);

protected:
    void showFrame(double passedTime, int index) override;
    void onDispose() override;

private:
    std::vector<Ref<Texture>> frames_;
};

} // namespace zizod
