/*
 * Builds small scenes, captures the stage and compares single pixels with expected colours, or
 * counts draw calls and frames. The fixture makes window and stage 100 by 100, so one unit is one
 * pixel unless a test fits the stage anew. seen() captures a new frame for each pixel it reads, so
 * changes made between two calls show at once.
 */
#include "display/gpu/texture_pages.h"
#include "display/image.h"
#include "display/quad.h"
#include "display/render_texture.h"
#include "display/slice_image.h"
#include "display/stage_fixture.h"
#include "platform/window.h"

#include <gmock/gmock.h>

#include <fstream>

namespace zizod {
namespace {

constexpr uint32_t RED = 0xFF0000, GREEN = 0x00FF00, BLUE = 0x0000FF, WHITE = 0xFFFFFF;

MATCHER_P(IsColour, wanted, "") {
    *result_listener << "0x" << std::hex << arg;
    // Each channel may be off by 2, which leaves room for rounding in blending and filters.
    return std::ranges::all_of(std::array{0, 8, 16}, [&](int shift) {
        return std::abs(int(arg >> shift & 0xFF) - int(uint32_t(wanted) >> shift & 0xFF)) <= 2;
    });
}

struct DrawingTest : StageFixture {
    DrawingTest() {
        NativeWindow::get().resize(100, 100);
        stage().fit({0, 0, 100, 100}, 100, 100);
    }
    static uint32_t seen(int x, int y) { return colourAt(stage().capture(), x, y); }
    /// Red and green above blue and white, each so many pixels.
    static Ref<Texture> fourColours(int side) {
        // Bitmap pixels hold red in the lowest byte, unlike the colour constants above. With side
        // 10, x 12 and y 3 give index 0 * 2 + 1, the green one.
        Bitmap picture = {2 * side, 2 * side};
        for (int y = 0; y < 2 * side; ++y)
            for (int x = 0; x < 2 * side; ++x)
                picture.pixels.push_back(
                    std::array{0xFF0000FF, 0xFF00FF00, 0xFFFF0000, 0xFFFFFFFF}[y / side * 2 + x / side]);
        return Texture::from(picture);
    }
};

TEST_F(DrawingTest, BlendModesMeetWhatIsBelow) {
    stage().colour(0x804000);
    const auto group = show<Container>();
    group->add(make<Quad>(10, 10, 0x808080));
    group->alpha(0.5);
    // The half transparent grey adds 0x40 to each channel over 0x804000. For red, normal gives
    // 0x40 + 0x80 / 2 = 0x80, add 0x40 + 0x80 = 0xC0, erase 0x80 / 2 = 0x40, and none leaves just
    // the 0x40 of the grey.
    const std::pair<Blend, uint32_t> cases[] = {{Blend::normal, 0x806040}, {Blend::add, 0xC08040},
                                                {Blend::screen, 0xA07040}, {Blend::multiply, 0x603000},
                                                {Blend::erase, 0x402000},  {Blend::none, 0x404040}};
    for (const auto& [blend, expected] : cases) {
        group->blendMode(blend);
        EXPECT_THAT(seen(5, 5), IsColour(expected)) << int(blend);
    }
}

TEST_F(DrawingTest, FrameStatisticsStandInTheCornerAboveAllElse) {
    show<Quad>(100, 100, WHITE);
    stage().statistics(true);
    EXPECT_NE(seen(2, 2), WHITE);
    EXPECT_EQ(seen(95, 60), WHITE);
    EXPECT_EQ(objectAt({2, 2}), stage().at(0));
    stage().statistics(false);
    EXPECT_EQ(seen(2, 2), WHITE);
}

TEST_F(DrawingTest, PicturesOfManyTexturesGoOutInOneCallInTheirOrderWithoutBleeding) {
    for (const uint32_t colour : {RED, GREEN, BLUE}) {
        const auto image = show<Image>(plainTexture(2, 2, colour));
        image->scale(20);
        // The image is already on the stage, so count() is 1, 2 and 3, and the images, each 40
        // wide, stand at 20, 40 and 60. A later one covers half of the one before.
        image->x(20 * stage().count());
    }
    show<Quad>(5, 5, WHITE)->blendMode(Blend::add);
    const Bitmap picture = stage().capture();
    EXPECT_EQ(stage().drawCalls(), 1);
    EXPECT_EQ(colourAt(picture, 20, 0), RED);
    EXPECT_EQ(colourAt(picture, 40, 39), GREEN);
    EXPECT_EQ(colourAt(picture, 99, 39), BLUE);
}

TEST_F(DrawingTest, MorePicturesThanThePagesHoldAreAllDrawn) {
    const uint32_t colours[] = {RED, GREEN, BLUE, WHITE, RED, GREEN};
    for (const uint32_t colour : colours) {
        const auto image = show<Image>(plainTexture(2100, 2100, colour));
        image->x(10 * stage().count());
    }
    const Bitmap picture = stage().capture();
    // Image i starts at 10 * i + 10 and is covered 10 further on, so this reads the middle of the
    // strip that stays visible.
    for (int i = 0; i < 6; ++i) EXPECT_EQ(colourAt(picture, 10 * i + 15, 5), colours[i]) << i;
}

TEST_F(DrawingTest, ThePagesGiveBackWhatOneCrowdedScreenTook) {
    TexturePages pages;
    // Three overflows with no frame counted between them make the pages grow; after sixty quiet
    // frames the next empty() must shrink them.
    for (int overflow = 0; overflow < 3; ++overflow) pages.empty();
    const int crowded = pages.sheet().layers;
    for (int frame = 0; frame < 60; ++frame) pages.countFrame();
    pages.empty();
    EXPECT_LT(pages.sheet().layers, crowded);
}

TEST_F(DrawingTest, PartsMayBeTurnedAndPixelsUpdated) {
    const auto texture = fourColours(10);
    // The part is the right half, green above white, 10 by 20. Turned, it is 20 by 10 with green
    // on the left.
    const auto image = show<Image>(texture->part({10, 0, 10, 20}, true));
    EXPECT_EQ(image->width(), 20);
    EXPECT_EQ(seen(2, 5), GREEN);
    EXPECT_EQ(seen(17, 5), WHITE);
    // Only a quarter of this picture fits at (10, 10), the rest reaches beyond the texture. The
    // part shows the change because it shares the texture's pixels.
    texture->update({20, 20, std::vector(400, 0xFFFF0000)}, 10, 10);
    EXPECT_EQ(seen(2, 5), GREEN);
    EXPECT_EQ(seen(17, 5), BLUE);
}

TEST_F(DrawingTest, SlicesKeepTheirBorders) {
    const auto slices = show<SliceImage>(fourColours(10), 12, 0, 18, 0);
    slices->width(90);
    slices->height(80);
    // Green begins at 10 in the source. Stretched evenly to 90 it would begin at 45, but it lies
    // within the left 12 that keep their size.
    EXPECT_EQ(seen(8, 35), RED);
    EXPECT_EQ(seen(12, 35), GREEN);
    EXPECT_EQ(seen(89, 45), WHITE);
}

TEST_F(DrawingTest, ClipsNestAndEndWithTheirContainer) {
    const auto outer = show<Container>(), inner = make<Container>();
    outer->add(inner);
    inner->add(make<Quad>(100, 100, RED));
    outer->clipRect(Rect{0, 0, 30, 30});
    inner->place(10, 10);
    inner->clipRect(Rect{0, 0, 50, 10});
    show<Quad>(10, 10, GREEN)->place(60, 60);
    // On the stage the inner clip covers x 10 to 60 and y 10 to 20; the outer one cuts x at 30.
    EXPECT_EQ(seen(29, 19), RED);
    EXPECT_EQ(seen(30, 19), 0);
    EXPECT_EQ(seen(29, 20), 0);
    EXPECT_EQ(seen(65, 65), GREEN);
}

TEST_F(DrawingTest, FiltersReachBeyondTheirObject) {
    const auto box = show<Quad>(20, 20, RED);
    box->place(40, 40);
    box->filter(Filter::glow(GREEN, 1, 6, 10));
    EXPECT_THAT(seen(38, 50), IsColour(GREEN));
    EXPECT_EQ(seen(50, 50), RED);
    EXPECT_EQ(seen(30, 50), 0);
    // The shadow falls 10 downwards, over y 50 to 70, and half of blue over black is 0x80.
    box->filter(Filter::shadow(10, radians(90), BLUE, 0.5, 0));
    EXPECT_THAT(seen(50, 65), IsColour(0x000080));
    EXPECT_EQ(seen(50, 35), 0);
    box->filter(Filter::blur(8, 0));
    EXPECT_NEAR(seen(40, 50) >> 16, 140, 15);
    EXPECT_EQ(seen(50, 39), 0);
}

TEST_F(DrawingTest, AHaloFallsOutwardsOrInwardsWithOrWithoutItsObject) {
    using Halo = Filter::Halo;
    const auto box = show<Quad>(20, 20, RED);
    box->place(40, 40);
    const struct {
        bool inner;
        Halo::Object object;
        uint32_t outside, edge, middle;
    } cases[] = {
        {false, Halo::shown, GREEN, RED, RED}, {false, Halo::hidden, GREEN, GREEN, GREEN},
        {false, Halo::cutOut, GREEN, 0, 0},    {true, Halo::shown, 0, GREEN, RED},
        {true, Halo::hidden, 0, GREEN, 0},     {true, Halo::cutOut, 0, GREEN, 0},
    };
    // The three points lie 2 outside the box, 1 inside its edge and in its middle, which is too
    // deep for an inner halo of 6.
    for (const auto& one : cases) {
        box->filter(Filter::halo({{}, GREEN, 1, {{6, 6}}, 10, one.inner, one.object}));
        EXPECT_THAT(seen(38, 50), IsColour(one.outside)) << one.inner << one.object;
        EXPECT_THAT(seen(41, 50), IsColour(one.edge)) << one.inner << one.object;
        EXPECT_THAT(seen(50, 50), IsColour(one.middle)) << one.inner << one.object;
    }
    for (const int rounds : {1, 3}) {
        box->filter(Filter::halo({{}, GREEN, 1, {{4, 0}, rounds}, 10}));
        // The box is 7 away from 33: one softening of 4 ends short of it, three get there. Nothing
        // spreads upwards, where the softening is 0.
        EXPECT_EQ(seen(33, 50) != 0, rounds == 3) << "each round softens further";
        EXPECT_EQ(seen(50, 38), 0);
    }
}

TEST_F(DrawingTest, AFilteredPictureIsKeptUntilSomethingInItChanges) {
    const auto group = show<Container>();
    const auto box = make<Quad>(20, 20, RED);
    group->add(box);
    group->filter(Filter::colours({0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 128, 0, 0, 0, 1, 0}));
    EXPECT_THAT(seen(5, 5), IsColour(0x00FF80));
    group->x(50);
    EXPECT_THAT(seen(55, 5), IsColour(0x00FF80));
    EXPECT_EQ(stage().drawCalls(), 1);
    // A change made while the group is hidden must also make the kept picture outdated, or the old
    // colour would return with it.
    group->visible(false);
    box->colour(0x400000);
    group->visible(true);
    EXPECT_THAT(seen(55, 5), IsColour(0x004080));
}

TEST_F(DrawingTest, ARenderTextureMasksOneObjectByAnother) {
    const auto content = make<Quad>(40, 40, RED), mask = make<Quad>(20, 40);
    mask->blendMode(Blend::maskInverted);
    const auto texture = RenderTexture::create(40, 40);
    texture->draw([&](Painter& painter) { painter.draw(make<Quad>(40, 40, BLUE)); });
    // The second draw starts from an empty texture; otherwise blue would remain at (30, 35),
    // outside the clip.
    texture->draw([&](Painter& painter) {
        painter.clip({0, 0, 40, 30});
        painter.draw(content);
        painter.draw(mask);
    });
    stage().colour(GREEN);
    show<Image>(texture);
    EXPECT_EQ(seen(10, 10), GREEN);
    EXPECT_EQ(seen(30, 10), RED);
    EXPECT_EQ(seen(30, 35), GREEN);
}

TEST_F(DrawingTest, TheGameStaysInItsViewportBelowTheFront) {
    // Ten stage units make one pixel here. The front is not scaled with them, so its quad spans
    // the whole window.
    stage().fit({25, 0, 50, 100}, 500, 1000);
    show<Quad>(5000, 5000, RED);
    stage().front().add(make<Quad>(100, 10, BLUE));
    EXPECT_EQ(seen(74, 50), RED);
    EXPECT_EQ(seen(75, 50), 0);
    stage().visible(false);
    EXPECT_EQ(seen(50, 50), 0);
    EXPECT_EQ(seen(50, 5), BLUE);
}

TEST_F(DrawingTest, OnlyChangesThatCanBeSeenAreDrawn) {
    const auto box = show<Quad>(10, 10), hidden = show<Quad>(10, 10);
    hidden->visible(false);
    stage().drawUnseen(true);
    step();
    // None of this can be seen: x is 0 already, one quad is hidden and the new one is not on the
    // stage.
    box->x(0);
    hidden->x(5);
    hidden->colour(RED);
    make<Quad>(1, 1)->x(5);
    step();
    EXPECT_EQ(stage().framesDrawn(), 1);
    box->x(1);
    step();
    EXPECT_EQ(stage().framesDrawn(), 2);
}

TEST_F(DrawingTest, MakesNoRoomForFramesThatNobodyDraws) {
    const auto pagesInMemory = [] { // Of 4 KiB each.
        long all = 0, resident = 0;
        std::ifstream("/proc/self/statm") >> all >> resident;
        return resident;
    };
    // The first capture takes what drawing needs anyway before the memory is measured. The bound
    // of 10000 pages is about 39 MiB.
    stage().capture();
    const long before = pagesInMemory();
    for (int battle = 0; battle < 8; ++battle) stage().dropSentPictures();
    EXPECT_LT(pagesInMemory() - before, 10000);
}

TEST_F(DrawingTest, AKeptPictureInsideAChangingOneStaysKeptAtAnyScale) {
    struct Counting : Quad {
        using Quad::Quad;
        void render(Painter& painter) override { ++drawn, Quad::render(painter); }
        int drawn = 0;
    };
    const auto group = show<Container>();
    const auto inner = make<Counting>(33, 20);
    group->add(inner);
    for (const auto& object : {Ref<DisplayObject>(group), Ref<DisplayObject>(inner)})
        object->filter(Filter::blur(1, 0));
    for (int units = 101; units < 140; ++units) {
        stage().fit({0, 0, 100, 100}, units, units);
        stage().capture();
        inner->drawn = 0;
        // Moving the inner object redraws the group's picture, but the inner one's own kept
        // picture is used again. The scales from 100 / 101 to 100 / 139 place it between whole
        // pixels.
        inner->x(units % 7);
        stage().capture();
        EXPECT_EQ(inner->drawn, 0) << units;
    }
}

TEST_F(DrawingTest, APictureLargerThanTheCardTakesIsDrawnCoarser) {
    const auto image = show<Image>(plainTexture(40000, 2, RED));
    image->width(100);
    EXPECT_EQ(seen(99, 1), RED);
}

} // namespace
} // namespace zizod
