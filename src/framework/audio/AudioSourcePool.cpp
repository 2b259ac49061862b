/*
 * Lends out sound sources and takes them back, adding a new one to the kept root object only when
 * none is free. Get resets a source before lending it, and Recycle silences it before it rejoins
 * the free list. The helpers for resetting, releasing and fading also serve sources that are not
 * from the pool.
 */
#include "framework/audio/AudioSourcePool.h"

#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

namespace Vornet {

using namespace Platform;

SoundSource& AudioSourcePool::Get()
{
    AudioSourcePool& self = RunState<AudioSourcePool>();
    if (!self._poolRoot) {
        Scenes& scenes = Host::Current().Scenes();
        self._poolRoot = scenes.Make("AudioSourcePool");
        scenes.KeepAlive(*self._poolRoot);
        // The free sources hung on the root that is gone, so their links are of no use any more.
        self._pool.clear();
    }
    if (self._pool.empty())
        self._pool.emplace_back(self._poolRoot->Add<SoundSource>());

    SoundSource& source = *self._pool.back();
    self._pool.pop_back();
    ResetSource(source);
    // ResetSource leaves the spatial blend alone, so the last user's value would remain.
    source.SpatialBlend = 0;
    return source;
}

void AudioSourcePool::Recycle(SoundSource& source)
{
    ReleaseSource(source);
    source.EndUse();
    RunState<AudioSourcePool>()._pool.emplace_back(source);
}

void ResetSource(SoundSource& source)
{
    source.Clip = nullptr;
    source.Volume = 1;
    source.Pitch = 1;
    source.Loop = false;
    source.Mute = false;
    source.PlayWhenEnabled = false;
    // Comes last, when the clip is cleared and PlayWhenEnabled is off, so that nothing old starts
    // up.
    source.SwitchOn(true);
}

void ReleaseSource(SoundSource& source)
{
    source.Stop();
    source.SwitchOn(false);
    source.Clip = nullptr;
}

Tween FadeVolume(SoundSource& source, float volume, float seconds, bool unscaled)
{
    const Motion motion{.Seconds = seconds, .Unscaled = unscaled};
    return Vary(source.Volume, volume, motion, [&source](float now) { source.Volume = now; }).For(source);
}

} // namespace Vornet
