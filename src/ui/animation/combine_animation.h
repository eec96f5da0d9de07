#pragma once

#include "ui/animation/animation_helper.h"

namespace zizod {

/// Layers of animations and still objects that run on one clock. Layer 0 is in front.
class CombineAnimation : public AnimationHelper {
public:
    using LayerList = std::vector<Ref<DisplayObject>>;

    /// Layers may be missing. A tween without a name takes that of the object it moves.
    CombineAnimation(LayerList layers, int frameCount, double fps);

    /// The rearmost layer of that name, if it is an animation: `as<FrameTween>(effect->getAnimation("number"))`.
    Ref<DisplayObject> getAnimation(std::string_view name) const;
    Ref<DisplayObject> getAnimationByLayer(int layerIndex) const;
    const LayerList& getAnimations() const { return layers_; }

protected:
    void showFrame(double passedTime, int index) override;
    void onDispose() override;

private:
    LayerList layers_;
    std::vector<IAnimation*> moving_; // Those of the layers that are animations, from the back.
};

} // namespace zizod
