#pragma once

#include "rendering/skinned/FastSkinMaterials.h"

namespace Platform {
class MeshRenderer;
class SceneObject;
} // namespace Platform

namespace Vornet {

struct AnimClipData;
struct AnimClipVertexAnimData;
class SkeletalMeshAsset;
class SkeletonAsset;

using ExportBoneObjects = std::vector<Platform::Link<Platform::SceneObject>>;

struct FastSkinSetup {
    SkeletalMeshAsset& MeshAsset;
    Platform::MeshRenderer& Renderer;
    const ExportBoneObjects* ExportBones = nullptr; // must outlive the state
    int LodIndex = 0;
    FastSkinRenderMode RenderMode = FastSkinRenderMode::GpuSkinning;
    bool UseGpuInstancing = true;
};

/// The animation of one character. Commands only change what is wanted; `Update` makes frames, bones, material and
/// shader values follow.
class FastSkinMeshState {
public:
    FastSkinMeshState() = default; // a free slot
    FastSkinMeshState(FastSkinMeshStateHandle handle, const FastSkinSetup& setup);

    FastSkinMeshStateHandle Handle() const { return _handle; }
    bool IsFree() const { return _handle.Version() == 0; }

    // Playback
    void PlayAnim(std::string_view animClipName, const PlayOptions& options);
    void PlayAnim(int animClipIndex, const PlayOptions& options);
    bool CanPlayNow(int animClipIndex) const; // false while its vertex animation isn't baked
    void StopAnim();
    bool IsAnimEnd() const;
    void SetPlayAnimSpeed(float speed);
    float GetAnimProgress() const;
    void SetAnimProgress(float progress);
    bool UseUnscaledTime() const { return _useUnscaledTime; }
    void SetUseUnscaledTime(bool use) { _useUnscaledTime = use; }

    // Drawing
    void SetLodIndex(int lodIndex);
    FastSkinRenderMode RenderMode() const { return _renderMode; }
    void SetRenderMode(FastSkinRenderMode mode);
    void SetUseGpuInstancing(bool use);

    void Update(float deltaTime, float unscaledDeltaTime, FastSkinMaterials& materials);
    void ReleaseMaterial(FastSkinMaterials& materials);

private:
    struct AnimState {
        std::optional<int> AnimClipIndex; // none: nothing plays
        std::optional<int> AnimFrameIndex; // none until it is first worked out
        int FrameDataStartIndex = 0; // the frame's first texel
        float AnimTime = 0;
        float AnimSpeed = 0;
        bool Loop = false;
        bool IsFirstFrame = false;
        bool IsEnd = false;

        explicit operator bool() const { return AnimClipIndex.has_value(); }
    };

    bool IsVertexAnimation() const { return _renderMode == FastSkinRenderMode::VertexAnimation; }
    const AnimClipData& ClipOf(const AnimState& state) const;
    AnimClipVertexAnimData VertexAnimOf(int animClipIndex) const;

    /// The incoming clip of a cross-fade, else the current one.
    AnimState& Playing() { return _nextAnimState ? _nextAnimState : _currentAnimState; }
    const AnimState& Playing() const { return _nextAnimState ? _nextAnimState : _currentAnimState; }

    bool ReadyVertexAnim(int animClipIndex, const PlayOptions& options);
    void ShowLod(int lodIndex);
    void RequestMaterial();

    void Advance(AnimState& state, float seconds);
    void AdvanceFade(float seconds);
    void PlaceExportBones() const;
    void ApplyMaterial(FastSkinMaterials& materials);
    void WriteShaderValues() const;

    FastSkinMeshStateHandle _handle;
    Platform::Link<SkeletonAsset> _skeletonAsset;
    Platform::Link<SkeletalMeshAsset> _skeletalMeshAsset;
    Platform::Link<Platform::MeshRenderer> _meshRenderer;
    const ExportBoneObjects* _exportBones = nullptr;
    int _lodIndex = 0;
    int _vertexCount = 0;

    AnimState _currentAnimState; // holds its frame during a cross-fade
    AnimState _nextAnimState;
    float _animTransitionTime = 0;
    float _animBlendTime = 0;
    float _animBlendProgress = 0;
    bool _useUnscaledTime = false;

    FastSkinRenderMode _renderMode = FastSkinRenderMode::GpuSkinning;
    bool _useGpuInstancing = true;
    SkinMaterialRequest _materialInUse;
    Platform::Material* _materialInstance = nullptr;

    bool _poseDirty = false; // export bones and shader values
    bool _materialDirty = false;
    bool _animFrameIndexForceDirty = false; // the same frame now lies at another texel
};

} // namespace Vornet
