/*
 * Makes what is drawn follow what was commanded, once per frame. Advance turns time into a frame
 * and its texel, then ApplyMaterial swaps the material if the request changed, and last the export
 * bones and shader values are written. The order matters, because the values depend on both the
 * frame and the material. Dirty flags let a character whose frame stays the same skip the later
 * steps.
 */
#include "rendering/skinned/FastSkinMeshState.h"

#include "platform/graphics/Material.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/SceneObject.h"
#include "rendering/skinned/SkeletalMeshAsset.h"
#include "rendering/skinned/SkeletonAsset.h"

#include <cmath>

namespace Vornet {

using namespace Platform;

namespace {

const PropertyId IsAnim = PropertyIdOf("_IsAnim");
const PropertyId IsAnimBlend = PropertyIdOf("_IsAnimBlend");
const PropertyId MinMaxPosBounds = PropertyIdOf("_MinMaxPosBounds");
const PropertyId AnimFrameStartIndex = PropertyIdOf("_AnimFrameStartIndex");
const PropertyId NextAnimFrameStartIndex = PropertyIdOf("_NextAnimFrameStartIndex");
const PropertyId AnimBlendProgress = PropertyIdOf("_AnimBlendProgress");

// With 4 frames of 0.5 seconds, time 2.6 falls in frame 5, which becomes 1 when looping and 3
// otherwise. Negative time gives frame 0 in both cases. FrameCount must be above 0.
int FrameAt(const AnimClipData& clip, float time, bool loop)
{
    constexpr float MostFrames = 2e9f; // still an int
    const float frames = time / clip.FrameInterval;
    // The cap comes before the cast, since casting a float too large for an int is undefined.
    const int frame = frames > 0 ? static_cast<int>(std::min(frames, MostFrames)) : 0;
    return loop ? frame % clip.FrameCount : std::min(frame, clip.FrameCount - 1);
}

} // namespace

void FastSkinMeshState::Update(float deltaTime, float unscaledDeltaTime, FastSkinMaterials& materials)
{
    if (!_skeletalMeshAsset || !_skeletonAsset) // unloaded under a character that waits in its pool
        return;

    // During a fade this is the incoming clip; the outgoing one isn't advanced.
    if (AnimState& playing = Playing()) {
        const bool isFirstFrame = std::exchange(playing.IsFirstFrame, false);
        // A new clip gets no time in its first update, so it shows its starting frame even after a
        // long frame.
        const float seconds = isFirstFrame ? 0 : _useUnscaledTime ? unscaledDeltaTime : deltaTime;
        Advance(playing, seconds);
        if (_nextAnimState)
            AdvanceFade(seconds);
    }
    _animFrameIndexForceDirty = false;

    if (std::exchange(_materialDirty, false)) {
        ApplyMaterial(materials);
        // Keeps asking every frame until the texture exists.
        _materialDirty = Playing() && !_materialInUse.AnimTexture; // its skeleton hasn't made the texture yet
        // Another material, or cleared renderer values, must be filled again even if the frame
        // stayed the same.
        _poseDirty = true;
    }
    if (std::exchange(_poseDirty, false)) {
        PlaceExportBones();
        WriteShaderValues();
    }
}

void FastSkinMeshState::Advance(AnimState& state, float seconds)
{
    const AnimClipData& clip = ClipOf(state);
    state.AnimTime += seconds * state.AnimSpeed;
    const int frame = FrameAt(clip, state.AnimTime, state.Loop);
    // Several updates often fall within one frame of the clip, and then nothing needs rewriting.
    if (state.AnimFrameIndex == frame && !_animFrameIndexForceDirty)
        return;

    state.AnimFrameIndex = frame;
    // The first texel is the clip's start plus the frames before this one: start 1000, frame 3 and
    // 500 vertices give 2500.
    state.FrameDataStartIndex = IsVertexAnimation()
        ? VertexAnimOf(*state.AnimClipIndex).VertexAnimDataStartIndex + frame * _vertexCount
        : clip.GpuSkinningAnimDataStartIndex + frame * _skeletonAsset->TexelsPerFrame();
    // Once set it stays set, even if the time is moved back later.
    state.IsEnd |= !state.Loop && frame == clip.FrameCount - 1;
    _poseDirty = true;
}

void FastSkinMeshState::AdvanceFade(float seconds)
{
    _animBlendTime += seconds;
    // PlayAnim starts a fade only with a time above 0, so this can't divide by zero. After 0.1 of
    // 0.4 seconds the progress is 0.25. The clip's own speed doesn't affect it.
    _animBlendProgress = _animBlendTime / _animTransitionTime;
    if (_animBlendProgress >= 1) {
        // The incoming clip takes its time and frame along, so it goes on without a jump.
        _currentAnimState = std::exchange(_nextAnimState, {});
        _animBlendTime = _animBlendProgress = 0;
    }
    _poseDirty = true;
}

void FastSkinMeshState::PlaceExportBones() const
{
    if (!_currentAnimState || !_exportBones)
        return;

    const size_t count = _skeletonAsset->ExportBoneList.size();
    const auto poseIn = [&](const AnimState& state, size_t bone) {
        // Poses lie frame by frame: with 3 export bones, bone 1 of frame 2 is entry 7.
        return ClipOf(state).ExportBoneData[state.AnimFrameIndex.value_or(0) * count + bone];
    };
    // The object list belongs to someone else and may differ in length from the skeleton's.
    for (size_t bone = 0; bone < std::min(count, _exportBones->size()); ++bone) {
        SceneObject* object = (*_exportBones)[bone].Get();
        if (!object)
            continue;

        RigidTransform pose = poseIn(_currentAnimState, bone);
        if (_nextAnimState) {
            const RigidTransform next = poseIn(_nextAnimState, bone);
            pose = {glm::slerp(pose.Rotation, next.Rotation, _animBlendProgress),
                glm::mix(pose.Position, next.Position, _animBlendProgress)};
        }
        object->SetLocalPosition(pose.Position);
        object->SetLocalRotation(pose.Rotation);
    }
}

void FastSkinMeshState::ApplyMaterial(FastSkinMaterials& materials)
{
    // Starts from the texture in use, so a stopped character keeps its material instead of
    // changing it.
    SkinMaterialRequest request{_skeletalMeshAsset->BaseMaterial(_useGpuInstancing), _materialInUse.AnimTexture,
        _renderMode, _useGpuInstancing};
    if (const AnimState& playing = Playing()) {
        request.AnimTexture = IsVertexAnimation() ? VertexAnimOf(*playing.AnimClipIndex).VertexAnimTexture
                                                  : ClipOf(playing).GpuSkinningTexture;
    }
    if (_materialInstance && request == _materialInUse)
        return;

    // Has to precede the new _materialInUse, because the old material is recycled under its old
    // request.
    ReleaseMaterial(materials);
    _materialInstance = &materials.Take(request);
    _materialInUse = request;
    _meshRenderer->SetSharedMaterial(_materialInstance);
    if (!_useGpuInstancing)
        _meshRenderer->Values.Clear(); // they would hide the private material's
}

void FastSkinMeshState::ReleaseMaterial(FastSkinMaterials& materials)
{
    if (_meshRenderer)
        _meshRenderer->SetSharedMaterial(nullptr);
    // The exchange leaves null behind, so the same material can't be recycled twice.
    if (_materialInstance)
        materials.Recycle(_materialInUse, *std::exchange(_materialInstance, nullptr));
}

void FastSkinMeshState::WriteShaderValues() const
{
    if (!_materialInstance)
        return;

    // With instancing the values belong to the renderer, otherwise to the material instance
    // itself.
    PropertyValues& values = _useGpuInstancing ? _meshRenderer->Values : *_materialInstance;
    const Vec2 bounds =
        IsVertexAnimation() ? _skeletalMeshAsset->MinMaxVertexPosBounds : _skeletonAsset->MinMaxBonePosBounds;
    // Stays 0 while the texture is missing, even if a clip plays.
    values.SetFloat(IsAnim, _currentAnimState && _materialInUse.AnimTexture ? 1 : 0);
    values.SetFloat(AnimFrameStartIndex, static_cast<float>(_currentAnimState.FrameDataStartIndex));
    values.SetVector(MinMaxPosBounds, {bounds, 0, 0});
    // No fade is started in this mode, so the blend values aren't written.
    if (IsVertexAnimation())
        return;

    values.SetFloat(IsAnimBlend, _nextAnimState ? 1 : 0);
    values.SetFloat(NextAnimFrameStartIndex, static_cast<float>(_nextAnimState.FrameDataStartIndex));
    values.SetFloat(AnimBlendProgress, _animBlendProgress);
}

} // namespace Vornet
