/*
 * Checks that the rendered art can be found and read by the client's own loaders, both figures and
 * pictures.
 */
#include "platform/run_until.h"
#include "shell/assets.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/screen_fixture.h"

namespace zizod {
namespace {

/// What tools/art renders is what the client can read.
using ArtPack = ScreenFixture;

TEST_F(ArtPack, AFigureLoadsAndStandsOnItsOrigin) {
    // Both ways of loading a figure are tried. The lower edge of its bounds must fall on y 0,
    // within one unit, so that a figure stands where it is placed.
    for (const bool byAtlas : {true, false}) {
        SkeletalAnimation::useTextureAtlas = byAtlas;
        const auto figure = show<SkeletalLoader>();
        figure->skeletonId(byAtlas ? 11001 : 11002);
        pass(0.2);

        const Rect bounds = figure->bounds();
        EXPECT_GT(bounds.height, 500);
        EXPECT_NEAR(bounds.y + bounds.height, 0, 1);
    }
    // The switch is static and would carry over into later tests.
    SkeletalAnimation::useTextureAtlas = true;
}

// Pictures are queued first and looked up only after load has reported back.
TEST_F(ArtPack, PicturesAreFoundByTheNumbersOfTheWorld) {
    Assets::enqueueSkillName();
    Assets::enqueueBg("bg_10011_31");
    bool loaded = false;
    Assets::load(scope, [&] { loaded = true; });
    ASSERT_TRUE(runUntil([&] { return loaded; }));
    EXPECT_TRUE(Assets::getIconPath(40001));
    EXPECT_TRUE(Assets::getSkillName(60019));
    EXPECT_TRUE(Assets::getBattleBg(31));
    EXPECT_TRUE(Assets::getHeroIconPath(1));
    for (const bool big : {false, true})
        for (const bool grey : {false, true}) EXPECT_TRUE(Assets::getHeroIconPath(11001, big, grey)) << big << grey;
}

} // namespace
} // namespace zizod
