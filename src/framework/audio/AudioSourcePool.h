#pragma once

#include "platform/core/Ref.h"
#include "platform/motion/Tween.h"

#include <vector>

namespace Platform {
class SceneObject;
class SoundSource;
} // namespace Platform

namespace Vornet {

/// The sources that music and flat sounds play on. They all hang on one kept object and are never destroyed.
class AudioSourcePool {
public:
    static Platform::SoundSource& Get();
    static void Recycle(Platform::SoundSource& source); // every `Ref` to it goes dead

private:
    Platform::Link<Platform::SceneObject> _poolRoot;
    std::vector<Platform::Link<Platform::SoundSource>> _pool;
};

/// Switches a source on and takes back what its last user set. Its spatial blend stays.
void ResetSource(Platform::SoundSource& source);

/// Stops a source and switches it off.
void ReleaseSource(Platform::SoundSource& source);

/// From the present volume, in real time unless told otherwise; at once when the time is 0 or less.
Platform::Tween FadeVolume(Platform::SoundSource& source, float volume, float seconds, bool unscaled = true);

} // namespace Vornet
