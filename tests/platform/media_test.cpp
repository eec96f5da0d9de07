/*
 * Checks sound, video and pictures with files that `ffmpeg` makes on the spot, so that program
 * must be installed. `made` creates a file, and `load` and `play` hand it to the platform code;
 * `heard` collects the video's events in order. Time moves only through the loop's `step`.
 */
#include "platform/loop.h"
#include "platform/sound.h"
#include "platform/temporary_storage.h"
#include "platform/video.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

struct Media : testing::Test {
    Media() { ::setenv("SDL_AUDIODRIVER", "dummy", 1); }

    std::string made(const std::string& name, const std::string& recipe) {
        const std::string path = storage.path() / name;
        // The recipe goes into the command as it is, so it can also carry options, such as a
        // second input or a number of frames.
        EXPECT_EQ(std::system(("ffmpeg -nostdin -v error -f lavfi -i " + recipe + " " + path).c_str()), 0);
        return path;
    }
    Ref<Sound> load(const std::string& path) {
        // The outer optional tells an answer that hasn't come, which makes `value` throw, from an
        // empty `Sound`, the answer for a broken file.
        std::optional<Ref<Sound>> loaded;
        Sound::load(scope, path, [&](Ref<Sound> sound) { loaded = sound; });
        Loop::get().step(0);
        return loaded.value();
    }
    Ref<Video> play(const std::string& path) {
        const auto video = make<Video>(path);
        for (const char* type : {"started", "ended"})
            video->addEventListener(scope, type, [this, type] { heard.push_back(type); });
        return video;
    }

    TemporaryStorage storage;
    Scope scope;
    std::vector<std::string> heard;
};

TEST_F(Media, SoundsOfAnyFormatKeepTheirLengthAndBrokenOnesAreNone) {
    for (const char* name : {"a.wav", "a.ogg", "a.mp3"})
        EXPECT_NEAR(load(made(name, "sine=r=22050:d=0.5"))->seconds(), 0.5, 0.02) << name;
    files::write(storage.path() / "broken.ogg", "OggS and nonsense");
    EXPECT_FALSE(load(storage.path() / "broken.ogg"));
    EXPECT_FALSE(load("missing.ogg"));
}

TEST_F(Media, AnOldVoiceLeavesTheNextOneOnItsChannelAlone) {
    // Ten seconds of two channels, long enough that neither sound ends by itself during the test.
    constexpr size_t tenSeconds = 20 * mixer::RATE;
    const auto old = make<Sound>(Samples(tenSeconds))->play(1);
    ASSERT_TRUE(old && old->playing());
    old->stop();
    const auto next = make<Sound>(Samples(tenSeconds))->play(1);
    // The old voice is stopped a second time after its channel may have passed on; that must not
    // silence the new owner.
    old->stop();
    EXPECT_TRUE(next->playing());
    next->stop();
}

TEST_F(Media, AVideoFollowsTheClockButNotWhilePaused) {
    const auto video = play(made("a.mp4", "color=red:s=50x30:r=10:d=1 -f lavfi -i sine=d=1"));
    Bitmap picture;
    Loop::get().step(0);
    ASSERT_TRUE(video->picture(picture));
    EXPECT_EQ(picture.width, 50);
    // Compression changes colours slightly, so only the upper four bits of each colour are
    // compared. Red lies in the lowest byte.
    EXPECT_EQ(picture.pixels.back() & 0xFFF0F0F0, 0xFF0000F0);
    Loop::get().step(0.05);
    // At ten pictures a second, 0.05 s brings no new one.
    EXPECT_FALSE(video->picture(picture));

    video->paused(true);
    Loop::get().step(5);
    video->paused(false);
    // The five paused seconds don't count: 0.05 and 0.9 make 0.95 s, just short of the end.
    Loop::get().step(0.9);
    EXPECT_TRUE(video->picture(picture));
    EXPECT_THAT(heard, ElementsAre("started"));
    for (int frame = 0; frame < 3; ++frame) Loop::get().step(0.1);
    video->restart();
    Loop::get().step(0);
    EXPECT_THAT(heard, ElementsAre("started", "ended", "started"));
}

TEST_F(Media, AMissingVideoStartsAndEnds) {
    const auto video = play("missing.mp4");
    for (int frame = 0; frame < 3; ++frame) Loop::get().step(0.1);
    // Whoever waits for the end of a video gets it even when there is no file.
    EXPECT_THAT(heard, ElementsAre("started", "ended"));
}

TEST_F(Media, PictureFilesOfOtherWritersAreRead) {
    const auto pixel = [&](const char* name, const std::string& colour) {
        return readPicture(*files::read(made(name, "color=" + colour + ":s=16x16,format=rgba -frames 1"))).pixels[0];
    };
    EXPECT_EQ(pixel("a.jpg", "blue") & 0xFFF0F0F0, 0xFFF00000);
    // Half-transparent red, 0xFF at alpha 0x80, comes out as 0x80: colours are multiplied by their
    // alpha on reading.
    EXPECT_EQ(pixel("a.png", "0xFF000080"), 0x80000080);
}

} // namespace
} // namespace zizod
