#pragma once

#include "rendering/skinned/FastSkinMeshStateHandle.h"

namespace Vornet {

struct FastSkinSetup;

/// Keeps the animation states of all characters side by side, and advances them after the late update of every frame.
class FastSkinMeshStateManager {
public:
    static FastSkinMeshStateHandle CreateState(const FastSkinSetup& setup); // takes the lowest free slot
    static void DestroyState(FastSkinMeshStateHandle handle);
    static FastSkinMeshState* Find(FastSkinMeshStateHandle handle); // good until the next state is created

    /// A factor on the scaled time of every character.
    static void SetGlobalAnimSpeed(float speed);

    static void SetAllStateLodIndex(int lodIndex);
    static std::optional<int> GlobalLodIndex();

    /// Starts the clip once its vertex animation is baked, in place of any that this character still waits for.
    static void PlayWhenBaked(FastSkinMeshStateHandle handle, int animClipIndex, const PlayOptions& options);

    static void InternalUpdate(float deltaTime, float unscaledDeltaTime);
};

} // namespace Vornet
