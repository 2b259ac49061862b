/*
 * Carries out the commands given to one character. Most of them only store the wanted clip, speed,
 * mode or progress and raise dirty flags; the next Update turns those into texel offsets, a
 * material and shader values. The mesh is the exception: ShowLod hands it to the renderer at once.
 * A clip whose vertex animation isn't baked yet goes to the manager's waiting list, which calls
 * PlayAnim again when it can start.
 */
#include "rendering/skinned/FastSkinMeshState.h"

#include "platform/core/Log.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Renderer.h"
#include "rendering/skinned/FastSkinMeshStateManager.h"
#include "rendering/skinned/SkeletalMeshAsset.h"
#include "rendering/skinned/SkeletonAsset.h"
#include "rendering/skinned/VertexAnimTextureGroupManager.h"

#include <fmt/format.h>

namespace Vornet {

using namespace Platform;

FastSkinMeshState::FastSkinMeshState(FastSkinMeshStateHandle handle, const FastSkinSetup& setup)
    : _handle(handle),
      _skeletonAsset(*setup.MeshAsset.Skeleton),
      _skeletalMeshAsset(setup.MeshAsset),
      _meshRenderer(setup.Renderer),
      _exportBones(setup.ExportBones),
      _renderMode(setup.RenderMode),
      _useGpuInstancing(setup.UseGpuInstancing)
{
    // ShowLod reads the asset and renderer links, so it has to run after the initialisers. It also
    // raises the dirty flags that make the first Update fetch a material.
    ShowLod(setup.MeshAsset.ClampLod(setup.LodIndex));
}

void FastSkinMeshState::PlayAnim(std::string_view animClipName, const PlayOptions& options)
{
    if (IsVertexAnimation() && !_skeletalMeshAsset->CoreVertexAnimInitComplete)
        Log::Error(fmt::format("骨骼模型资产：{} 的顶点动画未初始化完成，无法播放动画", _skeletalMeshAsset->Name()));
    else if (const auto index = _skeletonAsset->FindAnimClipIndex(animClipName))
        PlayAnim(*index, options);
    else
        Log::Error(fmt::format("骨骼资产：{} 中不存在目标动画名称：{}", _skeletonAsset->Name(), animClipName));
}

void FastSkinMeshState::PlayAnim(int animClipIndex, const PlayOptions& options)
{
    // Later steps index the clip lists without a check, so a bad index must stop here.
    if (animClipIndex < 0 || animClipIndex >= _skeletonAsset->ClipCount()) {
        Log::Error(fmt::format("PlayAnim: animClipIndex out of range! animClipIndex={0}", animClipIndex));
        return;
    }
    if (IsVertexAnimation() && !ReadyVertexAnim(animClipIndex, options))
        return;

    const AnimState started{.AnimClipIndex = animClipIndex,
        .AnimSpeed = options.Speed.value_or(1),
        .Loop = options.Loop.value_or(_skeletonAsset->AnimClipDataList[animClipIndex].IsLoop),
        .IsFirstFrame = true};
    const bool playsAlready = _currentAnimState.AnimClipIndex == animClipIndex;
    // Only bone matrices can fade, and only from a clip that plays to a different one while no
    // other fade runs. If A is fading to B and C is asked for, C therefore cuts in at once.
    const bool fades =
        options.TransitionTime > 0 && !IsVertexAnimation() && _currentAnimState && !playsAlready && !_nextAnimState;

    // A running fade is dropped in each case. Asking for A again while it fades to B lets A go on
    // from the frame it held.
    _nextAnimState = {};
    _animBlendTime = _animBlendProgress = 0;
    if (fades) {
        _nextAnimState = started;
        _animTransitionTime = options.TransitionTime;
    } else if (playsAlready && !options.Reset) {
        // AnimTime is left alone, so the clip goes on from where it is with the new speed and
        // looping.
        _currentAnimState.AnimSpeed = started.AnimSpeed;
        _currentAnimState.Loop = started.Loop;
    } else {
        _currentAnimState = started;
    }
    // Another clip may lie in another texture, and its frames at other texels.
    RequestMaterial();
}

/// False when the clip can't start yet; if baking is all that it lacks, it starts by itself afterwards.
bool FastSkinMeshState::ReadyVertexAnim(int animClipIndex, const PlayOptions& options)
{
    if (!_skeletalMeshAsset->CoreVertexAnimInitComplete) {
        Log::Error(
            fmt::format("骨骼模型资产：{} 的顶点动画未初始化完成，无法播放顶点动画", _skeletalMeshAsset->Name()));
        return false;
    }
    if (CanPlayNow(animClipIndex))
        return true;

    FastSkinMeshStateManager::PlayWhenBaked(_handle, animClipIndex, options);
    // Baking is requested just for an untouched clip; in any other unfinished state it is merely
    // waited for.
    if (VertexAnimOf(animClipIndex).State == AnimClipVertexAnimDataState::UnInit)
        VertexAnimTextureGroupManager::DynamicBakingVertexAnim(*_skeletalMeshAsset, animClipIndex);
    return false;
}

bool FastSkinMeshState::CanPlayNow(int animClipIndex) const
{
    // The state is read for the current LOD, so a clip that is ready at one LOD may not be at
    // another.
    return !IsVertexAnimation() || VertexAnimOf(animClipIndex).State == AnimClipVertexAnimDataState::InitComplete;
}

// Keeps the material. The next Update switches the animation off in the shader, while the export
// bones stay where they were last placed.
void FastSkinMeshState::StopAnim()
{
    _currentAnimState = _nextAnimState = {};
    _poseDirty = true;
}

bool FastSkinMeshState::IsAnimEnd() const
{
    return !Playing() || Playing().IsEnd;
}

void FastSkinMeshState::SetPlayAnimSpeed(float speed)
{
    if (Playing())
        Playing().AnimSpeed = speed;
}

float FastSkinMeshState::GetAnimProgress() const
{
    if (!Playing())
        return 0;
    // Counts whole frames: frame 29 of 30 gives about 0.97, and 1 is never reached.
    return static_cast<float>(Playing().AnimFrameIndex.value_or(0)) / static_cast<float>(ClipOf(Playing()).FrameCount);
}

void FastSkinMeshState::SetAnimProgress(float progress)
{
    // Just the time moves here; the frame, and with it GetAnimProgress, follows in the next
    // Update.
    if (Playing())
        Playing().AnimTime = ClipOf(Playing()).Length * progress;
}

void FastSkinMeshState::SetLodIndex(int lodIndex)
{
    if (_skeletalMeshAsset && _skeletalMeshAsset->ClampLod(lodIndex) != _lodIndex)
        ShowLod(_skeletalMeshAsset->ClampLod(lodIndex));
}

void FastSkinMeshState::SetRenderMode(FastSkinRenderMode mode)
{
    _renderMode = mode;
    RequestMaterial();
}

void FastSkinMeshState::SetUseGpuInstancing(bool use)
{
    _useGpuInstancing = use;
    RequestMaterial();
}

void FastSkinMeshState::ShowLod(int lodIndex)
{
    Mesh& mesh = *_skeletalMeshAsset->BakeMeshInfoList[lodIndex].BakeMesh;
    _lodIndex = lodIndex;
    // Vertex animation steps through its texture by this count per frame, so it must change
    // together with the mesh.
    _vertexCount = mesh.VertexCount();
    _meshRenderer->SetSharedMesh(&mesh);
    RequestMaterial();
}

void FastSkinMeshState::RequestMaterial()
{
    // The frame flag is needed because Advance otherwise skips a frame number that hasn't changed,
    // although its texel has.
    _materialDirty = _animFrameIndexForceDirty = _poseDirty = true;
}

const AnimClipData& FastSkinMeshState::ClipOf(const AnimState& state) const
{
    return _skeletonAsset->AnimClipDataList[*state.AnimClipIndex];
}

AnimClipVertexAnimData FastSkinMeshState::VertexAnimOf(int animClipIndex) const
{
    const auto& clips = _skeletalMeshAsset->BakeMeshInfoList[_lodIndex].AnimClipVertexAnimDataList;
    // A LOD without vertex animation yields a default entry, hence the return by value. The index
    // must already be in range.
    return clips.empty() ? AnimClipVertexAnimData{} : clips[animClipIndex];
}

} // namespace Vornet
