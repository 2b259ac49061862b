#pragma once

#include "framework/audio/AudioClipName.h"

namespace Platform {
class SoundClip;
class SoundSource;
} // namespace Platform

namespace Vornet {

struct AllSoundStopEvent { };

/// Music as a stack of layers of which one is heard, and sound effects on pooled sources. Fade times are seconds.
class AudioManager {
public:
    /// Joins the frame loop, where finished sounds go back to the pool.
    static void Initialize();

    // Music
    static bool IsBgmEnabled();
    static void SetBgmEnabled(bool enabled);

    /// Gives the layer its clip and unmutes it. The volume counts only when the layer is new.
    static void SetBgmLayer(AudioBgmLayerId id, AudioClipName name, float fadeTime, float volume);
    static void SetBgmLayer(AudioBgmLayerId id, Platform::SoundClip* clip, float fadeTime, float volume);
    static void MuteBGM(AudioBgmLayerId id, float fadeTime);

    // Sound effects
    static bool IsSoundEnabled();
    static void SetSoundEnabled(bool enabled); // off stops them all

    /// None while sound is off. Remember the source as a `Ref`, which goes dead when it is back in the pool.
    static Platform::SoundSource* PlaySound(AudioClipName name, bool loop = false, bool isAutoRecycle = true);
    static Platform::SoundSource* PlaySound(Platform::SoundClip* clip, bool loop = false, bool isAutoRecycle = true);

    /// Plays from the start on a scene's own source, which stays registered until it is stopped or gone.
    static void PlaySoundInScene(AudioClipName name, Platform::SoundSource& source, float volume, bool loop);
    static void PlaySoundInScene(Platform::SoundClip* clip, Platform::SoundSource& source, float volume, bool loop);

    // These ignore none, and a source on which no registered sound plays.
    static void StopSound(const Platform::SoundSource* source, float fadeOutTime = 0);
    static void MuteSound(const Platform::SoundSource* source, float fadeTime)
    {
        ChangeSoundVolume(source, 0, fadeTime);
    }
    static void UnMuteSound(const Platform::SoundSource* source, float volume, float fadeTime)
    {
        ChangeSoundVolume(source, volume, fadeTime);
    }
    static void ChangeSoundVolume(const Platform::SoundSource* source, float volume, float fadeTime);
    static bool IsSoundExist(const Platform::SoundSource* source);

    /// Leaves the music alone, and sends `AllSoundStopEvent`.
    static void StopAllSound();
};

} // namespace Vornet
