/*
 * Keeps the music layers and decides which one is heard. Setting, muting or switching changes the
 * stored state, and UpdateBgmStates then walks all layers and fades each towards its volume or
 * silence. The map is sorted by id, so with clips in both, Sim (99) is heard and LoginBGM (999) is
 * silent until Sim is muted.
 */
#include "framework/audio/AudioManager.h"

#include "framework/audio/AudioConfig.h"
#include "framework/audio/AudioSourcePool.h"
#include "platform/host/Host.h"
#include "platform/host/Preferences.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

namespace Vornet {

using namespace Platform;

namespace {

constexpr std::string_view MusicSwitch = "IsBgmEnabled";
constexpr int MusicPriority = 0;

/// One layer of music. Its source runs on while it is silent, so that it comes back where it would have been.
struct AudioBgmLayerState {
    Link<SoundSource> Source;
    Link<SoundClip> AudioClip;
    float Volume = 1;
    bool IsMuted = false;
    Tween FadeTweener;
    float FadeTarget = 0;

    /// A fade that is already on its way there isn't begun again.
    void FadeTo(float volume, float fadeTime)
    {
        // A fade time of zero always gets through, so switching music off cuts short even a fade
        // that is already heading for silence.
        if (FadeTweener.IsAlive() && FadeTarget == volume && fadeTime > 0)
            return;
        FadeTweener.Stop();
        FadeTarget = volume;
        FadeTweener = FadeVolume(*Source, volume, fadeTime);
    }

    void BeginClip()
    {
        // A fade left running would go on changing the volume, and FadeTo could take it for the
        // one it is about to start. From volume 0 the new clip then fades in.
        FadeTweener.Stop();
        Source->Clip = AudioClip.Get();
        Source->Volume = 0;
        Source->Priority = MusicPriority;
        Source->Loop = true;
        Source->Play();
    }
};

struct Music {
    std::map<AudioBgmLayerId, AudioBgmLayerState> Layers;
};

/// The first layer that has a clip and isn't muted is heard; all others fade out.
void UpdateBgmStates(float fadeTime)
{
    bool mayPlay = AudioManager::IsBgmEnabled();
    for (auto& [id, layer] : RunState<Music>().Layers) {
        if (!layer.Source) // the run is ending
            continue;
        // A layer that isn't heard skips the clip check below, so a clip set meanwhile begins only
        // when its turn comes.
        if (!mayPlay || layer.IsMuted) {
            layer.FadeTo(0, fadeTime);
            continue;
        }
        if (layer.Source->Clip.Get() != layer.AudioClip.Get() || !layer.Source->IsPlaying())
            layer.BeginClip();
        // A layer without a clip leaves mayPlay set, and the next one gets its chance.
        if (layer.AudioClip) {
            layer.FadeTo(layer.Volume, fadeTime);
            mayPlay = false;
        }
    }
}

} // namespace

bool AudioManager::IsBgmEnabled()
{
    // Music counts as on until a choice has been stored.
    return Host::Current().Preferences().GetInt(MusicSwitch, 1) == 1;
}

void AudioManager::SetBgmEnabled(bool enabled)
{
    Host::Current().Preferences().SetInt(MusicSwitch, enabled ? 1 : 0);
    UpdateBgmStates(0);
}

void AudioManager::SetBgmLayer(AudioBgmLayerId id, AudioClipName name, float fadeTime, float volume)
{
    SetBgmLayer(id, AudioConfig::Instance().GetAudioClip(name), fadeTime, volume);
}

void AudioManager::SetBgmLayer(AudioBgmLayerId id, SoundClip* clip, float fadeTime, float volume)
{
    const auto [entry, isNew] = RunState<Music>().Layers.try_emplace(id);
    AudioBgmLayerState& layer = entry->second;
    if (isNew) {
        layer.Source = AudioSourcePool::Get();
        layer.Volume = volume;
    }
    // Setting the same clip again must not disturb a layer that isn't muted; on a muted one it
    // goes on, to unmute it.
    if (layer.AudioClip == clip && !layer.IsMuted)
        return;

    layer.AudioClip = clip;
    layer.IsMuted = false;
    UpdateBgmStates(fadeTime);
}

void AudioManager::MuteBGM(AudioBgmLayerId id, float fadeTime)
{
    auto& layers = RunState<Music>().Layers;
    const auto entry = layers.find(id);
    // Only the change to muted starts an update, which also lets the next layer in line fade in
    // over the same time.
    if (entry != layers.end() && !std::exchange(entry->second.IsMuted, true))
        UpdateBgmStates(fadeTime);
}

} // namespace Vornet
