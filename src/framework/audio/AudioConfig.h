#pragma once

#include "framework/assets/AssetPathRef.h"
#include "framework/audio/AudioClipName.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/Fields.h"
#include "platform/core/OrderedMap.h"

namespace Platform {
class SoundClip;
}

namespace Vornet {

/// The clip of each named sound, and how loud and near things are. Times are seconds, distances metres.
struct AudioConfig : GameConfig<AudioConfig> {
    Platform::OrderedMap<AudioClipName, AssetPathRef> AudioPrefabs;
    float LoginBGMFadeInTime = 0.3f;
    float LoginBGMFadeOutTime = 0.3f;
    float LoginBGMVolume = 1;
    float MainBGMVolume = 1;
    float BuildingSoundTriggerDistance = 15;
    float CrowedSoundDistance = 15;
    int CrowedSoundPlayCondition = 5; // passengers within that distance
    float CrowedSoundFadeTime = 0.3f;

    Platform::SoundClip* GetAudioClip(AudioClipName name) const;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AudioPrefabs, LoginBGMFadeInTime, LoginBGMFadeOutTime, LoginBGMVolume, MainBGMVolume,
            BuildingSoundTriggerDistance, CrowedSoundDistance, CrowedSoundPlayCondition, CrowedSoundFadeTime);
    }
};

} // namespace Vornet
