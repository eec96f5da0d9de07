/*
 * Plays a list of textures on the animation clock: the frame index picks the texture, and a frame
 * without one hides the image.
 */
#include "ui/animation/image_sequence.h"

namespace zizod {
namespace {

Ref<Texture> firstOf(const std::vector<Ref<Texture>>& textures) {
    for (const Ref<Texture>& texture : textures)
        if (texture) return texture;
    return {};
}

} // namespace

// The base image takes the first texture that isn't null, before the list is moved into `frames_`.
ImageSequence::ImageSequence(std::vector<Ref<Texture>> textures, int frameCount, double fps)
    : ClipImage(firstOf(textures)), IAnimation(*this, frameCount, fps), frames_(std::move(textures)) {
    renderFrame(0, 0);
}

void ImageSequence::showFrame(double, int index) {
    const bool shown = size_t(index) < frames_.size() && frames_[index];
    if (shown && frames_[index] != texture()) {
        texture(frames_[index]);
        clipRect(clipRect()); // A new texture comes whole.
    }
    visible(shown);
}

void ImageSequence::onDispose() {
    frames_.clear();
    ClipImage::onDispose();
}

} // namespace zizod
