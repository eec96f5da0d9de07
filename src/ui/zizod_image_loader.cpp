/*
 * Shows a picture given directly or loaded by location; both setters renew `loading_`, so that an
 * earlier load still under way can't replace the newer picture.
 */
#include "ui/zizod_image_loader.h"

#include "base/log.h"
#include "shell/assets.h"

namespace zizod {

ZizodImageLoader::ZizodImageLoader() {
    touchGroup(true);
    add(image_);
}

void ZizodImageLoader::src(std::string next) {
    if (next.empty()) return logLine("路径错误，检查数据是否正确");
    if (next == location_ || disposed()) return;
    location_ = std::move(next);
    loading_.renew();
    show(nullptr);
    Assets::enqueueRes(location_, &Assets::second());
    Assets::load(loading_, [this] { fill(Assets::getTexture(location_)); });
}

void ZizodImageLoader::src(Ref<Texture> next) {
    // While a location is set, even the same texture goes on, since a load may be pending.
    if (next == texture() && location_.empty()) return;
    location_.clear();
    loading_.renew();
    fill(next);
}

void ZizodImageLoader::show(Ref<Texture> picture) {
    image_->texture(picture);
    invalidate();
}

void ZizodImageLoader::fill(Ref<Texture> picture) {
    show(picture);
    dispatchEventWith("complete");
}

void ZizodImageLoader::layout() {
    const Point picture = naturalSize();
    if (picture.x <= 0 || picture.y <= 0) return;
    // A picture of 400 by 100 in a control of 200 by 100 is scaled by 0.5, to 200 by 50.
    image_->scale(std::min(width() / picture.x, height() / picture.y));
    centreAt(image_, {width() / 2, height() / 2});
}

Point ZizodImageLoader::naturalSize() const {
    const auto picture = texture();
    return picture ? Point{picture->width(), picture->height()} : Point{};
}

} // namespace zizod
