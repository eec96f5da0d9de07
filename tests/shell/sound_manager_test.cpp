/*
 * Plays silent sounds of known length through SoundManager and reads from the mixer what is
 * playing and how loudly. A test first ships its files, then asks for them by name, then compares
 * the pairs from heard(). SoundManager and the mixer are shared by the whole process, so the
 * fixture stops and resets them after each test.
 */
#include "shell/sound_manager.h"

#include "platform/run_until.h"
#include "platform/sound.h"
#include "shell/shell_fixture.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;
using testing::Pair;
using testing::UnorderedElementsAre;

/// Sounds are told apart by their length. The device plays in real time, so they are long; and files are kept for
/// the whole process, so each test has names of its own.
class Sounds : public ShellFixture {
public:
    ~Sounds() override {
        SoundManager::stopBackGroundMusic();
        SoundManager::setBackGroundVolume(1);
        SoundManager::setEffectVolume(1);
        for (const auto& channel : mixer::playing()) channel.voice->stop();
    }

    static void shipSound(const std::string& name, double seconds) {
        ship(Assets::getSoundPath(name), "");
        // ffmpeg writes over the file that ship() has just made; -y permits that without a
        // question, and -nostdin keeps it from reading the terminal.
        const std::string command = "ffmpeg -nostdin -v error -y -f lavfi -i anullsrc=r=8000 -f wav -t " +
                                    std::to_string(seconds) + " " + files::locate(Assets::getSoundPath(name)).string();
        ASSERT_EQ(std::system(command.c_str()), 0);
    }

    /// Length and volume of all that plays, once what was asked for has loaded.
    static std::vector<std::pair<int, double>> heard() {
        // Lengths are rounded to whole seconds, so sounds that must be told apart need to differ
        // by about a second.
        pass(0.1);
        std::vector<std::pair<int, double>> all;
        if (const Music* music = mixer::music()) all.emplace_back(std::lround(music->seconds()), music->volume());
        for (const auto& [sound, voice] : mixer::playing())
            all.emplace_back(std::lround(sound->seconds()), voice->volume());
        return all;
    }
};

TEST_F(Sounds, OnlyTheMusicThatWasAskedForLastPlays) {
    shipSound("town", 1);
    shipSound("fight", 2);
    shipSound("boss", 3);
    for (const char* name : {"town", "fight", "town"}) SoundManager::PlayBackGroundMusic(name);
    ASSERT_THAT(heard(), ElementsAre(Pair(1, 1)));

    const Music* music = mixer::music();
    for (const char* name : {"town", ""}) SoundManager::PlayBackGroundMusic(name);
    EXPECT_EQ(mixer::music(), music) << "the music that plays doesn't start again";

    for (const char* name : {"boss", "fight"}) SoundManager::PlayBackGroundMusic(name);
    EXPECT_THAT(heard(), ElementsAre(Pair(2, 1)));

    // A name without a file still ends the music that was playing.
    SoundManager::PlayBackGroundMusic("missing");
    EXPECT_THAT(heard(), ElementsAre());
}

TEST_F(Sounds, MusicEndsByItselfWhereItIsAskedToPlayOnce) {
    shipSound("title", 0.1);
    SoundManager::PlayBackGroundMusic("title", false);
    ASSERT_TRUE(mixer::music());
    EXPECT_TRUE(runUntil([] { return !mixer::music(); }));
}

TEST_F(Sounds, AVolumeReachesTheMusicAtOnceAndEffectsAsTheyStart) {
    shipSound("theme", 1);
    shipSound("gong", 30);
    SoundManager::PlayBackGroundMusic("theme");
    SoundManager::addEffectMusic("gong");
    SoundManager::addEffectMusic("gong");
    // The last argument holds this gong back: it is absent from the first list and present after
    // another second.
    SoundManager::addEffectMusic("gong", 1);
    EXPECT_THAT(heard(), UnorderedElementsAre(Pair(1, 1), Pair(30, 1), Pair(30, 1)));

    SoundManager::setBackGroundVolume(0);
    SoundManager::setEffectVolume(0.5);
    // By now the one-second theme has played past its length, so it repeats. It stays listed at
    // volume 0, and only the late gong has 0.5.
    pass(1);
    EXPECT_THAT(heard(), UnorderedElementsAre(Pair(1, 0), Pair(30, 1), Pair(30, 1), Pair(30, 0.5)));
}

// Values are held within 0 and 1 and rounded: -1 gives 0, 0.33 gives 0.3 and 7 gives 1. A volume
// that was never set reads as 1.
TEST_F(Sounds, VolumesAreStoredInTenths) {
    EXPECT_EQ(SoundManager::readVolume("EffectVolume"), 1);
    for (const auto& [given, stored] : {std::pair{-1.0, 0.0}, {0.33, 0.3}, {7.0, 1.0}}) {
        SoundManager::setEffectVolume(given);
        EXPECT_DOUBLE_EQ(SoundManager::readVolume("EffectVolume"), stored);
    }
}

} // namespace
} // namespace zizod
