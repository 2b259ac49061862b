/*
 * Passes the calls on a handle to the state behind it. The state is looked up afresh for every
 * call and its pointer is never kept, because states can move in memory and slots are used again.
 * When the character is gone, commands do nothing and queries give a neutral answer.
 */
#include "rendering/skinned/FastSkinMeshStateHandle.h"

#include "rendering/skinned/FastSkinMeshState.h"
#include "rendering/skinned/FastSkinMeshStateManager.h"

namespace Vornet {

FastSkinMeshState* FastSkinMeshStateHandle::State() const
{
    // Index and version must both match, so an old handle can't reach the character that took over
    // its slot.
    return FastSkinMeshStateManager::Find(*this);
}

void FastSkinMeshStateHandle::PlayAnim(std::string_view animClipName, const PlayOptions& options) const
{
    if (FastSkinMeshState* state = State())
        state->PlayAnim(animClipName, options);
}

void FastSkinMeshStateHandle::PlayAnim(int animClipIndex, const PlayOptions& options) const
{
    if (FastSkinMeshState* state = State())
        state->PlayAnim(animClipIndex, options);
}

void FastSkinMeshStateHandle::StopAnim() const
{
    if (FastSkinMeshState* state = State())
        state->StopAnim();
}

bool FastSkinMeshStateHandle::IsAnimEnd() const
{
    const FastSkinMeshState* state = State();
    // A missing character counts as finished, so code that waits for the end of its animation
    // doesn't wait for ever.
    return !state || state->IsAnimEnd();
}

void FastSkinMeshStateHandle::SetPlayAnimSpeed(float speed) const
{
    if (FastSkinMeshState* state = State())
        state->SetPlayAnimSpeed(speed);
}

float FastSkinMeshStateHandle::AnimProgress() const
{
    const FastSkinMeshState* state = State();
    return state ? state->GetAnimProgress() : 0;
}

void FastSkinMeshStateHandle::SetAnimProgress(float progress) const
{
    if (FastSkinMeshState* state = State())
        state->SetAnimProgress(progress);
}

void FastSkinMeshStateHandle::SetLodIndex(int lodIndex) const
{
    if (FastSkinMeshState* state = State())
        state->SetLodIndex(lodIndex);
}

FastSkinRenderMode FastSkinMeshStateHandle::RenderMode() const
{
    const FastSkinMeshState* state = State();
    // The fallback is the same mode that a new setup starts with.
    return state ? state->RenderMode() : FastSkinRenderMode::GpuSkinning;
}

void FastSkinMeshStateHandle::SetRenderMode(FastSkinRenderMode mode) const
{
    if (FastSkinMeshState* state = State())
        state->SetRenderMode(mode);
}

void FastSkinMeshStateHandle::SetUseGpuInstancing(bool use) const
{
    if (FastSkinMeshState* state = State())
        state->SetUseGpuInstancing(use);
}

bool FastSkinMeshStateHandle::UseUnscaledTime() const
{
    const FastSkinMeshState* state = State();
    return state && state->UseUnscaledTime();
}

void FastSkinMeshStateHandle::SetUseUnscaledTime(bool use) const
{
    if (FastSkinMeshState* state = State())
        state->SetUseUnscaledTime(use);
}

void FastSkinMeshStateHandle::Destroy() const
{
    // DestroyState does its own lookup, which makes a second call harmless.
    FastSkinMeshStateManager::DestroyState(*this);
}

} // namespace Vornet
