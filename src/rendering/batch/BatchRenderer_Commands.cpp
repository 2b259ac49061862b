/*
 * Answers the platform's culling call for one view: rebuilds the draw commands if copies or groups
 * have changed, writes dirty matrices to the buffer, then lists the visible copies of each
 * command. The order matters, as a rebuild hands out new windows that need their matrices before
 * they are drawn. Hidden copies stay in the commands, so showing or hiding one needs no rebuild.
 */
#include "rendering/batch/BatchRenderer.h"

#include "platform/core/Log.h"

#include <algorithm>
#include <utility>

namespace Vornet {

using namespace Platform;

void BatchRenderer::OnPerformCulling(const Frustum& view, BatchDrawOutput& output)
{
    if (std::exchange(_needRebuildDrawCommand, false))
        RebuildDrawCommand();
    UpdateGpuBuffer();

    for (const DrawCommand& command : _drawCommands) {
        const auto visibleOffset = static_cast<uint32_t>(output.VisibleInstances.size());
        // The output names a place in the command's window, not a slot; `UpdateGpuBuffer` writes
        // the matrices in this same order.
        for (size_t place = 0; place < command.Objects.size(); ++place) {
            const BaseCullingData& culling = _cullingData[command.Objects[place].Slot];
            if (culling.IsShownAt(_currentLodLevel) && view.Touches(culling.Bounds))
                output.VisibleInstances.push_back(static_cast<float>(place));
        }

        const DrawGroupKey& key = _keys[command.Objects.front().GroupKeyIndex];
        output.Commands.push_back({.Batch = command.BatchID,
            .Mesh = key.BatchMeshID,
            .Material = key.BatchMaterialID,
            .SubMeshIndex = key.SubMeshIndex,
            .Filter = key.FilterSettings,
            .FlipsWinding = key.IsNegativeScale,
            .VisibleOffset = visibleOffset,
            .VisibleCount = static_cast<uint32_t>(output.VisibleInstances.size()) - visibleOffset});
    }
}

void BatchRenderer::ListDrawObjects()
{
    _drawObjects.clear();
    for (int slot = 0; slot < std::ssize(_instances); ++slot) {
        for (DrawSubMesh& subMesh : _instances[slot].SubMeshes) {
            // Old indices are void now, and an object left out at the command limit must not keep
            // one.
            subMesh.DrawCommandIndex = -1;
            if (subMesh.GroupKeyIndex >= 0)
                _drawObjects.push_back({subMesh.GroupKeyIndex, slot});
        }
    }
    // Brings the objects of a group together, which the search for the group's end depends on.
    std::ranges::sort(_drawObjects);
}

void BatchRenderer::RebuildDrawCommand()
{
    for (const DrawCommand& command : _drawCommands)
        _batches.RemoveBatch(command.BatchID);
    // The commands hold spans into `_drawObjects`, so they go before that list is refilled.
    _drawCommands.clear();
    ListDrawObjects();

    const auto [maxWindowSize, alignment] = _batches.Limits();
    // A 16,384-byte window holds 16,384 / 96 = 170 objects; unless `MaxObjectsPerCommand` is
    // lower, a group of 400 is then cut into 170, 170 and 60.
    const ptrdiff_t capacity = std::min(MeshBatches::MaxObjectsPerCommand, maxWindowSize / InstanceGpuDataSize);
    uint32_t offset = 0;
    for (std::span<const DrawObject> left = _drawObjects; !left.empty();) {
        if (_drawCommands.size() >= MaxDrawCommandCount) {
            Log::Error("DrawCommand count exceeds the limit.");
            return;
        }
        const int key = left.front().GroupKeyIndex;
        const auto endOfGroup = std::ranges::upper_bound(left, key, {}, &DrawObject::GroupKeyIndex);
        const auto objects = left.first(std::min(capacity, endOfGroup - left.begin()));
        left = left.subspan(objects.size());

        for (const DrawObject& object : objects)
            _instances[object.Slot].SubMeshes[_keys[key].SubMeshIndex].DrawCommandIndex = _drawCommands.size();
        const auto windowSize = static_cast<uint32_t>(objects.size() * InstanceGpuDataSize);
        _drawCommands.push_back({objects, _batches.AddBatch({offset, windowSize})});
        // Rounds up to the next aligned start: 3 objects take 288 bytes, and at an alignment of
        // 256 the next window starts 512 bytes further on.
        offset += (windowSize + alignment - 1) / alignment * alignment;
    }
}

// One moved object is enough to have its command's whole window written again.
void BatchRenderer::UpdateGpuBuffer()
{
    for (DrawCommand& command : _drawCommands) {
        if (!std::exchange(command.IsDirty, false))
            continue;
        size_t offset = _batches.WindowOf(command.BatchID).Offset;
        for (const DrawObject& object : command.Objects) {
            _batches.WriteBuffer(offset, std::as_bytes(std::span(_instances[object.Slot].ObjectToWorld)));
            offset += sizeof(PackedMatrix);
        }
    }
}

} // namespace Vornet
