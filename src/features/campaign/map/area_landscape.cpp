/*
 * Changes the painting behind the stages whenever an area is shown. Loading and fading share one
 * scope, which each call to show() renews.
 */
#include "features/campaign/map/area_landscape.h"

#include "display/tween.h"
#include "shell/assets.h"
#include "shell/layers.h"

namespace zizod {

void AreaLandscape::show(MapType map, int areaId) {
    const auto location = Assets::location("landscape", std::to_string(areaId) + ".jpg");
    // Ends the previous area's load and fade, so that a painting arriving late can't cover the
    // newer one.
    showing_.renew();
    Assets::enqueueRes(location);
    Assets::load(showing_, [this, map, location] {
        if (const auto painting = Assets::getTexture(location)) return fadeIn(painting);
        shown_ = nullptr;
        backgrounds_->clear();
        backgrounds_->select(map);
    });
}

void AreaLandscape::fadeIn(Ref<Texture> painting) {
    // A painting caught halfway through its fade is made anew, because renewing the scope has
    // stopped its tween.
    if (shown_ && shown_->texture() == painting && shown_->alpha() == 1) return;
    const bool first = !shown_;
    shown_ = make<Image>(painting);
    shown_->scale(Layers::SCENE_DESIGN_WIDTH / painting->width());
    shown_->alpha(first ? 1 : 0);
    backgrounds_->add(shown_);
    // What is hidden needn't be drawn.
    tween(showing_, shown_, first ? 0 : 0.3).fadeTo(1).onEnd([this] {
        backgrounds_->clear();
        backgrounds_->add(shown_);
    });
}

} // namespace zizod
