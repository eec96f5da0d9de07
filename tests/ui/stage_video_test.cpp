#include "platform/files.h"
#include "shell/assets.h"
#include "ui/screen_fixture.h"
#include "ui/simple_stage_video.h"

namespace zizod {
namespace {

using StageVideo = ScreenFixture;

TEST_F(StageVideo, ItStartsAndEndsOnce) {
    std::string heard;
    const auto video = make<SimpleStageVideo>(
        files::locate(Assets::getVideoPath()), [&] { heard += "start "; }, [&] { heard += "stop "; });
    stage().front().add(video);
    pass(0.1);
    EXPECT_EQ(heard, "start ");
    for (int frame = 0; frame < 6; ++frame) step(10);
    EXPECT_EQ(heard, "start stop ");
    video->dispose();
}

} // namespace
} // namespace zizod
