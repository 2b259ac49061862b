/*
 * Looks up a sound's clip; the result is null for an unlisted name or a clip not loaded.
 */
#include "framework/audio/AudioConfig.h"

#include "platform/sound/SoundClip.h"

namespace Vornet {

Platform::SoundClip* AudioConfig::GetAudioClip(AudioClipName name) const
{
    const AssetPathRef* clip = AudioPrefabs.Find(name);
    return clip ? clip->FindGameAsset<Platform::SoundClip>() : nullptr;
}

} // namespace Vornet
