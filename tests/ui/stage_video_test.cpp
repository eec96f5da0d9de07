/*
 * Plays a video on the stage and notes its callbacks as words in one string, which checks their
 * number and their order at once.
 */
#include "platform/files.h"
#include "shell/assets.h"
#include "ui/screen_fixture.h"
#include "ui/simple_stage_video.h"

namespace zizod {
namespace {

using StageVideo = ScreenFixture;

TEST_F(StageVideo, ItEndsOnceUnlessPausedAndCanBePlayedAgain) {
    std::string heard;
    const auto video = make<SimpleStageVideo>(
        files::locate(Assets::getVideoPath()), [&] { heard += "start "; }, [&] { heard += "stop "; });
    const auto letAMinutePass = [] {
        // Six frames of 10 s make 60 s. While paused, even that must not bring a "stop".
        for (int frame = 0; frame < 6; ++frame) step(10);
    };
    stage().front().add(video);
    pass(0.1);
    video->togglePause();
    letAMinutePass();
    EXPECT_EQ(heard, "start ");

    video->togglePause();
    letAMinutePass();
    EXPECT_EQ(heard, "start stop ");
    EXPECT_FALSE(video->played());

    video->rePlay();
    pass(0.1);
    EXPECT_TRUE(video->played());
    EXPECT_EQ(heard, "start stop start ");
    video->dispose();
}

} // namespace
} // namespace zizod
