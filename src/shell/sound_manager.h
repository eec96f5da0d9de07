#pragma once

#include "shell/sound_static_final.h"

#include <string>

namespace zizod {

/// Plays one music, endless unless asked otherwise, and any number of short effects, by their names in the sound
/// folder. An effect is loaded at its first use and kept; a file that is missing is silence. Volumes run from 0 to 1
/// and are kept in the local store.
class SoundManager {
public:
    /// Starts in the next frame, or after `delay` seconds of the frame clock.
    static void addEffectMusic(const std::string& name, double delay = 0);
    /// Loads an effect ahead, so that its first use doesn't come late.
    static void preload(const std::string& name);

    /// The music that is already playing goes on undisturbed.
    static void PlayBackGroundMusic(const std::string& name, bool endless = true);
    static void stopBackGroundMusic();
    /// The music that was asked for last; empty when it has been stopped.
    static const std::string& bgMusicPath();
    /// Stops the music and mutes everything else, without storing that.
    static void StopMusic();

    /// Scales music and effects alike.
    static void setStageVolume(double volume, bool write = true);
    static void setBackGroundVolume(double volume, bool write = true);
    static double getBackGroundVolume();
    /// Effects that are already playing keep their volume.
    static void setEffectVolume(double volume, bool write = true);
    static double getEffectVolume();
    /// What the local store holds under one of the three keys; 1 when it holds nothing.
    static double readVolume(const std::string& key);
};

} // namespace zizod
