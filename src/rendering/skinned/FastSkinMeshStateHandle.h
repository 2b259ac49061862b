#pragma once

#include "platform/core/Enums.h"

#include <cstdint>

namespace Vornet {

class FastSkinMeshState;

// What a character's animation texture holds: the matrices of its bones, or the positions of its vertices.
NAMED_ENUM(FastSkinRenderMode, int, GpuSkinning, VertexAnimation);

struct PlayOptions {
    std::optional<float> Speed; // none: 1
    std::optional<bool> Loop; // none: as the clip says
    float TransitionTime = 0; // seconds of cross-fade
    bool Reset = false; // a clip that plays already starts again
};

/// Steers the animation of one character. Once that is gone the handle does nothing, so it may be kept for ever.
class FastSkinMeshStateHandle {
public:
    FastSkinMeshStateHandle() = default;
    FastSkinMeshStateHandle(int index, uint32_t version) : _index(index), _version(version) { }

    int Index() const { return _index; }
    uint32_t Version() const { return _version; }
    bool IsValid() const { return State() != nullptr; }

    void PlayAnim(std::string_view animClipName, const PlayOptions& options = {}) const;
    void PlayAnim(int animClipIndex, const PlayOptions& options = {}) const;
    void StopAnim() const;
    bool IsAnimEnd() const; // also when nothing plays
    void SetPlayAnimSpeed(float speed) const;
    float AnimProgress() const; // from 0 to just below 1
    void SetAnimProgress(float progress) const;

    void SetLodIndex(int lodIndex) const;
    FastSkinRenderMode RenderMode() const;
    void SetRenderMode(FastSkinRenderMode mode) const;
    void SetUseGpuInstancing(bool use) const;
    bool UseUnscaledTime() const;
    void SetUseUnscaledTime(bool use) const;

    void Destroy() const;

    friend bool operator==(const FastSkinMeshStateHandle&, const FastSkinMeshStateHandle&) = default;

private:
    FastSkinMeshState* State() const;

    int _index = 0;
    uint32_t _version = 0;
};

} // namespace Vornet
