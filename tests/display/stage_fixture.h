#pragma once

#include "display/stage.h"
#include "display/texture.h"
#include "display/touch.h"

#include <gtest/gtest.h>

namespace zizod {

/// A test with a fresh stage of 720 by 1280 and a clock that is stepped by hand. Nothing is drawn until a picture is
/// asked for.
class StageFixture : public testing::Test {
public:
    StageFixture();
    ~StageFixture() override;

    static Stage& stage() { return Stage::get(); }
    /// Makes an object and puts it on the stage.
    template<class T, class... A> static Ref<T> show(A&&... arguments) {
        const auto object = make<T>(std::forward<A>(arguments)...);
        stage().add(object);
        return object;
    }

    /// One frame.
    static void step(double seconds = 1.0 / 60);
    /// Frames of a fiftieth of a second for that long.
    static void pass(double seconds);

    static Point centreOf(Ref<DisplayObject> object);
    /// Down and up, then a frame.
    static void tapAt(Point at);
    static void tapOn(Ref<DisplayObject> object) { tapAt(centreOf(object)); }
    /// As a person does it: the window tells of the finger.
    static void tapByHand(Point at);
    /// Down, there over ten frames, and up.
    static void drag(Point from, Point to);

    /// A texture of one opaque colour.
    static Ref<Texture> plainTexture(int width, int height, uint32_t colour = 0xFFFFFF);
    /// A pixel as 0xRRGGBB.
    static uint32_t colourAt(const Bitmap& picture, int x, int y);

    Scope scope;
};

} // namespace zizod
