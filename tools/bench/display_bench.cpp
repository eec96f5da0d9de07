/*
 * Measures the renderer in two ways: its processor time for many moving sprites against SDL's own
 * renderer, and its draw calls for a screen of mixed objects. Both start from a fresh stage in a
 * headless window. Since a renderer that leaves work out would look fast, the frames and the
 * pictures are checked before a figure counts.
 */
#include "bench.h"
#include "controls/zizod_button.h"
#include "display/image.h"
#include "display/slice_image.h"
#include "display/stage.h"
#include "display/ui_text_field.h"
#include "platform/loop.h"
#include "platform/owned.h"
#include "platform/window.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <algorithm>
#include <stdexcept>

namespace zizod::bench {
namespace {

constexpr int SPRITES = 20000, FRAMES = 10, ROUNDS = 60, WIDTH = 720, HEIGHT = 1280;

Bitmap halfClear(int side) { return {side, side, std::vector(static_cast<size_t>(side) * side, 0x80804020)}; }

// Both renderers take their places from here. Sprite 1 in frame 2 stands at 43.5, 103.5. The
// remainders keep all four pixels of a sprite on the screen, and the halves put it between pixels,
// so that it has to be filtered.
Point placeOf(int sprite, int frame) {
    return {(sprite * 37 + frame * 3) % (WIDTH - 4) + 0.5, (sprite * 101 + frame) % (HEIGHT - 4) + 0.5};
}

// Leaves out the highest byte, so a pixel that differs from black only there isn't counted.
auto coloured(const Bitmap& picture) {
    return std::ranges::count_if(picture.pixels, [](uint32_t pixel) { return (pixel & 0xFFFFFF) != 0; });
}

Stage& freshStage() {
    Stage::reset();
    NativeWindow::get().open({.width = WIDTH, .height = HEIGHT, .headless = true});
    Stage::get().drawUnseen(true);
    return Stage::get();
}

/// The same sprites through SDL's own renderer, in a window of its own.
class PlainSprites {
public:
    PlainSprites() {
        // The hints are read when the renderer and the texture are made, so they have to come
        // first. Batching must be asked for, because SDL turns it off by default when a driver is
        // named.
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        window_.reset(SDL_CreateWindow("", 0, 0, WIDTH, HEIGHT, SDL_WINDOW_OPENGL));
        renderer_.reset(SDL_CreateRenderer(window_.get(), -1, 0));
        SDL_RendererInfo info{};
        // SDL may fall back on another driver in spite of the hint. A renderer that couldn't be
        // made ends here too, as its info can't be had.
        if (SDL_GetRendererInfo(renderer_.get(), &info) != 0 || std::string(info.name) != "opengles2")
            throw std::runtime_error("SDL has no opengles2 renderer here.");
        texture_ = SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 4, 4);
        SDL_UpdateTexture(texture_, nullptr, halfClear(4).pixels.data(), 16);
        SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
    }

    void draw(int frame) const {
        paint(frame);
        SDL_RenderPresent(renderer_.get());
    }

    // Paints the frame again and reads it before it is presented, since the back buffer's content
    // isn't defined afterwards.
    Bitmap picture(int frame) const {
        paint(frame);
        Bitmap picture = {WIDTH, HEIGHT, std::vector<uint32_t>(WIDTH * HEIGHT)};
        SDL_RenderReadPixels(renderer_.get(), nullptr, SDL_PIXELFORMAT_RGBA32, picture.pixels.data(), WIDTH * 4);
        return picture;
    }

private:
    void paint(int frame) const {
        SDL_RenderClear(renderer_.get());
        for (int i = 0; i < SPRITES; ++i) {
            const Point at = placeOf(i, frame);
            const SDL_FRect place = {float(at.x), float(at.y), 4, 4};
            SDL_RenderCopyF(renderer_.get(), texture_, nullptr, &place);
        }
    }

    // Members go in reverse order, so the renderer is destroyed before its window.
    Owned<SDL_Window, SDL_DestroyWindow> window_;
    Owned<SDL_Renderer, SDL_DestroyRenderer> renderer_;
    // Belongs to the renderer, which frees it along with itself.
    SDL_Texture* texture_;
};

/// Each frame is waited for, so that none is left to the driver's threads or skipped.
std::function<void()> frames(std::function<void(int)> draw) {
    return [draw] {
        for (int frame = 0; frame < FRAMES; ++frame) {
            draw(frame);
            glFinish();
        }
    };
}

void movingSprites() {
    Stage& stage = freshStage();
    const auto texture = Texture::from(halfClear(4));
    for (int i = 0; i < SPRITES; ++i) stage.add(make<Image>(texture));
    const PlainSprites plain;
    const auto ours = [&](int frame) {
        for (int i = 0; i < SPRITES; ++i) {
            const Point at = placeOf(i, frame);
            stage.children()[i]->place(at.x, at.y);
        }
        Loop::get().step(1.0 / 60);
    };
    const double cost = ratio(frames(ours), frames([&](int frame) { plain.draw(frame); }), Time::processor, ROUNDS);
    // Sixty rounds of ten frames make 600; fewer would mean that some cost nothing.
    if (stage.framesDrawn() != ROUNDS * FRAMES) throw std::runtime_error("Frames of the sprites were left out.");
    // Every round ends with frame 9, so that is what the stage still shows.
    if (coloured(stage.capture()) != coloured(plain.picture(FRAMES - 1)))
        throw std::runtime_error("The two renderers don't draw the same sprites.");
    // Nine tenths of both are the driver's, so they come out even, give or take a few hundredths.
    atMost("20,000 moving sprites, against SDL's renderer", cost, 1.1);
}

void mixedScreen() {
    Stage& stage = freshStage();
    const Ref<Texture> atlases[] = {Texture::from(halfClear(1024)), Texture::from(halfClear(2048))};
    for (int i = 0; i < 300; ++i) {
        // Neighbours take their parts from different atlases, so drawing them one by one would
        // change the texture again and again.
        const auto part = atlases[i % 2]->part({1.0 * i, 0, 60, 36});
        const auto text = [i] { return make<UITextField>(60, 36, "英雄" + std::to_string(i)); };
        Ref<DisplayObject> object = make<Image>(part);
        if (i % 3 == 1) object = text();
        if (i % 3 == 2) {
            const auto button = make<ZizodButton>();
            button->look(ZizodButton::up, false, {.skin = make<SliceImage>(part, 10, 10, 50, 26), .label = text()});
            object = button;
        }
        // Ten to a row, in cells a little larger than the parts: object 23 stands at 210, 80.
        object->place(i % 10 * 70, i / 10 * 40);
        stage.add(object);
    }
    Loop::get().step(1.0 / 60);
    atMost("draw calls for 300 texts, images and buttons from two atlases", stage.drawCalls(), 8);

    const int drawn = stage.framesDrawn();
    // A stage that never draws would pass the check for idle frames below.
    if (drawn == 0) throw std::runtime_error("The screen wasn't drawn at all.");
    for (int frame = 0; frame < 60; ++frame) Loop::get().step(1.0 / 60);
    atMost("frames drawn in a second in which nothing changes", stage.framesDrawn() - drawn, 0);
}

const Benchmark drawing("display", [] {
    movingSprites();
    mixedScreen();
    Stage::reset();
});

} // namespace
} // namespace zizod::bench
