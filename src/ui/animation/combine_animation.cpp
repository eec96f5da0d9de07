/*
 * Stacks layers in one container and passes each frame of its own clock to those that are
 * animations. The layers are not scheduled here; they follow the index they are given.
 */
#include "ui/animation/combine_animation.h"

#include "ui/animation/frame_tween.h"
#include "ui/animation/rect_mask_tween.h"

namespace zizod {
namespace {

Ref<DisplayObject> movedBy(const Ref<DisplayObject>& layer) {
    if (const auto tween = as<FrameTween>(layer)) return tween->tweenObject();
    if (const auto tween = as<RectMaskTween>(layer)) return tween->masked();
    return {};
}

} // namespace

CombineAnimation::CombineAnimation(LayerList layers, int frameCount, double fps)
    : AnimationHelper(frameCount, fps), layers_(std::move(layers)) {
    // Children added later are drawn in front, so walking backwards puts layer 0 on top.
    for (auto next = layers_.rbegin(); next != layers_.rend(); ++next) {
        const Ref<DisplayObject>& layer = *next;
        if (!layer) continue;
        if (const auto moved = movedBy(layer); moved && layer->name().empty()) layer->name(moved->name());
        add(layer);
        if (IAnimation* animation = animationOf(layer)) moving_.push_back(animation);
    }
    renderFrame(0, 0);
}

Ref<DisplayObject> CombineAnimation::getAnimation(std::string_view name) const {
    // The first match from the back ends the search, so a still object of that name yields none
    // even if an animation further in front shares it.
    for (int index = int(layers_.size()) - 1; index >= 0; --index)
        if (layers_[index] && layers_[index]->name() == name) return getAnimationByLayer(index);
    return {};
}

Ref<DisplayObject> CombineAnimation::getAnimationByLayer(int layerIndex) const {
    // A negative index becomes a huge size_t and fails the same range check.
    if (size_t(layerIndex) >= layers_.size() || !animationOf(layers_[layerIndex])) return {};
    return layers_[layerIndex];
}

void CombineAnimation::showFrame(double passedTime, int index) {
    visible(true);
    for (IAnimation* layer : moving_) layer->renderFrame(passedTime, index);
}

void CombineAnimation::onDispose() {
    // These are raw pointers into the layers, so they go before the references that keep the
    // layers alive.
    moving_.clear();
    layers_.clear();
    AnimationHelper::onDispose();
}

} // namespace zizod
