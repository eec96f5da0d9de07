#include "shell/sound_manager.h"

#include "base/log.h"
#include "display/frame_clock.h"
#include "platform/sound.h"
#include "shell/app_utils.h"
#include "shell/assets.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace zizod {
namespace {

using namespace SoundStaticFinal;
using Use = std::function<void(Sound&)>;

/// The store holds tenths, as a whole number.
constexpr int volumeSteps = 10;

/// A sound file that has been asked for. When its load is over and it has no sound, it is never tried again.
struct File {
    Ref<Sound> sound;
    Task loading;
    std::vector<Use> waiting;
};

/// Sound belongs to the device: the music plays on through a new sign-in.
struct Player {
    Player() { mixer::volume(SoundManager::readVolume(GLOBAL_VOLUME)); }

    double musicVolume = SoundManager::readVolume(BACKGROUND_VOLUME);
    double effectVolume = SoundManager::readVolume(EFFECT_VOLUME);
    std::string musicName;
    Ref<Music> music;
    std::map<std::string, File> files;
    Scope scope;
};

Player& player() {
    // Never destroyed: the mixer may be closed before it when the process ends.
    static union Lasting {
        Lasting() : held() {}
        ~Lasting() {}
        Player held;
    } lasting;
    return lasting.held;
}

void withSound(const std::string& name, Use use) {
    const auto [entry, isNew] = player().files.try_emplace(name);
    File& file = entry->second;
    if (file.sound) return use(*file.sound);
    if (isNew)
        file.loading = Sound::load(player().scope, Assets::getSoundPath(name), [&file, name](Ref<Sound> sound) {
            const auto waiting = std::exchange(file.waiting, {});
            file.sound = sound;
            if (!sound) return logLine("no find :" + name);
            for (const Use& step : waiting) step(*sound);
        });
    if (file.loading.active()) file.waiting.push_back(std::move(use));
}

double settled(double volume, const char* key, bool write) {
    volume = std::clamp(volume, 0.0, 1.0);
    if (write) AppUtils::writeLocalData(key, std::lround(volume * volumeSteps));
    return volume;
}

} // namespace

void SoundManager::addEffectMusic(const std::string& name, double delay) {
    if (name.empty() || !mixer::available()) return;
    after(player().scope, delay, [name] { withSound(name, [](Sound& sound) { sound.play(getEffectVolume()); }); });
}

void SoundManager::preload(const std::string& name) {
    if (mixer::available()) withSound(name, [](Sound&) {});
}

void SoundManager::PlayBackGroundMusic(const std::string& name, bool endless) {
    if (name.empty() || name == bgMusicPath()) return;
    stopBackGroundMusic();
    player().musicName = name;
    if (!mixer::available()) return;
    player().music = Music::play(Assets::getSoundPath(name), getBackGroundVolume(), endless);
    if (!player().music) logLine("no find :" + name);
}

void SoundManager::stopBackGroundMusic() {
    player().music = nullptr;
    player().musicName.clear();
}

const std::string& SoundManager::bgMusicPath() { return player().musicName; }

void SoundManager::StopMusic() {
    stopBackGroundMusic();
    setStageVolume(0, false);
}

void SoundManager::setStageVolume(double volume, bool write) {
    player(); // Its first use applies the stored volume, which must not come after this one.
    mixer::volume(settled(volume, GLOBAL_VOLUME, write));
}

void SoundManager::setBackGroundVolume(double volume, bool write) {
    player().musicVolume = settled(volume, BACKGROUND_VOLUME, write);
    if (player().music) player().music->volume(player().musicVolume);
}

double SoundManager::getBackGroundVolume() { return player().musicVolume; }

void SoundManager::setEffectVolume(double volume, bool write) {
    player().effectVolume = settled(volume, EFFECT_VOLUME, write);
}

double SoundManager::getEffectVolume() { return player().effectVolume; }

double SoundManager::readVolume(const std::string& key) {
    return std::clamp(AppUtils::readLocalWhole(key, volumeSteps) / double{volumeSteps}, 0.0, 1.0);
}

} // namespace zizod
