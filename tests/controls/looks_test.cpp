/*
 * Checks how controls lay themselves out, keep values within their ends, and cut, mask and
 * recolour pictures. The tests build them from plain quads of round sizes, so that each expected
 * rectangle can be worked out by hand. A step often stands between a setter and its check, because
 * layout waits for a frame.
 */
#include "controls/clip_image.h"
#include "controls/color_matrix.h"
#include "controls/control_fixture.h"
#include "controls/display_group.h"
#include "controls/numeric_stepper.h"
#include "controls/pixel_mask_display_object.h"
#include "controls/progress_bar.h"
#include "controls/slider.h"
#include "controls/text_input.h"

namespace zizod {
namespace {

using Layout = ControlFixture;
using Values = ControlFixture;
using Pictures = ControlFixture;

// Lets a test watch layout passes and ask for them. onLayout must be set before the first pass, as
// calling an empty std::function throws.
struct Probe : Control {
    using Control::invalidate;
    void layout() override { onLayout(); }
    std::function<void()> onLayout;
};

TEST_F(Layout, RunsOnceForManyChangesParentsFirstAndNeverHangs) {
    std::string order;
    const auto child = make<Probe>(), parent = make<Probe>();
    child->onLayout = [&] { order += "c"; };
    parent->onLayout = [&] {
        order += "p";
        child->width(parent->width());
    };
    parent->add(child);
    parent->size(10, 20);
    put(parent);
    step();
    EXPECT_EQ(order, "pc");

    int rounds = 0;
    // This child asks for a new layout whenever it gets one and would never come to rest. The
    // count shows that one step gives up after ten rounds.
    child->onLayout = [&] {
        ++rounds;
        child->invalidate();
    };
    child->invalidate();
    step();
    EXPECT_EQ(rounds, 10);
}

TEST_F(Values, StayBetweenTheEndsAndTellEachChange) {
    const auto bar = make<ProgressBar>();
    const auto fill = make<Quad>(0, 0);
    bar->backgroundSkin(make<Quad>(106, 26));
    bar->fillSkin(fill);
    bar->insets(3, 3, 3, 3);
    listen(put(bar), {"change"});
    bar->maximum(200);
    bar->value(50);
    bar->value(50);
    step();
    EXPECT_EQ(heard(), "change");
    // The insets leave 100 by 20 of the skin's 106 by 26, and 50 of 200 fills a quarter of the
    // width, 25.
    EXPECT_EQ(fill->bounds(), (Rect{3, 3, 25, 20}));

    bar->vertical(true);
    step();
    // Upright, a quarter of the 20 is 5, and the fill stands on the bottom: 3 + 20 - 5 = 18.
    EXPECT_EQ(fill->bounds(), (Rect{3, 18, 100, 5}));
    bar->maximum(0);
    step();
    EXPECT_EQ(bar->value(), 0);
    EXPECT_FALSE(fill->visible());
}

TEST_F(Values, AClippedBarCutsItsFill) {
    const auto bar = make<ClipProgressBar>();
    const auto fill = make<Image>(plainTexture(50, 10));
    bar->backgroundSkin(make<Quad>(100, 20));
    bar->fillSkin(fill);
    // Layout has to give the fill its size even from here, where multiplying its present width
    // would stay at 0.
    fill->scale(0);
    bar->value(0.25);
    put(bar);
    EXPECT_EQ(fill->bounds(), (Rect{0, 0, 25, 20}));
    EXPECT_EQ(fill->corners()[3], (Vertex{25, 20, 0.25, 1}));
}

TEST_F(Values, AStepperStepsOnceForATapAndOnWhileHeld) {
    const auto stepper = make<NumericStepper>();
    const auto less = plainButton(), more = plainButton();
    const auto field = make<TextInput>();
    stepper->parts(less, more, field);
    stepper->size(300, 50);
    stepper->maximum(8);
    put(stepper);
    tapOn(less);
    tapOn(more);
    pass(1);
    EXPECT_EQ(field->text(), "1");

    sendTouch(Phase::began, centreOf(more));
    // Two seconds are enough to climb to the maximum of 8 and stop there, so the tap on less ends
    // at 7.
    pass(2);
    sendTouch(Phase::ended, centreOf(more));
    tapOn(less);
    tapOn(field);
    EXPECT_EQ(field->text(), "7");
    EXPECT_FALSE(field->focused());
}

TEST_F(Values, ASliderFollowsTheFinger) {
    const auto slider = make<Slider>();
    const auto thumb = make<Quad>(20, 20);
    slider->parts(make<Quad>(220, 20), thumb);
    slider->maximum(100);
    put(slider);
    // The thumb can travel 220 - 20 = 200, so 150 across makes 75 of 100. The 300 downwards leave
    // the slider without letting go of the thumb.
    dragBy({10, 10}, {150, 300});
    EXPECT_DOUBLE_EQ(slider->value(), 75);
    EXPECT_DOUBLE_EQ(thumb->x(), 150);
}

TEST_F(Pictures, AClipCutsAnImageInItsParentsUnits) {
    const auto image = make<ClipImage>(plainTexture(40, 20));
    image->scale(2);
    image->clipRect(Rect{20, 10, 100, 10});
    // At scale 2 the image is 80 wide, so only 60 remain to the right of x = 20. The corner below
    // is in unscaled units: 20 / 2 = 10, a quarter of the texture's 40.
    EXPECT_EQ(image->bounds(), (Rect{20, 10, 60, 10}));
    EXPECT_EQ(image->corners()[0], (Vertex{10, 5, 0.25, 0.25}));
    image->clipRect(Rect{500, 0, 10, 10});
    EXPECT_TRUE(image->bounds().empty());
    image->clipRect(std::nullopt);
    EXPECT_EQ(image->bounds(), (Rect{0, 0, 80, 40}));
}

TEST_F(Pictures, ADisplayGroupShowsOneSetAndOwnsThemAll) {
    const auto first = make<Quad>(1, 1), second = make<Quad>(1, 1), third = make<Quad>(1, 1);
    const auto group = put(make<DisplayGroup>(std::vector<DisplayGroup::Set>{{first}, {second, third}}));
    group->select(1);
    listen(second, {"removedFromStage"});
    group->select(1);
    EXPECT_EQ(heard(), "");
    EXPECT_THAT(group->children(), testing::ElementsAre(second, third));
    EXPECT_FALSE(group->select(2));
    EXPECT_EQ(group->count(), 0);
    EXPECT_EQ(group->currentIndex(), 2);
    group->dispose();
    // The set with first left the stage at select(1), so the group must also dispose of what it
    // does not show.
    EXPECT_TRUE(first->disposed() && third->disposed());
}

TEST_F(Pictures, APixelMaskShowsWhatItsMaskCoversAndFollowsIt) {
    // Samples one pixel in each half of the 100 wide picture, on a row inside its 20 of height.
    // The last pixel of the capture lies beyond both quads and gives the colour of the bare stage.
    const auto shown = [] {
        const Bitmap picture = Stage::get().capture();
        const auto lit = [&](int x) { return picture.pixels[10 * picture.width + x] != picture.pixels.back(); };
        return std::pair{lit(10), lit(90)};
    };
    const auto masked = put(make<PixelMaskDisplayObject>());
    const auto mask = make<Quad>(50, 20);
    masked->maskObject(mask);
    EXPECT_EQ(shown(), std::pair(false, false));
    masked->masked(make<Quad>(100, 20, 0xFFFFFF));
    EXPECT_EQ(shown(), std::pair(true, false));
    mask->x(50);
    EXPECT_EQ(shown(), std::pair(false, true));
    masked->inverted(true);
    EXPECT_EQ(shown(), std::pair(true, false));
    EXPECT_THROW(masked->maskObject(make<Quad>(0, 5)), std::invalid_argument);
}

TEST(ColorMatrices, GiveTheKnownRedRow) {
    // Inputs are held to limits: a brightness of 150 counts as 100, a hue of 270 as 180, and NAN
    // leaves its part unchanged. In the last case contrast -10 adds 63.5 * 0.1 = 6.35 to the -40
    // of brightness, which makes -33.65, so an earlier offset is not multiplied by a later gain.
    const std::pair<ColorMatrix, std::array<double, 5>> cases[] = {
        {ColorMatrix().adjustSaturation(-100), {0.3086, 0.6094, 0.082, 0, 0}},
        {ColorMatrix().adjustSaturation(100), {3.0742, -1.8282, -0.246, 0, 0}},
        {ColorMatrix().adjustContrast(100), {11, 0, 0, 0, -635}},
        {ColorMatrix().adjustContrast(10.5), {1.13, 0, 0, 0, -8.255}},
        {ColorMatrix().adjustContrast(-100), {0, 0, 0, 0, 63.5}},
        {ColorMatrix().adjustHue(270), {-0.574, 1.43, 0.144, 0, 0}},
        {ColorMatrix().tint(0xFF0000, 50), {0.5, 0, 0, 0, 127.5}},
        {ColorMatrix().adjustColor(150, NAN, NAN, NAN), {1, 0, 0, 0, 100}},
        {ColorMatrix().adjustBrightness(-40).adjustSaturation(-40).adjustContrast(-10),
         {0.651096, 0.219384, 0.02952, 0, -33.65}},
    };
    for (const auto& [matrix, red] : cases) {
        const auto rows = matrix.to20Array();
        EXPECT_THAT(std::vector(rows.begin(), rows.begin() + 5), testing::Pointwise(testing::DoubleNear(1e-6), red));
    }
    EXPECT_EQ(ColorMatrix().tint(0xFF0000, 50).toString(), "ColorMatrix [ 0.5 , 0 , 0 , 0 , 127.5 , 0 , 0.5 , 0 , 0 , "
                                                           "0 , 0 , 0 , 0.5 , 0 , 0 , 0 , 0 , 0 , 1 , 0 , 0 , 0 , "
                                                           "0 , 0 , 1 ]");
}

} // namespace
} // namespace zizod
