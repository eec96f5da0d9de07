/*
 * Gives a test its own stage and plays the part of clock and finger. Time passes when a test calls
 * step or pass, which hand the seconds to the Loop. Touches go in through sendTouch, or through
 * the window when its mapping to stage units is to take part. Window, stage and loop are shared by
 * the whole process, so the stage is reset before and after each test.
 */
#include "display/stage_fixture.h"

#include "display/search.h"
#include "platform/loop.h"
#include "platform/window.h"

#include <cmath>

namespace zizod {
namespace {

/// Between 0xRRGGBB and the order of a bitmap's bytes, either way.
uint32_t swapped(uint32_t colour) { return (colour >> 16 & 0xFF) | (colour & 0xFF00) | (colour & 0xFF) << 16; }

} // namespace

StageFixture::StageFixture() {
    NativeWindow::get().resize(720, 1280);
    Stage::reset();
    Stage::get();
}

// The scope ends first: listeners capture a test's locals and a derived fixture's fields, which
// are gone by now, and taking down the stage could still call them.
StageFixture::~StageFixture() {
    scope.end();
    Stage::reset();
    Disposable::sweep();
}

void StageFixture::step(double seconds) { Loop::get().step(seconds); }

void StageFixture::pass(double seconds) {
    // Dividing by the whole number of frames keeps the sum exact: 0.2 seconds become 10 frames of
    // 0.02, and 0.001 is still one frame.
    const int frames = std::max(1, static_cast<int>(std::lround(seconds * 50)));
    for (int frame = 0; frame < frames; ++frame) step(seconds / frames);
}

Point StageFixture::centreOf(Ref<DisplayObject> object) {
    if (!object)
        throw std::runtime_error("What the test would touch isn't there, and the screen says " + search::words());
    const Rect bounds = object->bounds(&stage());
    return {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
}

void StageFixture::tapAt(Point at) {
    sendTouch(Phase::began, at);
    sendTouch(Phase::ended, at);
    step();
}

void StageFixture::tapByHand(Point at) {
    const Point pixel = stage().toWindow().apply(at);
    for (const auto kind : {PointerInput::down, PointerInput::up})
        NativeWindow::get().onPointer({.kind = kind, .x = pixel.x, .y = pixel.y});
    step();
}

void StageFixture::drag(Point from, Point to) {
    sendTouch(Phase::began, from);
    for (int frame = 1; frame <= 10; ++frame) {
        step();
        sendTouch(Phase::moved, {std::lerp(from.x, to.x, frame / 10.0), std::lerp(from.y, to.y, frame / 10.0)});
    }
    sendTouch(Phase::ended, to);
    step();
}

Ref<Texture> StageFixture::plainTexture(int width, int height, uint32_t colour) {
    // The colour 0xFF8000 is stored as 0xFF0080FF: red and blue change places and the top byte
    // makes it opaque.
    return Texture::from(
        {width, height, std::vector(static_cast<size_t>(width) * height, swapped(colour) | 0xFF000000)});
}

uint32_t StageFixture::colourAt(const Bitmap& picture, int x, int y) {
    return swapped(picture.pixels.at(static_cast<size_t>(y) * picture.width + x));
}

} // namespace zizod
