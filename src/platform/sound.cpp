/*
 * Plays short sounds and one long piece of music through SDL_mixer. Both go through a single
 * Device, opened at first use, whose table holds the sound and the voice that each channel played
 * last. A Voice knows its channel by number and acts on it just while the table still names that
 * voice, so an old one can't disturb its successor. For music the device keeps a bare pointer,
 * which the piece clears when it dies.
 */
#include "platform/sound.h"

#include "platform/files.h"
#include "platform/loop.h"
#include "platform/media_stream.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <future>

namespace zizod {
namespace {

constexpr int VOICES = 32;

/// The sound card, and what each of its channels played last. A sound is held here so that it can play to its end.
struct Device {
    Device() {
        // Has to come before the start, when SDL would otherwise put in its own handlers for
        // interrupt and terminate signals.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
               Mix_OpenAudioDevice(mixer::RATE, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
        if (open) Mix_AllocateChannels(VOICES);
        if (!open) logLine(std::string("No sound: ") + SDL_GetError());
    }
    ~Device() {
        if (open) Mix_CloseAudio();
    }

    std::array<mixer::Channel, VOICES> channels;
    Music* music = nullptr;
    bool open = false;
};

double masterVolume = 1;

Device& device() {
    static Device one;
    return one;
}

int mixerLevel(double volume) { return toWhole(std::clamp(volume, 0.0, 1.0) * masterVolume * MIX_MAX_VOLUME + 0.5); }

Samples readSound(const Path& path, const std::string& name) {
    const auto file = files::read(path);
    if (!file) throw std::runtime_error(name + ": no such file");
    return decodeSound(*file, name);
}

// get() throws here what went wrong on the decoding thread; it becomes a log line and an empty
// reference.
Ref<Sound> soundOf(std::future<Samples>& decoding) {
    try {
        return make<Sound>(decoding.get());
    } catch (const std::exception& error) {
        logLine(error.what());
        return {};
    }
}

} // namespace

bool Voice::playing() const { return device().channels[channel_].voice == this && Mix_Playing(channel_); }

void Voice::stop() {
    if (playing()) Mix_HaltChannel(channel_);
}

void Voice::paused(bool on) {
    // A paused channel still counts as playing, which is what lets the resume through.
    if (playing()) on ? Mix_Pause(channel_) : Mix_Resume(channel_);
}

void Voice::volume(double value) {
    volume_ = value;
    if (playing()) Mix_Volume(channel_, mixerLevel(value));
}

Sound::Sound(Samples samples) : samples_(std::move(samples)) {}

Sound::~Sound() { Mix_FreeChunk(chunk_); }

Task Sound::load(Scope& scope, std::string location, std::function<void(Ref<Sound>)> done) {
    // Decoding may take several frames, so another thread does it. A stepped loop waits for the result.
    const auto decoding = std::make_shared<std::future<Samples>>(
        std::async(Loop::get().stepped() ? std::launch::deferred : std::launch::async, readSound,
                   files::locate(location), location));
    const auto task = std::make_shared<Task>();
    return *task = Loop::get().each(scope, Loop::Turn::outside, [=](double) {
        // A deferred future answers "deferred", not "timeout", so a stepped loop goes on at its
        // first poll and decodes inside get(), in the same frame on every run.
        if (decoding->wait_for(Ms(0)) == std::future_status::timeout) return;
        // Comes first, because the future can be emptied just once.
        task->finish();
        Loop::get().event([&] { done(soundOf(*decoding)); });
    });
}

Ref<Voice> Sound::play(double volume) {
    if (samples_.empty() || !mixer::available()) return {};
    const int channel = Mix_GroupAvailable(-1);
    if (channel < 0) return {};
    // Made at the first play and shared by all voices. It points into samples_ without a copy, so
    // these must not change or move afterwards.
    if (!chunk_) chunk_ = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(samples_.data()), samples_.size() * 2);
    // Set before the start, so that no sample is heard at the level of the channel's last voice.
    Mix_Volume(channel, mixerLevel(volume));
    if (Mix_PlayChannel(channel, chunk_, 0) < 0) return {};
    return (device().channels[channel] = {this, make<Voice>(channel, volume)}).voice;
}

double Sound::seconds() const { return samples_.size() / 2.0 / mixer::RATE; }

Ref<Music> Music::play(const std::string& location, double volume, bool endless) {
    if (!mixer::available()) return {};
    const auto music = make<Music>();
    Mix_Music* loaded = nullptr;
    if (SDL_RWops* file = SDL_RWFromFile(files::locate(location).c_str(), "rb"))
        music->music_ = loaded = Mix_LoadMUS_RW(file, 1);
    if (!loaded || Mix_PlayMusic(loaded, endless ? -1 : 1) < 0) {
        logLine(location + ": " + SDL_GetError());
        return {};
    }
    // Has to be set before the volume, which reaches the mixer just for the device's current
    // piece.
    device().music = music.get();
    music->volume(volume);
    return music;
}

Music::~Music() {
    // A piece may die after the next has begun, and must then leave that one's entry alone.
    if (device().music == this) device().music = nullptr;
    Mix_FreeMusic(static_cast<Mix_Music*>(music_));
}

void Music::volume(double value) {
    volume_ = value;
    if (device().music == this) Mix_VolumeMusic(mixerLevel(value));
}

double Music::seconds() const { return Mix_MusicDuration(static_cast<Mix_Music*>(music_)); }

const Music* mixer::music() { return Mix_PlayingMusic() ? device().music : nullptr; }

bool mixer::available() { return device().open; }

std::vector<mixer::Channel> mixer::playing() {
    std::vector<Channel> busy;
    for (const Channel& channel : device().channels)
        if (channel.voice && channel.voice->playing()) busy.push_back(channel);
    return busy;
}

double mixer::volume() { return masterVolume; }

void mixer::volume(double master) {
    masterVolume = std::clamp(master, 0.0, 1.0);
    // Setting each voice to its own, unscaled volume makes it work out its level again with the
    // new master.
    for (const auto& channel : device().channels)
        if (channel.voice) channel.voice->volume(channel.voice->volume());
    if (Music* music = device().music) music->volume(music->volume());
}

} // namespace zizod
