#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/ref.h"
#include "base/scope.h"

struct Mix_Chunk;

namespace zizod {

/// One playing of a sound. It plays on to its end when nobody holds it.
class Voice : public Counted {
public:
    Voice(int channel, double volume) : channel_(channel), volume_(volume) {}

    void stop();
    void paused(bool on);
    bool playing() const;

    /// From 0 to 1.
    double volume() const { return volume_; }
    void volume(double value);

private:
    int channel_;
    double volume_;
};

/// Stereo samples, left and right in turn, at `mixer::RATE`.
using Samples = std::vector<int16_t>;

/// A sound in memory, played any number of times at once.
class Sound : public Counted {
public:
    explicit Sound(Samples samples);
    ~Sound() override;

    /// Reads an Ogg, MP3 or WAV file. `done` comes later, with an empty reference when the file is missing or broken.
    static Task load(Scope& scope, std::string location, std::function<void(Ref<Sound>)> done);

    /// Empty without a device or a free voice.
    Ref<Voice> play(double volume);

    double seconds() const;

private:
    Samples samples_;
    Mix_Chunk* chunk_ = nullptr;
};

/// A long piece. It is read from its file while it plays, so its length costs no memory.
/// One plays at a time: the next silences the one before, and nobody hears what nobody holds.
class Music : public Counted {
public:
    /// Plays an Ogg, MP3 or WAV file, once or over and over. Empty without a device, or when it is missing or broken.
    static Ref<Music> play(const std::string& location, double volume, bool endless);
    ~Music() override;

    double volume() const { return volume_; }
    void volume(double value);
    double seconds() const;

private:
    void* music_ = nullptr; ///< A Mix_Music. What the struct behind that is called depends on the mixer's version.
    double volume_ = 0;
};

namespace mixer {

constexpr int RATE = 44100;

/// Whether there is a device; the first call opens it.
bool available();

/// Scales the music and all voices, from 0 to 1.
void volume(double master);
double volume();

/// What a channel of the device plays.
struct Channel {
    Ref<Sound> sound;
    Ref<Voice> voice;
};

/// The channels that haven't come to the end of their sound.
std::vector<Channel> playing();

/// The music that plays; null for none.
const Music* music();

} // namespace mixer
} // namespace zizod
