#include "ui/zizod_image_loader.h"

#include "base/log.h"
#include "shell/assets.h"

namespace zizod {

ZizodImageLoader::ZizodImageLoader() {
    touchGroup(true);
    add(image);
}

void ZizodImageLoader::src(std::string next) {
    if (next.empty()) return logLine("路径错误，检查数据是否正确");
    if (next == location || disposed()) return;
    location = std::move(next);
    loading.renew();
    show(nullptr);
    Assets::enqueueRes(location, &Assets::second());
    Assets::load(loading, [this] { fill(Assets::getTexture(location)); });
}

void ZizodImageLoader::src(Ref<Texture> next) {
    if (next == texture() && location.empty()) return;
    location.clear();
    loading.renew();
    fill(next);
}

void ZizodImageLoader::show(Ref<Texture> picture) {
    image->texture(picture);
    invalidate();
}

void ZizodImageLoader::fill(Ref<Texture> picture) {
    show(picture);
    dispatchEventWith("complete");
}

void ZizodImageLoader::layout() {
    const Point picture = naturalSize();
    if (picture.x <= 0 || picture.y <= 0) return;
    image->scale(std::min(width() / picture.x, height() / picture.y));
    centreAt(image, {width() / 2, height() / 2});
}

Point ZizodImageLoader::naturalSize() const {
    const auto picture = texture();
    return picture ? Point{picture->width(), picture->height()} : Point{};
}

}
