/*
 * Plays sound effects and keeps one list entry for each source in use. PlaySound borrows a source
 * from the pool, while PlaySoundInScene plays on one that the caller owns. The calls that stop,
 * fade or query a sound look its entry up by source. Once Initialize has run, a sweep after each
 * LateUpdate drops the entries that are over and gives their sources back. The list belongs to the
 * run state, as does the flag that keeps the sweep from being added twice.
 */
#include "framework/audio/AudioManager.h"

#include "framework/audio/AudioConfig.h"
#include "framework/audio/AudioSourcePool.h"
#include "framework/messages/MessageSystem.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "platform/host/Preferences.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

#include <algorithm>

namespace Vornet {

using namespace Platform;

namespace {

constexpr std::string_view SoundSwitch = "IsSoundEnabled";
constexpr float DefaultVolume = 1;
constexpr int SoundPriority = 1; // just after the music

/// One sound effect.
struct AudioSourceState {
    Ref<SoundSource> AudioSource;
    bool IsOfScene = false; // otherwise the source is the pool's
    bool IsAutoRecycle = false;
    bool IsStopping = false; // fading out: it no longer counts as registered
    Tween Tweener; // the last fade
};

struct SoundEffects {
    std::vector<AudioSourceState> States;
    bool IsInitialized = false;
};

std::vector<AudioSourceState>& States()
{
    return RunState<SoundEffects>().States;
}

// The result points into the list, so adding or recycling an entry makes it invalid. A null source
// finds nothing, even beside an entry whose own reference is empty.
AudioSourceState* Find(const SoundSource* source)
{
    const auto found = std::ranges::find_if(States(), [&](const auto& state) { return state.AudioSource == source; });
    return source && found != States().end() ? &*found : nullptr;
}

AudioSourceState* FindRegistered(const SoundSource* source)
{
    AudioSourceState* state = Find(source);
    return state && !state->IsStopping ? state : nullptr;
}

// The argument must be an element of the list, since its index comes from its address. The entry
// is moved out and erased first, so the reference must not be used again after the call.
void Recycle(AudioSourceState& state)
{
    const AudioSourceState ended = std::move(state);
    States().erase(States().begin() + (&state - States().data()));

    // An unfinished fade could otherwise go on writing the volume of a source that now plays
    // something else.
    ended.Tweener.Stop();
    if (!ended.AudioSource)
        return;
    if (ended.IsOfScene)
        ReleaseSource(*ended.AudioSource);
    else
        AudioSourcePool::Recycle(*ended.AudioSource);
}

template <class Test> void RecycleWhere(Test test)
{
    // Runs from the back because Recycle shifts the later entries down. Of three entries, erasing
    // number 1 moves number 2 into its place, but that one has been tested already.
    for (size_t i = States().size(); i-- > 0;) {
        if (test(States()[i]))
            Recycle(States()[i]);
    }
}

// A fading sound is over when its fade ends, even if its clip has more to play. Without auto
// recycling, a sound that merely ran out stays registered until it is stopped or its source is
// gone.
bool IsOver(const AudioSourceState& state)
{
    if (!state.AudioSource)
        return true;
    return state.IsStopping ? !state.Tweener.IsAlive() : state.IsAutoRecycle && !state.AudioSource->IsPlaying();
}

void Play(SoundSource& source, SoundClip* clip, float volume, bool loop)
{
    source.Clip = clip;
    source.Volume = volume;
    source.Loop = loop;
    source.Priority = SoundPriority;
    source.Play();
}

} // namespace

void AudioManager::Initialize()
{
    if (!std::exchange(RunState<SoundEffects>().IsInitialized, true))
        Host::Current().FrameLoop().InsertAfter(Phase::LateUpdate, "AudioManager", [] { RecycleWhere(IsOver); });
}

bool AudioManager::IsSoundEnabled()
{
    // The fallback of 1 leaves sounds on while no choice is stored.
    return Host::Current().Preferences().GetInt(SoundSwitch, 1) == 1;
}

void AudioManager::SetSoundEnabled(bool enabled)
{
    Host::Current().Preferences().SetInt(SoundSwitch, enabled ? 1 : 0);
    if (!enabled)
        StopAllSound();
}

SoundSource* AudioManager::PlaySound(AudioClipName name, bool loop, bool isAutoRecycle)
{
    return PlaySound(AudioConfig::Instance().GetAudioClip(name), loop, isAutoRecycle);
}

SoundSource* AudioManager::PlaySound(SoundClip* clip, bool loop, bool isAutoRecycle)
{
    // Callers get null while sounds are off, and no source leaves the pool.
    if (!IsSoundEnabled())
        return nullptr;

    SoundSource& source = AudioSourcePool::Get();
    Play(source, clip, DefaultVolume, loop);
    States().push_back({.AudioSource = source, .IsAutoRecycle = isAutoRecycle});
    // The pointer stands for this sound only until it is recycled, since the pool may then hand
    // the same source to another sound.
    return &source;
}

void AudioManager::PlaySoundInScene(AudioClipName name, SoundSource& source, float volume, bool loop)
{
    PlaySoundInScene(AudioConfig::Instance().GetAudioClip(name), source, volume, loop);
}

void AudioManager::PlaySoundInScene(SoundClip* clip, SoundSource& source, float volume, bool loop)
{
    if (!IsSoundEnabled())
        return;

    // Find also returns a source that is fading out, so its entry is revived and no source is
    // listed twice. Only a source new to the list is reset.
    if (AudioSourceState* known = Find(&source)) {
        known->Tweener.Stop(); // it would fade the new sound out
        known->IsAutoRecycle = known->IsStopping = false;
    } else {
        ResetSource(source);
        States().push_back({.AudioSource = source, .IsOfScene = true});
    }
    Play(source, clip, volume, loop);
}

void AudioManager::StopSound(const SoundSource* source, float fadeOutTime)
{
    // A sound already fading out is not found here, so a second call neither restarts its fade nor
    // cuts it short.
    AudioSourceState* state = FindRegistered(source);
    if (!state)
        return;
    if (fadeOutTime <= 0)
        return Recycle(*state);

    state->IsStopping = true;
    state->Tweener.Stop();
    // The entry stays listed during the fade, and the sweep recycles it afterwards. This fade
    // follows scaled time, unlike the one in ChangeSoundVolume.
    state->Tweener = FadeVolume(*state->AudioSource, 0, fadeOutTime, /*unscaled=*/false);
}

void AudioManager::ChangeSoundVolume(const SoundSource* source, float volume, float fadeTime)
{
    if (AudioSourceState* state = FindRegistered(source)) {
        // Two fades at once would both write the same volume.
        state->Tweener.Stop();
        state->Tweener = FadeVolume(*state->AudioSource, volume, fadeTime);
    }
}

bool AudioManager::IsSoundExist(const SoundSource* source)
{
    return FindRegistered(source) != nullptr;
}

void AudioManager::StopAllSound()
{
    // Sounds that are already fading are left to finish. The event goes out even if nothing was
    // playing.
    RecycleWhere([](const AudioSourceState& state) { return !state.IsStopping; });
    MessageSystem::Send(AllSoundStopEvent{});
}

} // namespace Vornet
