/*
 * Shows two numbers in white on a ground of 0.6 alpha. The text comes first because the ground
 * takes its size, but the ground is added first to lie behind it.
 */
#include "display/frame_statistics.h"

#include "display/quad.h"

namespace zizod {

FrameStatistics::FrameStatistics()
    : words_(make<UITextField>(60, 30, "", TextFormat{.size = 10, .colour = 0xFFFFFF, .align = Side::middle})) {
    const auto ground = make<Quad>(words_->width(), words_->height());
    ground->alpha(0.6);
    add(ground);
    add(words_);
    scale(1.5);
}

void FrameStatistics::show(int frames, int drawCalls) {
    words_->text("FPS " + std::to_string(frames) + "\nDRW " + std::to_string(drawCalls));
}

} // namespace zizod
