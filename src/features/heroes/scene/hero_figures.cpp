/*
 * Swaps two skeleton loaders, each in its own untouchable holder, by sliding both holders at the
 * same time and hiding the one that has left.
 */
#include "features/heroes/scene/hero_figures.h"

#include "display/tween.h"
#include "shell/layers.h"

namespace zizod {
namespace {

constexpr double FIGURE_SCALE = 0.8, OFF_STAGE = 300;

Ref<SkeletalLoader> loaderIn(Container& holder) {
    const auto loader = make<SkeletalLoader>();
    loader->scale(FIGURE_SCALE);
    holder.touchable(false);
    holder.add(loader);
    return loader;
}

} // namespace

// `shown_` starts in the second holder, so the first `change` brings its figure in through the
// first one.
HeroFigures::HeroFigures(Ref<Container> first, Ref<Container> second)
    : shown_(loaderIn(*second)), waiting_(loaderIn(*first)) {}

void HeroFigures::change(int skeletonId) {
    if (skeletonId == shown_->skeletonId()) return;
    // Swapped before the tweens start, so `waiting_` is the leaving figure, which the end callback
    // hides.
    std::swap(shown_, waiting_);
    const auto coming = shown_->parent(), leaving = waiting_->parent();
    const double width = Layers::SCENE_DESIGN_WIDTH;
    moving_ = true;
    shown_->skeletonId(skeletonId);
    coming->x(-OFF_STAGE);
    coming->visible(true);
    tween(leaving->scope(), leaving, SECONDS, Ease::easeInOutBack).xTo(width + OFF_STAGE);
    tween(coming->scope(), coming, SECONDS, Ease::easeInOutBack).xTo(width / 2).onEnd([this] {
        waiting_->parent()->visible(false);
        moving_ = false;
    });
}

} // namespace zizod
