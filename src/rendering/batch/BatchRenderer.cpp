/*
 * Keeps the mesh copies that the culling callback draws, and notes what has changed since the last
 * view. Adding a copy takes a slot, registers its mesh and materials and holds a draw group key
 * for each sub-mesh; removing it gives all of that back. Adding, removing and mirroring ask for a
 * rebuild of the draw commands, a plain move marks the commands involved as dirty, and visibility
 * and level of detail change only culling data.
 */
#include "rendering/batch/BatchRenderer.h"

#include "platform/core/Log.h"
#include "platform/core/RunState.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Mesh.h"

#include <stdexcept>
#include <utility>

namespace Vornet {

using namespace Platform;

BatchRenderer& BatchRenderer::Current()
{
    struct OfScreen : BatchRenderer {
        OfScreen() : BatchRenderer(Graphics::Current().Batches()) { }
    };
    return RunState<OfScreen>();
}

// The buffer is sized once for the worst case: 10,000 copies of 2 sub-meshes at 96 bytes make
// 1,920,000 bytes, plus the padding. `RebuildDrawCommand` relies on this and doesn't check for the
// end.
BatchRenderer::BatchRenderer(MeshBatches& batches) : _batches(batches)
{
    // Every command may lose up to one alignment before its window.
    batches.CreateBuffer(
        MaxInstanceCount * MaxSubMeshCount * InstanceGpuDataSize + MaxDrawCommandCount * batches.Limits().Alignment);
    batches.SetCullingCallback(
        [this](const Frustum& view, BatchDrawOutput& output) { OnPerformCulling(view, output); });
}

BatchRenderer::~BatchRenderer()
{
    // The callback holds `this`, so it may not outlive the renderer.
    _batches.SetCullingCallback(nullptr);
}

RendererInstance BatchRenderer::AddRendererInstance(
    Mesh* mesh, std::span<Material* const> materials, BatchFilter filterSettings)
{
    if (!mesh) {
        Log::Error("Mesh is null");
        return {};
    }
    if (_instanceCount >= MaxInstanceCount)
        throw std::length_error("Instance count exceeds the limit.");
    if (materials.size() > MaxSubMeshCount) {
        Log::Warning("Mesh " + mesh->Address() + " has more than two materials; the rest is not drawn.");
        materials = materials.first(MaxSubMeshCount);
    }

    RendererInstance added{TakeLowestFreeSlot()};
    Instance& instance = _instances[added.Slot];
    instance = {.BatchMeshID = _batches.RegisterMesh(*mesh), .LocalBounds = mesh->LocalBounds()};
    _cullingData[added.Slot] = {.Bounds = mesh->LocalBounds()};
    _needRebuildDrawCommand = true;
    try {
        // A null material leaves its sub-mesh without a key, so it isn't drawn; the ones after it
        // keep their index.
        for (int index = 0; index < std::ssize(materials); ++index) {
            if (materials[index])
                AddSubMesh(instance, index, *materials[index], filterSettings);
        }
    } catch (...) {
        RemoveRendererInstance(added);
        throw;
    }
    return added;
}

int BatchRenderer::TakeLowestFreeSlot()
{
    // No slot below this index is free, so the search can start here. With slots 0 to 4 taken,
    // removing 3 and then 1 sets it to 1; the next add takes 1, and the one after passes 2 and
    // takes 3.
    int slot = _minNullInstanceIndex;
    while (slot < std::ssize(_instances) && _instances[slot].BatchMeshID != BatchMeshId{})
        ++slot;
    if (slot == std::ssize(_instances)) {
        _instances.emplace_back();
        _cullingData.emplace_back();
    }
    _minNullInstanceIndex = slot + 1;
    ++_instanceCount;
    return slot;
}

void BatchRenderer::AddSubMesh(Instance& instance, int index, Material& material, BatchFilter filterSettings)
{
    const BatchMaterialId id = _batches.RegisterMaterial(material);
    try {
        instance.SubMeshes[index].GroupKeyIndex = _keys.Hold({index, id, instance.BatchMeshID, filterSettings});
    } catch (...) {
        // No key refers to this registration yet, so removing the copy wouldn't give it back.
        _batches.UnregisterMaterial(id);
        throw;
    }
}

void BatchRenderer::RemoveRendererInstance(RendererInstance& instance)
{
    if (!instance)
        return;
    SetVisible(instance, false);

    // Clears only the caller's handle; a copy of it still names the slot, which a later add can
    // hand out again.
    const int slot = std::exchange(instance.Slot, -1);
    const Instance removed = std::exchange(_instances[slot], {});
    for (const DrawSubMesh& subMesh : removed.SubMeshes) {
        if (subMesh.GroupKeyIndex < 0)
            continue;
        _batches.UnregisterMaterial(_keys[subMesh.GroupKeyIndex].BatchMaterialID);
        _keys.Release(subMesh.GroupKeyIndex);
    }
    _batches.UnregisterMesh(removed.BatchMeshID);
    _minNullInstanceIndex = std::min(_minNullInstanceIndex, slot);
    --_instanceCount;
    _needRebuildDrawCommand = true;
}

void BatchRenderer::SetObjectToWorld(RendererInstance moved, const Mat4& objectToWorld)
{
    if (!moved)
        return;
    Instance& instance = _instances[moved.Slot];
    instance.ObjectToWorld = PackMatrix(objectToWorld);
    // A copy added since the last rebuild has no command yet; its new command starts dirty, so the
    // matrix still gets written.
    for (const DrawSubMesh& subMesh : instance.SubMeshes) {
        if (subMesh.DrawCommandIndex >= 0)
            _drawCommands[subMesh.DrawCommandIndex].IsDirty = true;
    }

    // Reported twice, for the place it leaves and the place it reaches.
    NoteShadowChange(moved.Slot);
    _cullingData[moved.Slot].Bounds = instance.LocalBounds.Transformed(objectToWorld);
    NoteShadowChange(moved.Slot);
    SetNegativeScale(instance, IsMirrored(objectToWorld));
}

// Winding is set per command, so a mirrored copy can't share a group with unmirrored ones and has
// to change keys.
void BatchRenderer::SetNegativeScale(Instance& instance, bool isNegativeScale)
{
    if (std::exchange(instance.IsNegativeScale, isNegativeScale) == isNegativeScale)
        return;
    _needRebuildDrawCommand = true;
    for (DrawSubMesh& subMesh : instance.SubMeshes) {
        if (subMesh.GroupKeyIndex < 0)
            continue;
        DrawGroupKey key = _keys[subMesh.GroupKeyIndex];
        key.IsNegativeScale = isNegativeScale;
        // The new key is held before the old one is released, so a failing `Hold` leaves the old
        // index in place. The material registration carries over, as both keys name the same
        // material.
        _keys.Release(std::exchange(subMesh.GroupKeyIndex, _keys.Hold(key)));
    }
}

void BatchRenderer::SetVisible(RendererInstance instance, bool isVisible)
{
    if (instance && std::exchange(_cullingData[instance.Slot].IsVisible, isVisible) != isVisible)
        Graphics::Current().SceneryChanged(_cullingData[instance.Slot].Bounds);
}

void BatchRenderer::SetLod(RendererInstance instance, int lodLevel, bool isLastLod)
{
    if (!instance)
        return;
    _cullingData[instance.Slot].LodLevel = static_cast<uint8_t>(lodLevel);
    _cullingData[instance.Slot].IsLastLod = isLastLod;
    NoteShadowChange(instance.Slot);
}

void BatchRenderer::SetCurrentLodLevel(int lodLevel)
{
    // Both levels are compared before the new one is stored. A copy whose last level is 1 shows at
    // 1 and at 2, so going from 1 to 2 reports nothing for it.
    for (int slot = 0; slot < std::ssize(_cullingData); ++slot) {
        if (_cullingData[slot].IsShownAt(lodLevel) != _cullingData[slot].IsShownAt(_currentLodLevel))
            NoteShadowChange(slot);
    }
    _currentLodLevel = lodLevel;
}

void BatchRenderer::NoteShadowChange(int slot) const
{
    if (_cullingData[slot].IsVisible)
        Graphics::Current().SceneryChanged(_cullingData[slot].Bounds);
}

} // namespace Vornet
